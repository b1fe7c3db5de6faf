/*
 * Keeps the address book of each user: listing, adding, changing, deleting and choosing the
 * default. `bookOf` limits the shared store list to the caller's addresses that are not deleted,
 * and `find` and `makeDefault` build on it, so other users' addresses can't be reached by id.
 * `fieldsOf` checks and completes the input for both saving and updating.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { RegExpUtils } from '@/vesk/utils/regexp_utils';

import { nextId } from '../../books/houses';
import { type Call, fail } from '../../call';
import { type DeliveryAddress, deliveryAddressSeed } from '../../seed/shop/delivery_addresses';
import type { World } from '../../world';

interface Region {
  id: number;
  name: string;
  children?: Region[];
}

const TAG_NAMES = [null, '家', '公司', '学校'];

/**
 * Read from the asset file when the first address is saved or updated, then reused by later calls.
 */
let provinces: Region[] | undefined;

/** The users' delivery addresses. */
export default function deliveryAddresses({ api, store }: World) {
  const all = store.open('delivery_addresses', deliveryAddressSeed);

  /** The caller's addresses: the default one first, then the newest. */
  const bookOf = ({ user }: Call) =>
    all
      .filter(it => it.braskId === user.id && !it.deleted)
      .sort((a, b) => Number(b.defaulted) - Number(a.defaulted) || b.id - a.id);

  const find = (call: Call) =>
    bookOf(call).find(it => it.id === call.int('id')) ?? fail(404, '收货地址不存在');

  // Sets the flag on all of the caller's addresses, which leaves one default at most. Addresses
  // are compared by identity, so `address` must be the stored object, not a copy.
  function makeDefault(call: Call, address: DeliveryAddress) {
    for (const it of bookOf(call)) it.defaulted = it === address;
  }

  api.get('customerAddress/list', bookOf);
  api.get('customerAddress/listWithSelect', bookOf);
  api.get('customerAddress/queryDefaultAddress', call => bookOf(call).find(it => it.defaulted));
  // `find` serves as a check here: an unknown id ends in 404, and otherwise the list is returned
  // unchanged.
  api.put('customerAddress/setSelect', call => find(call) && bookOf(call));
  api.put('customerAddress/setDefault/:id', call => makeDefault(call, find(call)));

  api.post('customerAddress/save', call => {
    const address = { ...fieldsOf(call), id: nextId(all), braskId: call.user.id };
    all.push(address);
    if (address.defaulted) makeDefault(call, address);
    return address;
  });

  api.put('customerAddress/update', call => {
    // `fieldsOf` finishes all its checks before `Object.assign` writes, so bad input leaves the
    // address as it was. The id and the owner are not among the fields and stay the same.
    const address = Object.assign(find(call), fieldsOf(call));
    if (address.defaulted) makeDefault(call, address);
  });

  // Only marks the address as deleted, so that no new one gets its id.
  api.delete('customerAddress/deleteById/:id', call => {
    find(call).deleted = true;
  });
}

/** The fields of an address. The app sends only the ids of its region, so the names are added here. */
function fieldsOf(call: Call) {
  provinces ??= JSON.parse(
    readFileSync(join(__dirname, '../../../assets/data/chinese_cities.json'), 'utf8'),
  ) as Region[];
  // Each level is searched only among the children of the one above, so a city from another
  // province is refused with 400.
  const pick = (regions: Region[] | undefined, name: string) =>
    regions?.find(it => it.id === call.int(name)) ?? fail(400, '所在地区不存在');
  const province = pick(provinces, 'provinceId');
  const city = pick(province.children, 'cityId');
  const area = pick(city.children, 'areaId');
  const [phone, tag] = [call.text('phone'), call.int('tag', 0)];
  // An area called '全部' stands for no particular one, so its name becomes empty while its id is
  // kept. Tag 2 gives '公司'; tag 0 or an unknown number gives null.
  return {
    receiver: call.text('receiver') || fail(400, '请输入收货人姓名'),
    phone: RegExpUtils.isValidPhone(phone) ? phone : fail(400, '手机号格式不对'),
    provinceId: province.id,
    provinceName: province.name,
    cityId: city.id,
    cityName: city.name,
    areaId: area.id,
    areaName: area.name === '全部' ? '' : area.name,
    address: call.text('address') || fail(400, '请输入详细地址'),
    defaulted: call.bool('defaulted', false),
    tag,
    tagName: TAG_NAMES[tag] ?? null,
  };
}
