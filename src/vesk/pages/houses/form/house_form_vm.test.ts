/*
 * Runs both house forms, without their pages, against the sandbox server, and checks the error
 * messages, the question on leaving, the bodies sent and the houses stored afterwards. `filled`
 * supplies a valid form, and a test then spoils or changes the one part it is about. `lastBody`
 * reads what a form sent and `house` what the server kept, which can differ in format. Tests that
 * reach the server sign in first, since the outcome depends on the user.
 */
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { HttpData } from '@/wexa_http/http_data';
import { HttpErrorType, Response } from '@/wexa_http/response';

import { loseReply, withSandbox } from '../../../../../sandbox/testing';
import { AddEstateApi, EstateDetailsApi, MyHouseApi } from '../../../api/houses/estate_apis';
import { confirmNewHouse } from '../../../api/houses/make_house';
import { EstateEntity } from '../../../entity/houses/estate_entity';
import { Result } from '../../../entity/houses/region';
import { addServiceHouse } from './add_service_house';
import { ContructionHouseVM } from './contruction_house_vm';
import { EditAddHouseVM } from './edit_add_house_vm';
import { type HouseFormVM, roomColumns } from './house_form_vm';

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent').mockResolvedValue();
jest.spyOn(VeskEventTracker, 'setLoginUserAttributes').mockResolvedValue();

/**
 * `setRegion` recognises the whole city by the name 全部, not by the id: '0' is replaced by
 * `WHOLE_CITY`, and the name is dropped from the area text.
 */
const WHOLE_HANGZHOU = Object.assign(new Result(), {
  provinceId: '330000',
  provinceName: '浙江省',
  cityId: '330100',
  cityName: '杭州市',
  areaId: '0',
  areaName: '全部',
});

/**
 * Writes the texts directly instead of through `setText`, so the form does not count as edited.
 * The blanks around the default name exercise the trimming in `facts`.
 */
function filled(model: HouseFormVM, texts: Partial<HouseFormVM['texts']> = {}) {
  model.setRegion(WHOLE_HANGZHOU);
  Object.assign(model.texts, { housingEstate: ' 新家 ', insideArea: '88.50' }, texts);
  return model;
}
const house = async (estateId: number) => (await new EstateDetailsApi().start({ estateId })).result!;
const lastBody = async (path: string) => (await sandbox.requests(path)).at(-1)!.body as object;

// The first failing check decides the message, so a blank name hides an empty area. '0.' and
// '0.00' are matched as text, while '00' is not in that list and fails later as a number below 1.
// The limit of 10000 itself is valid. A bad address is reported before bad characters in the name.
test.each([
  [{ housingEstate: ' ', insideArea: '' }, '请输入小区名称'],
  [{ insideArea: '' }, '请输入房屋面积'],
  [{ insideArea: '0.' }, '房屋面积输入不正确'],
  [{ insideArea: '0.00' }, '房屋面积输入不正确'],
  [{ insideArea: '00' }, '房屋面积不能小于1'],
  [{ insideArea: '0.5' }, '房屋面积不能小于1'],
  [{ insideArea: '10000.5' }, '房屋面积最大不能超过10000'],
  [{ address: '3#', housingEstate: '家!' }, '街道门牌输入错误(限中文,英文,数字)'],
  [{ housingEstate: '新 家' }, '小区名称输入错误(限中文,英文,数字)'],
  [{ insideArea: '10000', address: '3-1_A室' }, null],
])('the input %j gives the error %s', (texts, problem) => {
  expect(filled(new EditAddHouseVM(null), texts).problem).toBe(problem);
});

test('some errors depend on the form, and on whether the house is new', () => {
  // This house has an id but no province or city, so `region` stays null until `filled` picks one.
  const some = EstateEntity.fromJson({ id: 1, housingEstate: '家', insideArea: 50 });
  expect(new EditAddHouseVM(some).problem).toBe('请选择城市');
  expect(filled(new EditAddHouseVM(some), { insideArea: '' }).problem).toBe('请输入房子面积');
  expect(filled(new ContructionHouseVM(null), { address: '#' }).problem).toBe(
    '街道门牌输入错误!(限中文,英文,数字)',
  );
  expect(filled(new ContructionHouseVM(some), { address: '#' }).problem).toBe(
    '街道门牌输入错误(限中文,英文,数字)',
  );
  // A plan without a date is an error just where the form takes over the house's plan. In the
  // digital home form `hasPlan` stays false, so no date is demanded.
  some.reformPlan = 1;
  expect(filled(new ContructionHouseVM(some)).problem).toBe('请选择改造时间');
  expect(filled(new EditAddHouseVM(some)).problem).toBeNull();
});

