/*
 * Runs whole rooms against a fake message service and checks what a user or the server would
 * notice: groups joined and left, heartbeats sent, toasts, events and tracking. A test first bends
 * one of the mocks, then enters a room, lets time run with `pass`, and compares the collected
 * results. Mocks must be set before the step that calls them, since entering a room starts loading
 * at once. Two plain functions, `readNotice` and `maskName`, are tested at the end without a room.
 */
import { GroupChangedEntity, GroupDismissedOrRecycledEntity } from '@/easy_im/entity/group_entity';
import { ImClient } from '@/easy_im/im_client';
import { ChannelError } from '@/platform/native/channel';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { PublicLiveChatHistoryEntity } from '../../../entity/live/public_live_entities';
import { LiveEndEvent, VideoPlayerInitializedEvent } from '../../../event/live_event';
import { AppImClient } from '../../../utils/im/app_im_client';
import { LiveMembership } from '../../../utils/live/live_membership';
import { playerHeight } from '../co_stream/stream_layout';
import { readNotice } from './group_fields';
import { maskName } from './live_im';
import { ANCHOR, ANNA, pass, slowly, withFakeRoom } from './testing_room';

/**
 * These names are bound once for the whole file, so a test changes the behaviour of the shared
 * mocks instead of replacing them.
 */
const { sdk, likes, history, products, warning, world, enter, close, hear, fired, tracked } = withFakeRoom();

/**
 * Keeps the receiver next to the sequence number, as in "anchor-99 2", so that a heartbeat sent
 * for the wrong room shows up.
 */
const beats = () =>
  world.sent.filter(it => it.content.type === 'heart-beat').map(({ to, content }) => `${to} ${content.seq}`);
const groupsOf = (call: jest.Mock) => call.mock.calls.map(([{ groupID }]) => groupID);
/**
 * Plays a group event through the first registered listener, which exists only once a room has
 * been entered. The group is fixed to `group88`, so other rooms ignore the event.
 */
const change = (...changInfo: object[]) =>
  ImClient.instance.groupListeners[0]!.onGroupInfoChanged!(
    GroupChangedEntity.fromJson({ groupID: 'group88', changInfo }),
  );

describe('joining', () => {
  test('leaves a group whose join has ended after the user swiped to the next room, and continues the next room’s heartbeat', async () => {
    // The join takes 2000 ms, but the room closes before that. At the first check nothing has been
    // left, because the join is still running; `group88` may be left only after it has ended.
    sdk.joinGroup.mockImplementationOnce(() => slowly(2000, null));
    const first = enter(88);
    await pass();
    close(first);
    enter(99);
    await pass(1000);
    expect(groupsOf(sdk.quitGroup)).toEqual([]);
    await pass(5500);
    expect([groupsOf(sdk.quitGroup), beats()]).toEqual([['group88'], ['anchor-99 1', 'anchor-99 2']]);
    expect(tracked('endLive')).toMatchObject([{ liveId_var: '88', recordId_var: '880' }]);
  });

  test('joins the group again when the user returns while the app is still leaving it', async () => {
    const first = enter();
    await pass();
    let members = [{ userID: ANNA }];
    sdk.getGroupMemberList.mockImplementation(() => ({ memberInfoList: members }));
    // The member list still contains the user until quitting has ended after 1000 ms. A room that
    // relied on that list alone would skip the second join and then find itself outside the group.
    sdk.quitGroup.mockImplementationOnce(async () => void (members = await slowly(1000, [])));
    close(first);
    enter();
    await pass(1000);
    expect(sdk.joinGroup).toHaveBeenCalledTimes(2);
  });

  test('does not join the group when the user is still a member of it', async () => {
    // Being a member already must skip only the call to the service: `onJoined` still has to run,
    // or no heartbeat would start.
    sdk.getGroupMemberList.mockReturnValue({ memberInfoList: [{ userID: ANNA }] });
    enter();
    await pass(3000);
    expect([groupsOf(sdk.joinGroup), beats()]).toEqual([[], [`${ANCHOR} 1`]]);
  });

  // Code 10010 means the live is over, so event 880 is fired and no toast appears. The other two
  // codes show a toast and leave the live as it is. No case reaches `onJoined`, hence no
  // heartbeats.
  test.each([
    ['10010', undefined, [880]],
    ['10015', '非法群', []],
    ['10014', '程序异常，请重新进入尝试', []],
  ])(
    'when joining the group fails with the code %s, the app shows "%s" and ends the lives with the ids %j',
    async (code, text, ended) => {
      sdk.joinGroup.mockImplementation(() => Promise.reject(new ChannelError(code, 'no')));
      enter();
      await pass(3000);
      expect([warning.mock.lastCall?.[0], fired(LiveEndEvent).map(it => it.liveId), beats()]).toEqual([
        text,
        ended,
        [],
      ]);
    },
  );
});

