/*
 * Checks the tree of provinces, cities and districts in both directions, the text form of a chosen
 * region, and a rule that the packaged list has to keep.
 */
import { readRegionList } from '../../res/region_list';
import { City, Province, Result } from './region';

describe('regions', () => {
  const json = {
    id: 11,
    name: '北京',
    parentId: 0,
    children: [{ id: 1101, name: '北京市', parentId: 11, children: [{ id: 110101, name: '东城区' }] }],
  };

  it('reads a province with its cities and districts, and writes it back', () => {
    const province = Province.fromJson(json);
    expect(province.children![0]).toBeInstanceOf(City);
    expect(province.children![0]!.children![0]!.name).toBe('东城区');
    // Comparing strings also checks the order of the keys, which `toEqual` would ignore.
    expect(JSON.stringify(province.toJson())).toBe(JSON.stringify(json));
    // Missing children are written as null, not left out.
    expect(Province.fromJson({ id: 71, name: '台湾', parentId: 0 }).toJson()).toHaveProperty(
      'children',
      null,
    );
    // A numeric string is not converted to an int; the error names the class and the field.
    expect(() => Province.fromJson({ ...json, id: '11' })).toThrow('Province.id');
  });

  it('a chosen region as a string contains only the fields that are set', () => {
    expect(String(new Result())).toBe('{}');
    const result = Object.assign(new Result(), { provinceId: '11', provinceName: '北京' });
    // The name precedes the id although the id was assigned first, because `toString` fixes the
    // order.
    expect(String(result)).toBe('{"provinceName":"北京","provinceId":"11"}');
  });

  it('reads the packaged list, in which each city has a district for the whole city', () => {
    const provinces = Province.listFrom(readRegionList());
    const beijing = provinces.find(it => it.name === '北京')?.children?.[0];
    expect(beijing?.name).toBe('北京市');
    const cities = provinces.flatMap(it => it.children ?? []);
    // Cities whose `children` is null are exempt from the rule.
    expect(cities.filter(it => it.children && !it.children.some(county => county.name === '全部'))).toEqual(
      [],
    );
  });
});