// The two booleans are the answers of the digital home form and the construction form, in the
// order of `models`. The base class sets `isEdited` for a text but not for a region or plan; the
// digital home form asks in those cases too.
test.each<[string, (model: HouseFormVM) => void, boolean, boolean]>([
  ['no plan', it => it.setPlan(false), false, false],
  ['a plan', it => it.setPlan(true), true, false],
  ['a region', it => it.setRegion(WHOLE_HANGZHOU), true, false],
  ['an address', it => it.setText('address', '1'), true, true],
])('after entering %s, it depends on the form whether leaving needs a confirmation', (_, change, ...asks) => {
  const models = [new EditAddHouseVM(null), new ContructionHouseVM(null)];
  models.forEach(change);
  expect(models.map(it => it.mustAskToLeave)).toEqual(asks);
});

test('sends a new house as it was typed, and resolves to null if the server refuses it', async () => {
  await sandbox.signIn('anna');
  const model = filled(new EditAddHouseVM(null));
  // The kitchen count of 0 is left out of the text but still sent as `kitchenNum: 0`.
  model.setRoomCounts([3, 2, 0, 1]);
  // A date without a plan must not be sent: `plan` turns it into an empty `reformTime` because
  // `hasPlan` is false.
  model.setDate('2031-05-01');
  expect(model.roomsText).toBe('3室2厅1卫');
  const id = await model.addHouseInfo();
  // The area goes out as the typed text '88.50'; the stored record below has the number 88.5.
  expect(await lastBody('addEstate')).toEqual({
    ...{ provinceId: 330000, cityId: 330100, areaId: -2, area: '浙江省-杭州市' },
    ...{ housingEstate: '新家', houseStructure: 1, insideArea: '88.50', address: '' },
    ...{ reformTime: '', reformPlan: 0, roomNum: 3, hallNum: 2, kitchenNum: 0, bathroomNum: 1 },
  });
  expect(await house(id!)).toMatchObject({ cityName: '杭州市', insideArea: 88.5, relegationType: 1 });

  await sandbox.spoil({ path: '/app/estate/addEstate', status: 500 });
  expect(await filled(new EditAddHouseVM(null)).addHouseInfo()).toBeNull();
  expect(toast).toHaveBeenCalled();
  // A refused house is tracked as well, with the text 'null' in place of an id.
  expect(track.mock.calls.slice(-2).map(([, it]) => it.homeId_var)).toEqual([String(id), 'null']);
});

test.each([
  ['digital home', EditAddHouseVM],
  ['construction', ContructionHouseVM],
])('the %s form corrects a new house when it is saved again', async (_, Form) => {
  await sandbox.signIn('anna');
  const model = filled(new Form(null));
  const id = await model.addHouseInfo();
  model.setText('housingEstate', '桂花城');
  model.setPlan(true);
  model.setDate('2031-05-01');
  // Just the first correction fails. The form keeps `newHouseId` after that, so the next call
  // sends the correction again instead of adding a second house.
  await sandbox.spoil({ path: '/app/estate/updateEstate', status: 500, times: 1 });
  expect([await model.addHouseInfo(), await model.addHouseInfo()]).toEqual([null, id]);
  const saved = await house(id!);
  expect([saved.housingEstate, saved.getReformTime()]).toEqual(['桂花城', '2031-05-01']);
  expect(await sandbox.requests('addEstate')).toHaveLength(1);
});

