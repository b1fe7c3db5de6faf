import { fireEvent, render, screen, waitFor } from '@testing-library/react';

import { overlay, OverlayHost } from '@/platform/view/overlay_host';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { RollLiveItem, RollLiveOnePageResEntity } from '@/vesk_im/entity/live/roll_live_entity';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../../../config/global';
import { GoLoginEvent } from '../../../event/login/session_events';
import { HomeDragOverlay } from './home_drag_overlay';

let endStream = () => {};
jest.mock('@/video_controls/live_stream', () => ({
  LiveStream: ({ url, onStopped }: { url: string; onStopped: () => void }) => {
    endStream = onStopped;
    return url;
  },
}));

const quit = jest.spyOn(AppImClient.instance.groupManager, 'quitGroup').mockResolvedValue();
const enter = jest
  .spyOn(VeskIM.instance, 'enterRollLive')
  .mockImplementation(async (_, onOpen) => onOpen?.());
const popUntil = jest.spyOn(NavigatorUtils, 'popUntil').mockImplementation();
const isSignedIn = jest.spyOn(Global, 'isLoginUserAccount');
const logins: object[] = [];
VeskApplication.eventBus.on(GoLoginEvent, event => logins.push(event));

const live = (id: number) =>
  RollLiveItem.fromJson({ mediaType: 1, roomLiveMediaVO: { id, liveId: id + 10, roomId: id + 20 } });
const list = [1, 2, 3].map(live);

function show(room: number, { isPagePushShow = false, item = list[room - 1]! } = {}) {
  HomeDragOverlay.show({
    item,
    isPagePushShow,
    onePageData: Object.assign(new RollLiveOnePageResEntity(), { list }),
    groupId: `group${room}`,
    currentType: 3,
    typeList: [0, 3],
    routeName: '/root',
  });
}

const left = () => quit.mock.calls.map(([{ groupID }]) => groupID);
const tapWindow = async () => fireEvent.click(await screen.findByLabelText('返回直播间'));

beforeEach(async () => {
  HomeDragOverlay.isPagePushShow = false;
  HomeDragOverlay.remove();
  await new Promise(resolve => setTimeout(resolve));
  jest.clearAllMocks();
  logins.length = 0;
  isSignedIn.mockReturnValue(true);
  render(<OverlayHost />);
});

test("a window for another room replaces the first one, and the user leaves the first room's chat group", () => {
  show(1, { isPagePushShow: true });
  show(1, { isPagePushShow: true });
  expect([overlay.entries.length, left()]).toEqual([1, []]);

  show(2);
  expect([overlay.entries.length, left()]).toEqual([1, ['group1']]);
  HomeDragOverlay.remove();
  HomeDragOverlay.remove();
  expect([overlay.entries.length, left()]).toEqual([0, ['group1', 'group2']]);
});

test('hides the window while the page of a call is open', async () => {
  NavigatorUtils.pushRoute('root', () => null, {});
  show(2);
  await screen.findByLabelText('返回直播间');
  const call = NavigatorUtils.pushRoute('call', () => null, { outlastsPages: true });
  await waitFor(() => expect(screen.queryByLabelText('返回直播间')).toBeNull());
  NavigatorUtils.removeRoute(call);
  await screen.findByLabelText('返回直播间');
  expect(left()).toEqual([]);
});

test('closes the window when its stream stops', async () => {
  show(2);
  await screen.findByText('0_public_app_22.flv');
  endStream();
  expect([overlay.entries.length, left()]).toEqual([0, ['group2']]);
});

test('a tap on the window opens the room again if its page has closed, at its place in the feed', async () => {
  show(2);
  await tapWindow();
  expect(enter).toHaveBeenCalledWith(
    expect.objectContaining({ index: 1, currentType: 3, typeList: [0, 3], fromRouteName: '/root' }),
    expect.any(Function),
  );
  expect([overlay.entries.length, left()]).toEqual([0, ['group2']]);

  show(1, { item: live(9) });
  await tapWindow();
  expect(enter).toHaveBeenCalledTimes(1);
});

test('the window stays if the room cannot open, as during a call', async () => {
  enter.mockResolvedValueOnce();
  show(2);
  await tapWindow();
  expect([enter.mock.calls.length, overlay.entries.length, left()]).toEqual([1, 1, []]);
});

test("a tap on the window goes back to the room's page if that is still open", async () => {
  show(2, { isPagePushShow: true });
  await tapWindow();
  await Promise.resolve();
  expect(popUntil).toHaveBeenCalledWith('/live/rollLivePage');
  expect([left(), enter.mock.calls]).toEqual([[], []]);
});

test('a tap on the window asks a visitor to sign in, and the window stays', async () => {
  isSignedIn.mockReturnValue(false);
  show(2);
  await tapWindow();
  await Promise.resolve();
  expect([overlay.entries.length, logins.length]).toEqual([1, 1]);
});
