import { useEffect } from 'react';
import { Platform, ScrollView, Text } from 'react-native';
import { create, type ReactTestRenderer } from 'react-test-renderer';

import { MessageEntity } from '@/easy_im/entity/message_entity';
import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';
import { ChatMessageEntity } from '@/vesk_im/entity/chat/chat_message_entity';
import { ChatList } from '@/vesk_im/pages/chat/chat_list';
import { type ChatScope, ChatScopeContext } from '@/vesk_im/pages/chat/chat_scope';
import { ReceiveChatViewModel } from '@/vesk_im/pages/chat/model/receive_chat_view_model';

import { followAppState } from './app_state';
import { layOut } from './layout/measures';
import { until } from './until';

const ROW = 100;

/** Rows that were rendered while the chat was covered, which makes the list lose its scroll position. */
const drawnTooEarly: string[] = [];
let isOff = false;
function mockRow({ entry, time }: { entry: ChatMessageEntity; time: string | null }) {
  const { msgID } = entry.messageEntity;
  if (isOff) drawnTooEarly.push(msgID!);
  return (
    <>
      {time && <Text>{time}</Text>}
      <Text style={{ height: ROW }}>{msgID}</Text>
    </>
  );
}
/** Counts the chat as covered until this page has unmounted, although Android shows the chat a little earlier. */
function PageAbove() {
  useEffect(() => {
    isOff = true;
    return () => void (isOff = false);
  }, []);
  return null;
}
jest.mock('@/vesk_im/pages/chat/item/chat_row', () => ({ ChatRow: (row: never) => mockRow(row) }));

const message = (id: number, timestamp: number | null = null) =>
  new ChatMessageEntity({ messageEntity: MessageEntity.fromJson({ msgID: `message ${id}`, timestamp }) });

let app: ReactTestRenderer;
beforeAll(() => void NavigatorUtils.pushRoute('first', () => null, {}));
afterEach(async () => {
  app.unmount();
  // Waits for timers and animation frames, which still run after the unmount.
  await new Promise(resolve => setTimeout(resolve, 200));
});

const showsText = (text: string) => {
  layOut(app);
  return app.root.findAll(it => it.props.children === text).length > 0;
};
const shows = (id: number) => showsText(`message ${id}`);

function openChat(model: ReceiveChatViewModel, scroll = new ScrollWatcher()) {
  const scope = { model, bottomBar: { closeKeyboard() {} } } as unknown as ChatScope;
  const chat = NavigatorUtils.pushRoute(
    'chat',
    () => (
      <ChatScopeContext value={scope}>
        <ProviderWidget model={model} builder={() => <ChatList scroll={scroll} />} />
      </ChatScopeContext>
    ),
    {},
  );
  app = create(<AppNavigator />);
  return chat;
}

/** Reports the list's new offset, as the system does. */
function tellOffset(y: number, event: 'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag' = 'onScroll') {
  const list = app.root.findAllByType(ScrollView).at(-1)!;
  list.props[event]({
    timeStamp: Date.now(),
    nativeEvent: {
      contentOffset: { x: 0, y },
      contentSize: { width: 375, height: 120 * ROW },
      layoutMeasurement: { width: 375, height: 700 },
    },
  });
}

const lead = followAppState();

// Android only: iOS also corrects the scroll position of a covered list.
const onAndroid = Platform.OS === 'android' ? test : test.skip;

onAndroid.each([
  {
    place: 'behind another app',
    leave() {
      lead('background');
      return () => lead('active');
    },
  },
  {
    place: 'beneath another page',
    leave() {
      const page = NavigatorUtils.pushRoute('above', () => <PageAbove />, { transition: 'fadeIn' });
      return () => NavigatorUtils.removeRoute(page);
    },
  },
])('shows new messages at once when the user returns to a chat that was $place', async ({ leave }) => {
  const model = new ReceiveChatViewModel({ groupID: 'g' });
  model.list = Array.from({ length: 20 }, (_, i) => message(20 - i));
  const chat = openChat(model);
  await until(() => app.toJSON() && shows(20), 'the chat');

  const comeBack = leave();
  for (let id = 21; id <= 120; id++) {
    model.list = [message(id), ...model.list];
    model.notifyListeners();
    // Lets React render each message on its own.
    await new Promise(resolve => setTimeout(resolve));
  }
  comeBack();
  await until(() => shows(120), 'the newest');
  expect(drawnTooEarly).not.toContain('message 120');

  // Android reports one scroll event for all new messages, and then those of the finger.
  for (const rows of [100, 40, 40, 40]) {
    tellOffset(rows * ROW);
    layOut(app);
  }
  await until(() => shows(80), 'what has come meanwhile');
  NavigatorUtils.removeRoute(chat);
});

test.each([
  { what: 'scrolls to the second of two messages that arrive in quick succession', drags: false, rest: 0 },
  { what: 'stays where the user has dragged the list between two messages', drags: true, rest: 4 * ROW },
])('$what', async ({ drags, rest }) => {
  const model = new ReceiveChatViewModel({ groupID: 'g' });
  model.list = Array.from({ length: 20 }, (_, i) => message(20 - i));
  const scroll = new ScrollWatcher();
  const chat = openChat(model, scroll);
  await until(() => app.toJSON() && shows(20), 'the chat');
  const receive = async (id: number) => {
    model.list = [message(id), ...model.list];
    model.notifyListeners();
    await until(() => shows(id), 'the message');
  };
  // The user has just scrolled back to the bottom, so the list still counts as scrolling.
  for (const event of ['onScrollBeginDrag', 'onScrollEndDrag'] as const) tellOffset(0, event);
  await receive(21);
  // The system keeps the visible messages in place, and then scrolls to the new one. The second message stops that.
  for (const y of [ROW, 0.8 * ROW]) tellOffset(y);
  if (drags) {
    tellOffset(0.8 * ROW, 'onScrollBeginDrag');
    tellOffset(3 * ROW);
    tellOffset(3 * ROW, 'onScrollEndDrag');
  }
  await receive(22);
  tellOffset(drags ? 4 * ROW : 1.8 * ROW);
  await new Promise<void>(resolve => void scroll.ended.listen(resolve));
  await until(() => !scroll.isAnimating, 'the end of the scrolling');
  expect(scroll.offset).toBe(rest);
  NavigatorUtils.removeRoute(chat);
});

test('updates the relative times of messages when the app returns to the foreground on the next day', async () => {
  const evening = new Date(2026, 11, 31, 23, 21);
  jest.useFakeTimers({ now: evening, advanceTimers: true });
  const model = new ReceiveChatViewModel({ groupID: 'g' });
  model.list = [message(1, evening.getTime() / 1000)];
  const chat = openChat(model);
  await until(() => app.toJSON() && showsText('23:21'), 'the time of today');
  lead('background');
  jest.setSystemTime(new Date(2027, 0, 1, 8));
  lead('active');
  await until(() => showsText('昨天 23:21'), 'the time of yesterday');
  NavigatorUtils.removeRoute(chat);
  jest.useRealTimers();
});
