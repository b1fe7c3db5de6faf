import { Province } from '../../entity/houses/region';
import { readRegionList } from '../../res/region_list';
import { CityPickerModel, HOT_CITIES, tagOf } from './city_picker_model';

const picker = (...initial: string[]) => new CityPickerModel(Province.listFrom(readRegionList()), initial);

it.each([
  [[''], 0, ['请选择', '', '']],
  [['浙江省', ''], 0, ['浙江省', '', '']],
  [['浙江省', '杭州市', '朝阳区'], 1, ['浙江省', '杭州市', '']],
  [['浙江省', '杭州市', '西湖区'], 2, ['浙江省', '杭州市', '西湖区']],
])('with the initial names %j, the picker opens on level %i', (initial, level, labels) =>
  expect(picker(...initial)).toMatchObject({ level, labels }),
);

it('finds districts for each popular city (热门城市), and returns the choice only once', () => {
  const model = picker();
  const empty = HOT_CITIES.filter(it => (model.clickTop(it), model.entries.length < 2));
  expect(empty).toEqual([]);
  model.clickTop('北京市');
  expect(model.clickItem('朝阳区')).toMatchObject({
    provinceName: '北京',
    cityId: '110100',
    areaId: '110105',
  });
  expect(model.clickItem('朝阳区')).toBeNull();
});

it('clears city and district for another province, but not when the user only looks at the provinces', () => {
  const model = picker('北京', '北京市', '朝阳区');
  model.clickTab(0);
  expect([model.labels[2], model.chosenOffset]).toEqual(['朝阳区', 48 + 160 + 20]);
  model.clickItem('浙江省');
  model.clickTab(2);
  expect(model).toMatchObject({ level: 1, labels: ['浙江省', '请选择', ''] });
});

it('sorts places by the reading used in place names (重庆 under C)', () => {
  const names = '重庆 长治市 长子县 厦门市 番禺区 歙县 莞城街道 乐清市 乐山市 1区'.split(' ');
  expect(names.map(tagOf).join('')).toBe('CCZXPSGYL#');
});

it('knows the first letter of every place in the packaged list', () => {
  const provinces = Province.listFrom(readRegionList());
  const cities = provinces.flatMap(it => it.children ?? []);
  const places = [...provinces, ...cities, ...cities.flatMap(it => it.children ?? [])];
  expect(places.filter(it => tagOf(it.name!) === '#')).toEqual([]);
});