test('shows the video once it plays and its layout is known', async () => {
  const [group] = sdk.getGroupsInfo();
  // The video plays at once, but the layout needs 2000 ms. The cover therefore has to stay at 1000
  // ms and go at 2000 ms.
  sdk.getGroupsInfo.mockImplementation(() => slowly(2000, [group]));
  const { vm } = enter();
  VeskApplication.eventBus.fire(new VideoPlayerInitializedEvent());
  await pass(1000);
  expect(vm.isShowLoadWidget).toBe(true);
  await pass(1000);
  expect(vm.isShowLoadWidget).toBe(false);
});

test('shows the video in the usual layout when its own cannot be loaded', async () => {
  // Rejects on each call, so the second attempt that `LiveRoom.join` makes after joining fails
  // too, and `setUsualShape` has to supply the layout.
  sdk.getGroupsInfo.mockImplementation(() => Promise.reject(new ChannelError('9512', 'no')));
  const { vm, screen } = enter();
  VeskApplication.eventBus.fire(new VideoPlayerInitializedEvent());
  await pass(1000);
  expect([vm.isShowLoadWidget, Math.round(playerHeight(screen.shareType, 375))]).toEqual([false, 420]);
});

test('after a reconnect, loads what has changed meanwhile, and ends if the live is over', async () => {
  const { screen, chat } = enter();
  hear('before', { seq: 1 });
  await pass(1000);
  const customInfo = { extensionArr: '[0,0,9,1,0,0,0,0,0,0,13]', liveUrl: 'x' };
  sdk.getGroupsInfo.mockReturnValue([{ customInfo }]);
  // Message 1 is already on screen and message 4 arrives while this history is loading. The merged
  // list must hold each once, newest first: 4, 3, 2, 1.
  const result = PublicLiveChatHistoryEntity.listFrom(
    [1, 2, 3].map(seq => ({ seq, type: 1, content: String(seq) })),
  );
  history.mockReturnValue(slowly(100, { success: true, result } as never));
  const reconnect = () => ImClient.instance.connectionListeners.forEach(it => it.onConnected?.());
  reconnect();
  hear('after', { seq: 4 });
  await pass(1000);
  expect([screen.shareType, screen.externalPlayUrl]).toEqual(['13]', 'x']);
  expect(chat.shownList.map(it => it.message?.seq)).toEqual([4, 3, 2, 1]);

  // A failed join after a reconnect shows no toast. Code 9510 changes nothing, while 10010 ends
  // the live, so one event is expected after both rounds.
  for (const code of ['9510', '10010']) {
    sdk.joinGroup.mockImplementation(() => Promise.reject(new ChannelError(code, 'no')));
    reconnect();
    await pass(1000);
  }
  expect([warning.mock.calls, fired(LiveEndEvent)]).toEqual([[], [{ liveId: 880 }]]);
});

