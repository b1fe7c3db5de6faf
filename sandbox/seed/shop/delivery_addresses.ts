/*
 * Supplies three delivery addresses for two owners, each of whom has exactly one default address.
 * Every call builds new objects, so changing a returned address does not affect later calls. The
 * seed orders look up 801 and 803 by id.
 */
import type { DeliveryAddressEntity } from '@/vesk/entity/addresses/delivery_address_entity';
import type { Json } from '@/vesk_base/entity/record';

export interface DeliveryAddress extends Json<DeliveryAddressEntity> {
  id: number;
  /** The id of the owner. */
  braskId: number;
}

/**
 * The region ids nest by their leading digits: area 330106 belongs to city 330100 and province
 * 330000. Change them together with the names.
 */
export const deliveryAddressSeed = (): DeliveryAddress[] => [
  {
    id: 801,
    braskId: 1001,
    receiver: '安娜',
    phone: '13800001001',
    provinceId: 330000,
    provinceName: '浙江省',
    cityId: 330100,
    cityName: '杭州市',
    areaId: 330106,
    areaName: '西湖区',
    address: '文三路幸福里3幢2单元1801室',
    defaulted: true,
    tag: 1,
    tagName: '家',
  },
  {
    id: 802,
    braskId: 1001,
    receiver: '安娜',
    phone: '13800001001',
    provinceId: 330000,
    provinceName: '浙江省',
    cityId: 330100,
    cityName: '杭州市',
    areaId: 330108,
    areaName: '滨江区',
    address: '江南大道588号恒星大厦9楼',
    defaulted: false,
    tag: 2,
    tagName: '公司',
  },
  {
    id: 803,
    braskId: 1002,
    receiver: '本杰明',
    phone: '13800001002',
    provinceId: 310000,
    provinceName: '上海',
    cityId: 310100,
    cityName: '上海市',
    areaId: 310115,
    areaName: '浦东新区',
    address: '世纪大道滨江花园12号1203室',
    defaulted: true,
    tag: 1,
    tagName: '家',
  },
];
