/* eslint-disable @typescript-eslint/no-require-imports -- the app reads `process.env` when it is loaded */
import { readFileSync, writeFileSync } from 'node:fs';

import CookieManager from '@preeternal/react-native-cookie-manager';
import { createElement } from 'react';
import { Dimensions, Linking, Platform, StyleSheet } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import type { ReactTestInstance } from 'react-test-renderer';

import { SoundMessageNode } from '@/easy_im/entity/message_node';
import { MethodChannel } from '@/platform/native/channel';
import { overlay } from '@/platform/view/overlay_host';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskRouter } from '@/vesk_base/router/vesk_router';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { openLoading } from '@/vesk_base/widgets/loading/open_loading';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import { home } from './disk';
import { Comparison } from './layout/comparison';
import { hostOf } from './layout/host_view';
import { gesturesAt, otherPresses } from './layout/touches';
import { placeOf } from './refusals';
import { RunningApp } from './running_app';
import { until } from './until';

/**
 * Opens only routes whose names match: `ROUTES=order npx jest --selectProjects android --forceExit`. `LOG=1` prints the
 * app's log.
 */
const WANTED = new RegExp(process.env.ROUTES ?? '');
/** `SHARE=2/3` opens the second third of the routes, so that several processes can share the work. */
const [SHARE = 1, SHARES = 1] = process.env.SHARE?.split('/').map(Number) ?? [];
/** At most this many buttons of the same component are pressed, such as the rows of a list. */
const MOST_ALIKE = 6;

const app = new RunningApp();
const stack = VeskApplication.routeObserver;
const imClient = () =>
  (require('@/vesk_im/utils/im/app_im_client') as typeof import('@/vesk_im/utils/im/app_im_client'))
    .AppImClient.instance;

beforeAll(async () => {
  await app.start('terravo://root');
  await until(async () => {
    expect(app.takeFaults()).toEqual([]);
    return stack.top?.settings.name === '/root' && (await imClient().loginManager.getLoginUser());
  }, 'the root page and the login to the chats');
}, 240_000);
afterAll(() => app.stop());

function backToRoot() {
  for (let it = 0; it < 3; it++) overlay.handleBack();
  NavigatorUtils.popUntil('/root');
}

/** Opens a page by its deep link. */
async function open(name: string): Promise<AppRoute> {
  backToRoot();
  // All listeners get the link: React Navigation registers one too, before or after the app's own.
  const listeners = jest.mocked(Linking.addEventListener).mock.calls.map(([, listener]) => listener);
  if (name !== '/root') for (const listener of listeners) listener({ url: `terravo://${name}` });
  let route: AppRoute | undefined;
  const stop = stack.changes.listen(it => (route ??= it.route.settings.name === name ? it.route : undefined));
  if (name === '/root') route = stack.top;
  await until(() => route, `the example of ${name}`).finally(stop);
  await app.settle();
  app.inspect();
  return route!;
}

const screen = { x: 0, y: 0, ...Dimensions.get('window') };
const layout = new Comparison();
/** Presses that hit another button than in a browser, each with the page on which it was found first. */
const pressed = new Map<string, string>();
function noteLayout(when: string) {
  // Undefined if the last press has opened a page that is not rendered yet.
  const page = stack.top && app.viewOf(stack.top);
  const view = page && hostOf(page);
  if (view) layout.add(when, view);
  for (const it of otherPresses(hostOf(app.root)!, screen)) if (!pressed.has(it)) pressed.set(it, when);
}

const textOf = (node: ReactTestInstance | string): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('');

/** The buttons of a page, by a key that stays the same when the page is opened again. */
function buttonsOf(route: AppRoute) {
  const page = app.viewOf(route);
  const buttons = new Map<string, ReactTestInstance>();
  const alike = new Map<string, number>();
  for (const it of page?.findAll(node => node.props.onPress && !node.props.disabled) ?? []) {
    if (it.parent?.props.onPress === it.props.onPress) continue;
    const place = placeOf(it).join();
    const count = (alike.get(place) ?? 0) + 1;
    alike.set(place, count);
    if (count <= MOST_ALIKE) buttons.set(`${place} ${count}`, it);
  }
  return buttons;
}

const PRESS = {
  nativeEvent: { pageX: 1, pageY: 1, locationX: 1, locationY: 1 },
  preventDefault() {},
  stopPropagation() {},
};

async function pressEverything(name: string, route: AppRoute, note: (when: string) => void) {
  for (const key of buttonsOf(route).keys()) {
    if (!stack.isOpen(route)) route = await open(name);
    const button = buttonsOf(route).get(key);
    if (!button) continue;
    const label = button.props.accessibilityLabel ?? button.props['aria-label'] ?? textOf(button);
    button.props.onPress(PRESS);
    await app.settle();
    app.inspect();
    note(`after "${label}"`);
    noteLayout(`${name}, after "${label}"`);
    overlay.handleBack();
    if (stack.isOpen(route)) stack.popUntil(it => it === route);
  }
}

