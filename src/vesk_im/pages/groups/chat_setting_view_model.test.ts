/*
 * Runs the view model against the sandbox server: first loading the members as different users,
 * then leaving the group. Each case signs in and loads through `opened`, and the exit cases sign
 * in once more to see what the server has kept.
 */
import { VeskApplication } from '@/vesk_base/vesk_application';

import { withSandbox } from '../../../../sandbox/testing';
import { VeskIMPop2RootEvent } from '../../event/channel_event';
import { CloseOrExitGroupEvent } from '../../event/conversation_event';
import { ChatSettingViewModel } from './chat_setting_view_model';

const sandbox = withSandbox();
const GROUP = 'trv_5001_1_6';

/**
 * A default value replaces `undefined` only, so a case that passes `null` really tests a model
 * without a group.
 */
async function opened(user: string, id: number | null = 501) {
  await sandbox.signIn(user);
  const model = new ChatSettingViewModel({ id });
  await model.initData();
  return model;
}

/**
 * The customer's side comes first and the staff second, the order in which the table lists the
 * expected names.
 */
const names = (model: ChatSettingViewModel) =>
  [model.friendList, model.staffList].map(list => list.map(it => it.userName));

afterEach(() => jest.restoreAllMocks());

test.each([
  ['shows the members of the user’s own group', 'anna', 501, [['安娜'], ['林屿', '周航', '客服小唐']], null],
  ['shows an error for the group of other users', 'ben', 501, [[], []], '暂无数据'],
  ['shows an error without a group', 'anna', null, [[], []], '暂无数据'],
])('%s', async (_, user, id, members, error) => {
  const model = await opened(user, id);
  expect([names(model), model.errorMessage]).toEqual([members, error]);
});

test.each([
  [
    'a staff member leaves the group, and the app returns to its root page',
    'staff',
    false,
    [new CloseOrExitGroupEvent(GROUP), new VeskIMPop2RootEvent()],
  ],
  [
    'a staff member who has closed the page meanwhile leaves the group, and stays on the current page',
    'staff',
    true,
    [new CloseOrExitGroupEvent(GROUP)],
  ],
  ['a customer is refused, and stays in the group', 'anna', false, []],
])('%s', async (_, user, closes, events) => {
  const model = await opened(user);
  // Spying starts after loading, so that only events of the exit are recorded. The stub also keeps
  // them from reaching listeners.
  const fire = jest.spyOn(VeskApplication.eventBus, 'fire').mockReturnValue();
  // Both presses start before either is awaited, yet one request is expected. Disposing here means
  // that the page closes while that request is still under way.
  const presses = [model.exitServiceGroup(), model.exitServiceGroup()];
  if (closes) model.dispose();
  await Promise.all(presses);
  expect(fire.mock.calls.flat()).toStrictEqual(events);
  expect(await sandbox.requests('/exit')).toHaveLength(1);
  // Reads the group again as another member: the staff member must still be there exactly when no
  // event was fired.
  expect(names(await opened('anna'))[1]!.includes('客服小唐')).toBe(!events.length);
});