test('the construction form saves the renovation plan, the digital home form leaves it unchanged', async () => {
  await sandbox.signIn('anna');
  const planner = new ContructionHouseVM(await house(701));
  planner.setPlan(true);
  planner.setDate('2031-05-01');
  expect(await planner.updateHouseInfo()).toBe(true);
  expect(await lastBody('updateEstate')).not.toHaveProperty('checkLocked');

  // Seven bedrooms exceed the picker's usual maximum of 5, so that column grows to 7 while the
  // others still end at 5. Without this the picker could not show the current count.
  const editor = new EditAddHouseVM(Object.assign(await house(701), { roomNum: 7, areaName: '全部' }));
  expect(editor).toMatchObject({ roomsText: '7室2厅1厨2卫', texts: { insideArea: '89.0' } });
  expect(roomColumns(editor.roomCounts).map(it => it.at(-1))).toEqual(['7室', '5厅', '5厨', '5卫']);
  expect(await editor.updateHouseInfo()).toBe(true);
  const saved = await house(701);
  // The plan saved by `planner` survives the save by `editor`, and 全部 does not appear in the
  // stored area.
  expect(saved).toMatchObject({ roomNum: 7, area: '浙江省-杭州市', reformPlan: 1 });
  expect(saved.getReformTime()).toBe('2031-05-01');

  // The same form is now sent by another user, whom the server refuses.
  await sandbox.signIn('ben');
  expect(await editor.updateHouseInfo()).toBe(false);
  expect(toast).toHaveBeenLastCalledWith('仅有业主能操作');
});

test('a second edit that starts before the house has reloaded does not undo the first', async () => {
  await sandbox.signIn('anna');
  // Both forms of a round are built from this one object and it is never fetched again. Each save
  // sends the whole form, so the second would write old values back if `updateHouseInfo` did not
  // copy the saved ones into it.
  const shown = await house(701);
  for (const Form of [EditAddHouseVM, ContructionHouseVM]) {
    const first = filled(new Form(shown), { housingEstate: `${Form.name}家`, insideArea: '120' });
    first.setRoomCounts([4, 2, 1, 3]);
    first.setPlan(true);
    first.setDate('2031-05-01');
    expect(await first.updateHouseInfo()).toBe(true);

    const second = new Form(shown);
    second.setText('address', '3号');
    expect(await second.updateHouseInfo()).toBe(true);
    const saved = await house(701);
    expect(saved).toMatchObject({ housingEstate: `${Form.name}家`, insideArea: 120, bathroomNum: 3 });
    expect(saved).toMatchObject({ area: '浙江省-杭州市', address: '3号' });
    expect(shown.getAreaName()).toBe(saved.getAreaName());
    // The digital home form does not save the plan of an existing house, so there is no date to
    // compare.
    if (first.asksForPlan) expect(saved.getReformTime()).toBe('2031-05-01');
  }
});

const BUSY = new HttpData<number>({});
BUSY.response = new Response({ errorType: HttpErrorType.task });

test.each([
  ['a lost reply', undefined],
  ['a gateway timeout', BUSY],
])('saving a house again after %s does not duplicate it', async (_, answer) => {
  await sandbox.signIn('anna');
  loseReply(AddEstateApi, answer);
  // Each call builds a new form, so `newHouseId` cannot link the attempts; the repeated house has
  // to be recognised outside the form.
  const add = () => filled(new EditAddHouseVM(null), { housingEstate: '隧道口' }).addHouseInfo();
  expect(await add()).toBeNull();
  const id = await add();
  const houses = (await new MyHouseApi().start()).result!;
  expect(houses.filter(it => it.housingEstate === '隧道口').map(it => it.id)).toEqual([id]);
  // Until `confirmNewHouse`, saving returns the same house: the page may have timed out before the reply arrived.
  expect(await add()).toBe(id);
  confirmNewHouse();
  expect(await add()).not.toBe(id);
});

test('leaving the form during the request still adds the house', async () => {
  await sandbox.signIn('anna');
  const stepBack = jest.spyOn(NavigatorUtils, 'push').mockResolvedValue(null);
  expect(await addServiceHouse('商品详情页面')).toBe(false);
  // The request is started but not awaited, and the page closes at once with null.
  // `addServiceHouse` therefore has to take account of a request still under way to answer true.
  stepBack.mockImplementation(async () => {
    void filled(new ContructionHouseVM(null), { housingEstate: '早退家' }).addHouseInfo();
    return null;
  });
  expect(await addServiceHouse('商品详情页面')).toBe(true);
  expect((await new MyHouseApi().start()).result!.map(it => it.housingEstate)).toContain('早退家');
});