describe('the heartbeat', () => {
  test('continues for the floating window, and stops with it', async () => {
    const room = enter();
    await pass(3000);
    room.vm.showWindow({ staysOpen: false });
    close(room);
    await pass(3000);
    expect([beats().length, groupsOf(sdk.quitGroup)]).toEqual([2, []]);
    // Closing the room has kept the membership for the window, so this call is what stops the
    // heartbeat and quits the group. The tracked duration is 3 seconds, not the 6 since entering.
    LiveMembership.leave('group88');
    await pass(9000);
    expect([beats().length, groupsOf(sdk.quitGroup)]).toEqual([2, ['group88']]);
    expect(tracked('liveViewTime')[1]).toMatchObject({ liveId_var: '88', duration_var: '3' });
  });

  test('stops when the user is logged out, and when the group is dismissed', async () => {
    const { vm } = enter();
    sdk.getLoginStatus.mockReturnValueOnce(3);
    await pass(9000);
    expect(beats()).toEqual([]);

    // The logged-out status was returned just once, so a new start works again and sends number 1
    // before the group is dismissed.
    vm.sendHeartbeatMessage();
    await pass(3000);
    const gone = GroupDismissedOrRecycledEntity.fromJson({ groupID: 'group88' });
    ImClient.instance.groupListeners[0]!.onGroupDismissed!(gone);
    await pass(9000);
    expect([beats(), fired(LiveEndEvent)]).toEqual([[`${ANCHOR} 1`], [{ liveId: 880 }]]);
  });

  test('tells from its result whether the user is muted, and shows no error when it fails', async () => {
    const { messageManager } = AppImClient.instance;
    messageManager.addListener();
    const { vm } = enter();
    const states = [];
    // Moves the checks 100 ms past the heartbeats, so that each step of 3000 ms sees the result of
    // one of them. Code 20012 mutes, 9512 leaves the state as it was, and 0 lets the message
    // through, which unmutes.
    await pass(100);
    for (const code of [9512, 20012, 9512, 0]) {
      world.refusal = code;
      await pass(3000);
      states.push(vm.isForbidden);
    }
    messageManager.removeListener();
    expect([states, warning.mock.calls]).toEqual([[false, true, true, false], []]);
  });
});

test('reports each like once, even if the server is slow, and never lowers the count', async () => {
  likes.mockImplementation(() => slowly(12_000, { success: true, result: { liveLikeTotal: 1 } } as never));
  products.mockResolvedValue({ success: false } as never);
  const room = enter();
  const { counters } = room.vm;
  // Seven taps in all, counting the one after the loop, are reported as 0 + 3 + 4. While a slow
  // request runs, new taps wait for the next one. The last tap is made right before closing and
  // still has to be in the 4.
  for (const taps of [2, 1, 0, 3]) {
    for (let tap = 0; tap < taps; tap++) counters.like();
    await pass(5000);
  }
  counters.like();
  expect([counters.likeNum, counters.storeNumber]).toEqual([7, 10]);
  close(room);
  await pass(20_000);
  expect(likes.mock.calls.map(([params]) => params!.likeNum)).toEqual([0, 3, 4]);
});

test('restarts the player when the anchor changes the layout or the URL, but not when an event repeats the current one', async () => {
  const { screen, vm } = enter();
  const shown: boolean[] = [];
  await pass();
  screen.addListener(() => shown.push(screen.isShowLiveView));
  // Only the first entry of an event is read: the viewer number becomes 77, but the URL in the
  // second entry is ignored and stays null.
  change(
    { type: 6, key: 'extensionArr', value: '[0,0,77,0,0,0,0,0,0,0,21]' },
    { type: 6, key: 'liveUrl', value: 'x' },
  );
  await pass(5000);
  expect([shown, vm.enterRoomNum, vm.operating, screen.externalPlayUrl]).toEqual([[], '77', false, null]);

  // The new layout and the new URL each hide and show the player once, which gives two pairs of
  // false and true. The repeated URL adds none.
  for (const entry of [
    { key: 'extensionArr', value: '[0,0,77,1,0,0,0,0,0,0,2]' },
    { key: 'liveUrl', value: 'x' },
    { key: 'liveUrl', value: 'x' },
  ]) {
    change({ type: 6, ...entry });
    await pass(5000);
  }
  expect([shown, screen.shareType]).toEqual([[false, true, false, true], '2]']);
});

// With null, `handleGroupNotifitionInfo` keeps the notice it already has; another result replaces
// it.
test.each([
  ['', ''],
  ['{"type":1,"content":"欢迎"}', '欢迎'],
  ['{"type":2}', '  查看详情'],
  ['{"type":1,"content":{}}', ''],
  ['{"type":3}', null],
  ['null', null],
  ['欢迎', null],
])('readNotice converts "%s" to "%s"', (text, line) => expect(readNotice(text)).toBe(line));

// Two characters are masked like one, since showing first and last would reveal the whole name. An
// emoji counts as one character and must not be cut in half.
test('masks names', () => {
  expect([null, 'A', 'AB', 'ABC', '😀好😀'].map(maskName)).toEqual([
    '***',
    'A***',
    'A***',
    'A***C',
    '😀***😀',
  ]);
});
