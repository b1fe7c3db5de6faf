import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { CustomerAddressApi, DeliveryAddressApi } from '../../api/addresses/delivery_address_apis';
import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { Result } from '../../entity/houses/region';
import { AddOrEditDeliveryAddressVM, TAGS } from './add_or_edit_delivery_address_vm';
import { DeliveryAddressListVM } from './delivery_address_list_vm';

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();

beforeEach(async () => {
  jest.clearAllMocks();
  await sandbox.signIn('anna');
});

const ALL_OF_BEIJING = Object.assign(new Result(), {
  ...{ provinceId: '110000', cityId: '110100', areaId: '-2' },
  ...{ provinceName: '北京', cityName: '北京市', areaName: '全部' },
});

function filledIn(texts = {}, region: Result | null = ALL_OF_BEIJING) {
  const model = new AddOrEditDeliveryAddressVM({ entity: new DeliveryAddressEntity(), fromOrder: true });
  Object.assign(model.texts, { receiver: '李明', phone: '13912345678', address: '长安街1号', ...texts });
  model.region = region;
  return model;
}

const stored = async () => (await new DeliveryAddressApi().start()).result!;
const idsOf = ({ addressList }: DeliveryAddressListVM) => addressList.map(it => it.id);

async function listFor(entity?: DeliveryAddressEntity) {
  const model = new DeliveryAddressListVM({ entity });
  await model.getAddressList();
  return model;
}

describe('the address form', () => {
  test.each([
    [{ receiver: ' ', phone: '' }, ALL_OF_BEIJING, '请输入收货人姓名'],
    [{ phone: '' }, null, '请输入手机号码'],
    [{ phone: '12912345678' }, null, '手机号格式不对，请重新输入手机号码'],
    [{ address: '' }, null, '请选择所在地区'],
    [{ address: ' ' }, ALL_OF_BEIJING, '请输入详细地址'],
  ])('refuses the input %j, and tells the user what is missing', async (texts, region, objection) => {
    expect(await filledIn(texts, region).saveAddress()).toBeNull();
    expect(toast).toHaveBeenCalledWith(objection);
    expect(await sandbox.requests('customerAddress/save')).toEqual([]);
  });

  test('saves once on repeated taps, and makes the new address the only default', async () => {
    const model = filledIn();
    model.toggleTag(TAGS[2]!);
    model.toggleTag(TAGS[2]!);
    const [saved, second] = await Promise.all([model.saveAddress(), model.saveAddress()]);
    expect([second, await model.saveAddress()]).toEqual([null, null]);

    expect((await sandbox.requests('customerAddress/save')).map(it => it.body)).toEqual([
      {
        ...{ address: '长安街1号', areaId: '-2', cityId: '110100', provinceId: '110000' },
        ...{ phone: '13912345678', receiver: '李明', tag: 0, defaulted: true },
      },
    ]);
    expect([model.regionText, saved!.regionText]).toEqual(['北京北京市', '北京北京市']);
    expect((await stored()).filter(it => it.defaulted).map(it => it.id)).toEqual([saved!.id]);
  });

  test('leaves the address record unchanged if saving fails, and updates it after a success', async () => {
    const [entity] = await stored();
    const model = new AddOrEditDeliveryAddressVM({ entity });
    model.setText('receiver', '安妮');
    model.setRegion(ALL_OF_BEIJING);
    model.toggleTag(TAGS[1]!);
    await sandbox.spoil({ path: '/app/customerAddress/update', status: 500, times: 1 });
    expect(await model.saveAddress()).toBeNull();
    expect(entity!.receiver).toBe('安娜');

    await model.saveAddress();
    expect(entity).toMatchObject({ receiver: '安妮', tagName: '公司', cityId: 110100 });
    expect(entity).toEqual((await stored())[0]);
  });

  test('sends null, not "null", for fields that the record lacks', async () => {
    const entity = DeliveryAddressEntity.fromJson({
      id: 801,
      receiver: '安',
      phone: '13912345678',
      address: '1号',
    });
    await new AddOrEditDeliveryAddressVM({ entity }).saveAddress();
    const [request] = await sandbox.requests('customerAddress/update');
    expect(request!.body).toMatchObject({ id: 801, areaId: null, cityId: null, tag: 0, defaulted: false });
  });

  test('a new address counts as edited if only its "default" switch has changed', () => {
    const model = new AddOrEditDeliveryAddressVM(null);
    expect(model.isTouched).toBe(false);
    model.switchDefault();
    expect(model.isTouched).toBe(true);
  });
});

describe('the address list', () => {
  test('removes the right rows when the second deletion is answered before the first', async () => {
    const added = await filledIn().saveAddress();
    const model = await listFor();
    const [first, second] = model.addressList;
    expect(idsOf(model)).toEqual([added!.id, 802, 801]);
    await sandbox.spoil({ path: '/app/customerAddress/deleteById/802', delay: 200 });
    await Promise.all([first!, second!, second!].map(it => model.deleteAddress(it)));
    expect(idsOf(model)).toEqual([801]);
    expect(refusal).not.toHaveBeenCalled();

    await model.deleteAddress(model.addressList[0]!);
    expect(model.empty).toBe(true);
    expect(model.remainingChoice.isSet).toBe(false);
    expect(await new CustomerAddressApi().start()).toMatchObject({ success: true, result: null });
  });

  test('the checkout keeps its address if the user leaves the list before it has loaded', async () => {
    const [, entity] = await stored();
    const model = new DeliveryAddressListVM({ entity });
    await sandbox.spoil({ path: '/app/customerAddress/setSelect', status: 500, times: 1 });
    const loading = model.getAddressList();
    expect(model.remainingChoice).toBe(entity);
    await loading;
    expect(model.error).toBe(true);
    expect(model.remainingChoice).toBe(entity);

    await model.getAddressList();
    expect(model.remainingChoice).toBe(model.addressList[1]);
  });

  test('the checkout gets the default address if the user has deleted the chosen one', async () => {
    const [, entity] = await stored();
    const model = await listFor(entity);
    await model.deleteAddress(entity!);
    await model.getAddressList();
    expect(model.idle).toBe(true);
    expect(model.remainingChoice.id).toBe(801);
  });

  test('the checkout gets another address if the chosen one was deleted on another phone', async () => {
    const [, entity] = await stored();
    await (await listFor()).deleteAddress(entity!);
    const model = await listFor(entity);
    expect(refusal).toHaveBeenCalledWith('收货地址不存在');
    expect(idsOf(model)).toEqual([801]);
    expect(model.remainingChoice.id).toBe(801);
  });

  test('of two concurrent changes of the default address the later wins, as on the server; no row moves', async () => {
    await filledIn().saveAddress();
    const model = await listFor();
    const order = idsOf(model);
    await sandbox.spoil({ path: '/app/customerAddress/setDefault/802', delay: 200 });
    await Promise.all(model.addressList.slice(1).map(it => model.setDefaultAddress(it)));
    expect(idsOf(model)).toEqual(order);
    for (const list of [model.addressList, await stored()])
      expect(list.filter(it => it.defaulted).map(it => it.id)).toEqual([801]);
  });

  test("shows an error when deleting another user's address", async () => {
    const model = await listFor();
    await model.deleteAddress(DeliveryAddressEntity.fromJson({ id: 803 }));
    expect(refusal).toHaveBeenCalledWith('收货地址不存在');
  });
});
