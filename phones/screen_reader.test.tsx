import { AccessibilityInfo, Platform, Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';

import { ChangeNotifier } from '@/platform/emitter';
import { BelowOverlay, overlay, OverlayHost } from '@/platform/view/overlay_host';
import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';
import type { ChatMessageEntity } from '@/vesk_im/entity/chat/chat_message_entity';
import { imContext } from '@/vesk_im/im_context';
import { type ChatScope, ChatScopeContext } from '@/vesk_im/pages/chat/chat_scope';
import { TextBubble } from '@/vesk_im/pages/chat/item/text_bubble';
import { MessagePopMenu } from '@/vesk_im/pages/chat/menu/message_pop_menu';
import type { MessagePopMenuTapUtil } from '@/vesk_im/pages/chat/menu/message_pop_menu_tap_util';
import { VideoControlPanel } from '@/vesk_im/pages/viewers/video_control_panel';
import type { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { ControlledVideoContext } from '@/video_controls/use_controlled_video';

import { until } from './until';

const isIphone = Platform.OS === 'ios';
const stack = VeskApplication.routeObserver;

/**
 * The texts that a screen reader reads. It also reads texts that another view covers, unless they are hidden from it.
 */
function heardIn({ type, props, children }: ReactTestInstance): string[] {
  // View.js converts `aria-hidden` for each system; Jest's mock of it keeps the property.
  if (typeof type === 'string' && props['aria-hidden']) return [];
  return children.flatMap(it => (typeof it === 'string' ? it : heardIn(it)));
}

/**
 * Performs VoiceOver's gesture for "back" on a text. iOS calls the handler of the innermost view around the text that
 * has one (RCTViewComponentView.mm).
 */
function stepBackFrom(text: ReactTestInstance) {
  let view: ReactTestInstance | null = text;
  while (view && !(typeof view.type === 'string' && view.props.onAccessibilityEscape)) view = view.parent;
  view!.props.onAccessibilityEscape();
}

let app: ReactTestRenderer;
const heard = () => heardIn(app.root).join();
const find = (text: string) => app.root.find(it => it.type === Text && it.props.children === text);

beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  NavigatorUtils.pushRoute('page', () => <Text>page</Text>, {});
  app = create(
    <>
      <BelowOverlay>
        <AppNavigator />
      </BelowOverlay>
      <OverlayHost />
    </>,
  );
  await until(() => app.toJSON() && heard() === 'page', 'the page');
});
afterAll(() => app.unmount());

test('reads only the uppermost layer, and closes it by the "back" gesture', async () => {
  const sheet = showSheet(() => <Text>sheet</Text>);
  await until(() => heard() === 'sheet', 'the sheet');
  const dismiss = jest.fn(() => remove());
  const remove = overlay.insert(() => <Text>menu</Text>, { onBack: dismiss });
  const takeNoticeAway = overlay.insert(() => <Text>notice</Text>);
  await until(() => heard() === 'menu,notice', 'the menu');

  if (isIphone) stepBackFrom(find('menu'));
  else overlay.handleBack();
  expect(dismiss).toHaveBeenCalledTimes(1);
  takeNoticeAway();
  await until(() => heard() === 'sheet', 'the sheet again');
  if (isIphone) stepBackFrom(find('sheet'));
  else void NavigatorUtils.maybePop();
  expect(await sheet).toBeNull();
  await until(() => heard() === 'page', 'the page again');
});

(isIphone ? test : test.skip)(
  'moves the focus of VoiceOver to a new sheet, and closes it by a tap on its backdrop',
  async () => {
    const focus = jest.mocked(AccessibilityInfo.sendAccessibilityEvent);
    focus.mockClear();
    const sheet = showSheet(() => <Text>sheet</Text>);
    await until(() => focus.mock.lastCall, 'the focus');
    // The backdrop needs this handler: otherwise VoiceOver taps the middle of the backdrop, which the sheet covers.
    app.root
      .find(it => String(it.type) === 'View' && it.props.accessibilityLabel === '关闭')
      .props.onAccessibilityTap();
    expect(await sheet).toBeNull();
    expect(stack.routes).toHaveLength(1);
  },
);

/** The labels of the elements that a screen reader stops at. */
const elementsIn = ({ type, props, children }: ReactTestInstance): string[] => {
  if (typeof type === 'string' && props['aria-hidden']) return [];
  if (typeof type === 'string' && props.accessible) return [props.accessibilityLabel];
  return children.flatMap(it => (typeof it === 'string' ? [] : elementsIn(it)));
};

test('offers a button to show the controls of a video once they are hidden', async () => {
  const value = { duration: 9000, position: 0, buffered: [], isPlaying: true, errorDescription: null };
  const video = Object.assign(new ChangeNotifier(), {
    videoPlayerController: Object.assign(new ChangeNotifier(), { value }),
  });
  const panel = create(
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <GestureHandlerRootView>
        <ControlledVideoContext value={video as unknown as ControlledVideoController}>
          <VideoControlPanel onBack={() => {}} />
        </ControlledVideoContext>
      </GestureHandlerRootView>
    </SafeAreaProvider>,
  );
  await until(() => panel.toJSON(), 'the panel');
  expect(elementsIn(panel.root)).toEqual(['显示按钮']);
  panel.unmount();
});

(isIphone ? test : test.skip)(
  'offers the links of a message as VoiceOver actions, since the message is one element',
  async () => {
    const open = (imContext.onWebViewUrlClick = jest.fn());
    const scope = { popMenu: new MessagePopMenu({} as MessagePopMenuTapUtil) } as ChatScope;
    const entry = { messageEntity: {} } as ChatMessageEntity;
    const bubble = create(
      <ChatScopeContext value={scope}>
        <TextBubble entry={entry} text="看看 https://example.com/a 吧" />
      </ChatScopeContext>,
    );
    await until(() => bubble.toJSON(), 'the message');
    const { props } = bubble.root.find(it => typeof it.type === 'string' && it.props.accessibilityActions);
    const [{ name }] = props.accessibilityActions;
    props.onAccessibilityAction({ nativeEvent: { actionName: name } });
    expect(open.mock.lastCall![0]).toBe('https://example.com/a');
    bubble.unmount();
  },
);
