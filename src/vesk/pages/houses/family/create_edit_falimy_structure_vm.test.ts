import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../../sandbox/testing';
import { CreateEditFalimyStructureVM } from './create_edit_falimy_structure_vm';

const sandbox = withSandbox();
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

test('an edit can be saved once the options have loaded, and omits selected options that no longer exist', async () => {
  await sandbox.signIn('anna');
  await sandbox.spoil({ path: '/app/estate/queryHomeInfo', status: 500, times: 1 });
  const chosen = { liveConditions: ['养宠家庭', '已停用', '独居'] };
  const model = new CreateEditFalimyStructureVM({ id: 9701, estateId: 701, ...chosen }, true);
  await model.getFamilyStructure();
  expect(model).toMatchObject({ idle: true, canSave: false });

  await model.getFamilyStructure();
  expect(model.canSave).toBe(true);
  expect(await model.createEditFamilyStructure()).toBe(true);
  expect((await sandbox.requests('updateHomeInfo'))[0]!.body).toMatchObject({
    id: 9701,
    liveConditions: [
      { type: 6, name: '养宠家庭', checked: true },
      { type: 1, name: '独居', checked: true },
    ],
    memberAge: [],
    livePosition: [],
  });
});

test('a new family structure can be saved before the options have loaded, and has no id', async () => {
  await sandbox.signIn('anna');
  const model = new CreateEditFalimyStructureVM({ estateId: 702 }, false);
  expect(model.canSave).toBe(true);
  expect(await model.createEditFamilyStructure()).toBe(true);
  expect((await sandbox.requests('updateHomeInfo'))[0]!.body).not.toHaveProperty('id');
});
