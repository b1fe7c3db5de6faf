/*
 * Checks the texts that describe a house and its family, from an empty record to a full one.
 */
import { EstateEntity } from './estate_entity';

const texts = (json: object) => {
  const house = EstateEntity.fromJson(json);
  return [house.getAreaName(), house.getInsideArea, house.getBathAndRoomAndHallAndKitchenNum()];
};

// The region is empty for '全部', and a `roomNum` of -1 is left out like a missing one. '上海市' equals
// '上海' plus '市', so the province is dropped there, while 浙江省 stays. The area may arrive as the
// number 89 or the string '89.5'.
test.each([
  [{}, ['', '0', '']],
  [{ area: '全部', cityName: '杭州市', insideArea: 89, roomNum: -1, hallNum: 1 }, ['', '89.0', ' | 1厅']],
  [
    { area: '-', provinceName: '浙江省', cityName: '杭州市', areaName: '西湖区', insideArea: '89.5' },
    ['浙江省 杭州市 西湖区 ', '89.5', ''],
  ],
  [
    {
      ...{ area: '-', provinceName: '上海', cityName: '上海市', areaName: '黄浦区' },
      ...{ roomNum: 3, hallNum: 2, kitchenNum: 1, bathroomNum: 2 },
    },
    ['上海市 黄浦区 ', '0', ' | 3室2厅1厨2卫'],
  ],
])('describes the house %j with the texts %j', (json, expected) => {
  expect(texts(json)).toEqual(expected);
});

test("the family's title leaves out names of a single character", () => {
  // '我' has one character and `{}` has no name, so neither reaches the title.
  const options = [{ name: '老人' }, { name: '我' }, {}, { name: '孩子' }];
  const { homeInfoVO: family } = EstateEntity.fromJson({ homeInfoVO: { memberAgeList: options } });
  expect(family!.getMemberAgeListTitle()).toBe('老人 | 孩子');
  expect(family!.getLivePositionListTitle()).toBe('');
  expect(family!.containNone()).toBe(false);
  // An unset family must be absent from the JSON, not null.
  expect(new EstateEntity().toJson()).not.toHaveProperty('homeInfoVO');
});
