import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { MyHouseApi } from '../../api/houses/estate_apis';
import { ContructionHouseVM } from '../houses/form/contruction_house_vm';
import { ShoppingTogetherDialogViewModel } from './shopping_together_view_model';

const sandbox = withSandbox();

test("checks the service region of the user's first own house, and of each house chosen later", async () => {
  await sandbox.signIn('anna');
  const model = new ShoppingTogetherDialogViewModel();
  await model.getHomeList();
  expect(model).toMatchObject({
    estateEntity: { housingEstate: '幸福里' },
    inService: true,
    isComplete: true,
  });

  const { result } = await new MyHouseApi().start();
  const [served, unserved] = result!;
  await sandbox.spoil({ path: '/app/employee/2/330106', delay: 300 });
  const late = model.choose(served!);
  expect(model.isComplete).toBe(false);
  await Promise.all([late, model.choose(unserved!)]);
  expect(model).toMatchObject({ estateEntity: unserved, inService: false, isComplete: false });

  await sandbox.spoil({ path: '/app/employee/2/330106', status: 500 });
  await model.choose(served!);
  expect(model).toMatchObject({ inService: null, isComplete: false, hasFailed: true, idle: true });
  await sandbox.spoil({ path: '/app/employee/2/330106' });
  await model.getHomeList();
  expect(model).toMatchObject({ inService: true, hasFailed: false });
});

test('checks the chosen house again after its region was changed', async () => {
  await sandbox.signIn('anna');
  const [served, unserved] = (await new MyHouseApi().start()).result!;
  const model = new ShoppingTogetherDialogViewModel();
  await model.choose(unserved!);
  await model.getHomeList();
  expect(model.estateEntity.id).toBe(unserved!.id);

  await model.choose(served!);
  const form = new ContructionHouseVM(served!);
  form.region = new ContructionHouseVM(unserved!).region;
  await form.updateHouseInfo();
  await model.getHomeList();
  expect(model).toMatchObject({
    estateEntity: { id: served!.id, areaId: unserved!.areaId },
    inService: false,
  });
});

test("does not offer a relative's house", async () => {
  await sandbox.signIn('ben');
  const model = new ShoppingTogetherDialogViewModel();
  await model.getHomeList();
  expect(model.estateEntity.housingEstate).toBe('滨江花园');
});

test.each([
  [null, false],
  [0, false],
  [89, true],
])('with a house area of %p, allows the purchase: %p', async (insideArea, goesOn) => {
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockClear().mockImplementation();
  await sandbox.signIn('anna');
  const [served] = (await new MyHouseApi().start()).result!;
  const model = new ShoppingTogetherDialogViewModel();
  await model.choose(Object.assign(served!, { insideArea }));
  expect(model.confirm()).toBe(goesOn);
  expect(toast.mock.calls).toEqual(goesOn ? [] : [['房屋面积不能小于1']]);
});
