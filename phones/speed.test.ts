import { setTimeout as sleep } from 'node:timers/promises';

import type { ReactTestInstance } from 'react-test-renderer';

import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import { drawnDuring } from './drawing';
import { networking } from './network';
import { RunningApp } from './running_app';
import { until } from './until';

const app = new RunningApp();
const stack = VeskApplication.routeObserver;
const asked: string[] = [];

beforeAll(async () => {
  const send = networking.sendRequest.bind(networking);
  jest.spyOn(networking, 'sendRequest').mockImplementation((...args) => {
    asked.push(new URL(args[2]).pathname);
    return send(...args);
  });
  await app.start('terravo://root');
  await until(() => stack.top?.settings.name === '/root' && shows('精选推荐'), 'the feed');
  await rest();
}, 240_000);
afterAll(() => app.stop());

const shows = (text: string) => app.root.findAll(it => it.props.children === text).length > 0;

/** Waits until pages have loaded; their transition takes a third of a second. */
async function rest() {
  await sleep(1000);
  await app.settle();
}

const isPicture = ({ type }: ReactTestInstance) => String(type) === 'ViewManagerAdapter_ExpoImage';

async function openTab(name: string) {
  const isTab = ({ props }: ReactTestInstance) =>
    props.onPress &&
    (props.accessibilityRole ?? props.role) === 'tab' &&
    props.accessibilityLabel.startsWith(name);
  app.root.findAll(isTab)[0]!.props.onPress({ nativeEvent: {}, preventDefault() {}, stopPropagation() {} });
  await rest();
}

test('requests the feed first at the start', () => {
  // Android sends only five parallel requests to one host, so later ones wait.
  const feed = ['/app/case/v2/list', '/app/publicRoom/recommedRoomMedia', '/app/banner/list'];
  const places = feed.map(it => asked.filter(path => path.startsWith('/app/')).indexOf(it));
  expect(Math.min(...places)).toBeGreaterThanOrEqual(0);
  expect(Math.max(...places)).toBeLessThan(10);
});

test('renders little of the Home tab when a page opens, the tab changes or more cases load', async () => {
  const ofHome = async (act: () => Promise<unknown>) =>
    (await drawnDuring(act)).pages.get('HomeFramePage') ?? 0;
  const opening = await ofHome(async () => {
    void NavigatorUtils.push('/settingPage');
    await rest();
  });
  const closing = await ofHome(async () => {
    NavigatorUtils.popUntil('/root');
    await rest();
  });
  const leaving = await ofHome(() => openTab('我的'));
  const coming = await ofHome(() => openTab('首页'));
  const cases = await ofHome(async () => {
    await app.root.findAllByType(SmartRefresher)[0]!.props.onLoading();
    await rest();
  });
  // The Home tab has some 900 components.
  const figures = { opening, closing, leaving, coming, cases };
  expect(Object.entries(figures).filter(([, count]) => count > 150)).toEqual([]);
});

test('does not render an idle page', async () => {
  await openTab('我的');
  // Tries again, since a late reply may cause one render. If Home's carousel went on, it would cause one in each try.
  let commits = 1;
  for (let tries = 0; commits && tries < 3; tries++) {
    ({ commits } = await drawnDuring(() => sleep(5500)));
  }
  expect(commits).toBe(0);
  await openTab('首页');
});

test('requests avatars in the size in which they are shown', async () => {
  const params = { userID: 'brask_3001', showName: '林屿', hasConversation: true, canSendMessage: true };
  void NavigatorUtils.push('/im/chat', { params });
  const avatars = () =>
    app
      .viewOf(stack.top!)
      ?.findAll(isPicture)
      .map(it => JSON.stringify(it.props.source))
      .filter(it => it.includes('avatars'));
  await until(() => avatars()?.length, 'the avatars');
  expect(avatars()!.filter(it => !it.includes('x-oss-process'))).toEqual([]);
});