test('uploads a voice message and downloads it again', async () => {
  const path = `${home}/voice.wav`;
  writeFileSync(path, 'RIFF');
  const sdk = (method: string, args: Record<string, unknown>) =>
    new MethodChannel('easy_im').invoke<unknown>(method, args);
  const node = JSON.stringify(SoundMessageNode.of(path, 2));
  const msgID = await sdk('sendMessage', { node, receiver: 'brask_1002', groupID: null });
  let url: string | undefined;
  await until(async () => {
    const found = (await sdk('findMessages', { msgIDList: [msgID] })) as { node: { url: string } }[];
    return (url = found[0]?.node.url);
  }, 'the message');
  expect(await (await fetch(url!)).text()).toBe('RIFF');
  const received = `${home}/received.wav`;
  await sdk('downloadSound', { msgID, path: received });
  expect(readFileSync(received, 'utf8')).toBe('RIFF');
});

test("sets the mall's session cookie before its first request on Android", async () => {
  const { VeskWebView } =
    require('@/vesk_webview/vesk_web_view') as typeof import('@/vesk_webview/vesk_web_view');
  const pages = () => app.root.findAll(it => it.props.source?.uri?.includes('mall.example'));
  let stored = (_isDone: boolean) => {};
  const set = jest.mocked(CookieManager.set).mockReturnValueOnce(new Promise(resolve => (stored = resolve)));
  void VeskWebView.enter({
    url: 'https://www.mall.example/',
    token: 'a;b',
    domain: '.mall.example',
    appBar: true,
    statusBar: true,
  });
  if (Platform.OS === 'android') {
    await until(() => set.mock.lastCall, 'the cookie');
    const [site, { expires, ...cookie }] = set.mock.lastCall!;
    expect([site, cookie]).toEqual([
      'http://mall.example',
      { name: 'SCN', value: 'a%3Bb', domain: '.mall.example', secure: false },
    ]);
    expect((Date.parse(expires!) - Date.now()) / 86_400_000).toBeCloseTo(10);
    expect(pages()).toHaveLength(0);
    stored(true);
  }
  await until(() => pages().length, 'the page');
  // Two: the app also sets the cookie of the partner's shop, to which any web page may link.
  expect(set).toHaveBeenCalledTimes(Platform.OS === 'android' ? 2 : 0);
});

test('the floating window of a live room takes no touches outside of its own area', async () => {
  const { FlowView } =
    require('@/vesk/pages/home/live/flow_view') as typeof import('@/vesk/pages/home/live/flow_view');
  const takeAway = overlay.insert(() => createElement(FlowView, { url: '', onTap() {}, onClose() {} }));
  await until(() => app.root.findAllByType(FlowView).length, 'the window');
  app.inspect();
  const { style } = app.root.findByType(FlowView).findByType(GestureHandlerRootView).props;
  takeAway();
  expect(StyleSheet.flatten(style).width).toBeLessThan(100);
  expect(app.takeFaults()).toEqual([]);
});

const onAndroid = Platform.OS === 'android' ? test : test.skip;
onAndroid('does not swipe the video list below a transparent loading layer', async () => {
  backToRoot();
  const videos = '/commonVideoListPage';
  void NavigatorUtils.pushByName(videos, { params: await VeskRouter.exampleOf(videos) });
  await app.settle();
  const heard = () => {
    const gestures = app.root.findAllByType(GestureDetector).map(it => hostOf(it)!);
    const finger = { x: screen.width / 2, y: screen.height / 4 };
    return gesturesAt(finger, hostOf(app.root)!, new Set(gestures));
  };
  expect(heard()).not.toEqual([]);
  const { close } = openLoading();
  await app.settle();
  expect(heard()).toEqual([]);
  close();
});

test("presses no button below the app's loading layer", async () => {
  backToRoot();
  const hide = VeskLoading.show();
  await app.settle();
  expect(otherPresses(hostOf(app.root)!, screen)).toEqual([]);
  hide();
});

test('opens every page, and on Android presses its buttons, without errors', async () => {
  const faults: string[] = [];
  const wanted = VeskRouter.names.filter(it => it !== '/' && WANTED.test(it));
  expect(wanted).not.toEqual([]);
  const names = wanted.filter((_, index) => index % SHARES === SHARE - 1);
  for (const name of names) {
    const note = (when: string) => faults.push(...app.takeFaults().map(it => `${name}, ${when}: ${it}`));
    try {
      const route = await open(name);
      note('opened');
      noteLayout(name);
      if (Platform.OS === 'android') await pressEverything(name, route, note);
    } catch (error) {
      faults.push(`${name}: ${(error as Error).stack?.slice(0, 700)}`);
    }
  }
  expect(faults).toEqual([]);
}, 1_500_000);

test('presses the same buttons on a phone as in a browser', () => expect([...pressed]).toEqual([]));

test('lays out every page as a browser does', async () => {
  expect(await layout.differences()).toEqual([]);
}, 120_000);
