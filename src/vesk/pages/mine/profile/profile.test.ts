import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../../sandbox/testing';
import { Global } from '../../../config/global';
import { UserViewModel } from '../../../view_model/user_view_model';
import { EditNickNameVM } from './edit_nick_name_vm';
import { EditPersonalVM } from './edit_personal_vm';

jest.mock('@/vesk_gio/vesk_event_tracker');

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const PERSON = '/app/mycenter/person';
const CAN_UPDATE = '/app/employeeInfo/canUpdate';
const storedName = () => Global.getLocalUserAccount()?.name;
const reply = (data: object) => ({ status: 200, body: JSON.stringify({ code: 1, data }) });

beforeAll(() => SpUtil.getInstance());
beforeEach(async () => {
  toast.mockClear();
  await UserViewModel.instance.userLogin(await sandbox.signIn('anna'));
});

test.each([
  ['', '请输入新昵称'],
  ['  ', '输入的昵称不正确'],
  ['！？', '输入的昵称不正确'],
  ['123', null],
  ['a!! ', null],
])('saving the nickname "%s" shows the error: %s', async (name, complaint) => {
  expect(await new EditNickNameVM(name).saveNickName()).toBe(complaint === null);
  expect(toast.mock.calls.flat()).toEqual(complaint ? [complaint] : []);
  await new EditPersonalVM(null).getPersonalInfo();
  expect(storedName()).toBe(complaint ? '安娜' : name);
});

test('does not store a nickname that failed to save, and can save it again', async () => {
  const model = new EditNickNameVM('小安');
  await sandbox.spoil({ path: PERSON, status: 503, times: 1 });
  expect([await model.saveNickName(), storedName()]).toEqual([false, '安娜']);
  expect([await model.saveNickName(), storedName()]).toEqual([true, '小安']);
});

test('ignores a stale profile that was requested before a save', async () => {
  await sandbox.spoil({ path: '/app/oauth/zentro/info', delay: 1500, ...reply({ id: 1001, name: '安娜' }) });
  await Promise.all([new EditPersonalVM(null).getPersonalInfo(), new EditNickNameVM('小安').saveNickName()]);
  expect(storedName()).toBe('小安');
});

test('does not change the new user when a save for the previous one ends', async () => {
  const ben = await sandbox.signIn('ben');
  await sandbox.signIn('anna');
  await sandbox.spoil({ path: PERSON, delay: 300 });
  const saving = new EditNickNameVM('小安').saveNickName();
  await UserViewModel.instance.userLogin(ben);
  await saving;
  expect(storedName()).toBe('本杰明');
});

test('a tap repeats the failed check whether the profile may be changed; a second tap meanwhile is ignored', async () => {
  const model = new EditPersonalVM(null);
  await sandbox.spoil({ path: CAN_UPDATE, status: 503, times: 1 });
  await model.checkCanUpdate();
  expect(await Promise.all([model.mayChange('昵称'), model.mayChange('性别')])).toEqual([true, false]);
});

test('tells a worker that the profile cannot be changed', async () => {
  await sandbox.spoil({ path: CAN_UPDATE, ...reply({ canUpdate: false }) });
  expect(await new EditPersonalVM(null).mayChange('头像')).toBe(false);
  expect(toast).toHaveBeenCalledWith('工人身份暂不支持修改头像');
});
