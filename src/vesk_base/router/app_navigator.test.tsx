import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { VeskApplication } from '../vesk_application';
import { ViewStateModel } from '../view_model/view_state_model';
import { BaseState } from '../widgets/base_state';
import { loadingLayerRouteName } from '../widgets/loading/loading_progress';
import { ProviderWidget } from '../widgets/provider_widget';
import { AppNavigator } from './app_navigator';
import { NavigatorUtils } from './navigator_utils';
import { VeskRouter } from './vesk_router';

const stack = VeskApplication.routeObserver;
const names = () => stack.routes.map(it => it.settings.name).join(' ');

let page: Page;
let log: string[];

class Page extends BaseState {
  override initState() {
    page = this;
  }
  override render() {
    return <Text>content</Text>;
  }
}

let canDraw: boolean;
const Fragile = () => {
  if (!canDraw) throw new Error('no data');
  return <Text>drawn</Text>;
};

VeskRouter.define([
  { path: '/page', handler: () => <Page /> },
  { path: '/next', handler: () => <Text>next</Text> },
  { path: '/fragile', handler: () => <Fragile /> },
]);

beforeEach(async () => {
  log = [];
  jest.spyOn(console, 'log').mockImplementation();
  void NavigatorUtils.pushByName('/page', { clearStack: true });
  render(<AppNavigator buildErrorView={retry => <Text onPress={retry}>broken</Text>} />);
  await screen.findByText('content');
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const showLoading = () => page.showLoading({ afterDismiss: () => log.push('dismissed') });
const hideLoading = () => page.hideLoading({ afterPopTask: () => log.push('task') });
const settled = () => new Promise(resolve => setTimeout(resolve));

describe('the loading overlay', () => {
  test('covers the page until it is hidden, then runs its callbacks in order', async () => {
    showLoading();
    showLoading();
    await screen.findByText('加载中...');
    expect(names()).toBe(`/page ${loadingLayerRouteName}`);
    hideLoading();
    hideLoading();
    await waitFor(() => expect(log).toEqual(['task', 'dismissed']));
    expect(names()).toBe('/page');
  });

  test('closes when it is hidden in the same tick in which it is shown', async () => {
    showLoading();
    hideLoading();
    await settled();
    expect([names(), log]).toEqual(['/page', ['task', 'dismissed']]);
  });

  test('stays open when it is shown again in the same tick in which it is hidden', async () => {
    showLoading();
    hideLoading();
    showLoading();
    await settled();
    expect(names()).toBe(`/page ${loadingLayerRouteName}`);
    hideLoading();
    await settled();
    expect(names()).toBe('/page');
  });

  test('opens again when it is shown in the same tick in which `popUntil` has closed it', async () => {
    showLoading();
    stack.popUntil(it => it === page.route);
    showLoading();
    await screen.findByText('加载中...');
    expect(names()).toBe(`/page ${loadingLayerRouteName}`);
    hideLoading();
    await settled();
    expect(names()).toBe('/page');
  });

  test('closes without closing pages that opened above it or in the same tick', async () => {
    showLoading();
    void NavigatorUtils.pushByName('/next');
    hideLoading();
    void NavigatorUtils.pushByName('/next');
    await settled();
    expect(names()).toBe('/page /next /next');
  });

  test.each([
    ['the user goes back', () => NavigatorUtils.maybePop(), ['dismissed']],
    ['the page closes', () => NavigatorUtils.pushByName('/next', { replace: true, clearStack: true }), []],
  ])('closes when %s', async (_, end, expected) => {
    showLoading();
    await screen.findByText('加载中...');
    void end();
    await waitFor(() => expect(names()).not.toContain(loadingLayerRouteName));
    await settled();
    expect(log).toEqual(expected);
  });

  test('closes by itself after 15 seconds, also beneath a dialog, and can be shown again', async () => {
    jest.useFakeTimers();
    showLoading();
    NavigatorUtils.pushRoute('dialog', () => null, { kind: 'popup', seeThrough: true });
    await jest.advanceTimersByTimeAsync(14_900);
    expect(names()).toContain(loadingLayerRouteName);
    await jest.advanceTimersByTimeAsync(200);
    expect([names(), log]).toEqual(['/page dialog', []]);
    showLoading();
    expect(names()).toContain(loadingLayerRouteName);
  });
});

test('an unknown path opens the "not found" page with a back button', async () => {
  void NavigatorUtils.pushByName('/nowhere');
  await screen.findAllByText('页面不存在');
  fireEvent.click(screen.getByRole('button', { name: '返回' }));
  await waitFor(() => expect(names()).toBe('/page'));
});

test('a page that throws while rendering shows the error view until a retry succeeds', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  canDraw = false;
  void NavigatorUtils.pushByName('/fragile');
  const errorView = await screen.findByText('broken');
  canDraw = true;
  fireEvent.click(errorView);
  await screen.findByText('drawn');
});

describe('a pre-rendered page', () => {
  class Model extends ViewStateModel {}
  class Ahead extends BaseState {
    private readonly early = new Model();
    private readonly late = new Model();
    override initState() {
      log.push('page');
    }
    override render() {
      const start = () => log.push('model');
      return (
        <>
          <ProviderWidget drawsAhead model={this.early} builder={() => <Text>early</Text>} />
          <ProviderWidget model={this.late} onModelReady={start} builder={() => <Text>late</Text>} />
        </>
      );
    }
  }
  VeskRouter.define([{ path: '/root', handler: () => <Ahead /> }]);

  let early: HTMLElement;
  beforeEach(async () => {
    NavigatorUtils.drawAhead('/root');
    early = await screen.findByText('early');
  });

  test('starts no view or view model until it opens, and is not rendered again then', async () => {
    await settled();
    expect([names(), log, screen.queryByText('late')]).toEqual(['/page', [], null]);
    void NavigatorUtils.push('/root', { clearStack: true });
    await screen.findByText('late');
    expect([names(), log, stack.ahead]).toEqual(['/root', ['page', 'model'], null]);
    expect(screen.getByText('early')).toBe(early);
  });

  test('is rendered again when it opens, and starts only once, if the pre-rendered one was dropped', async () => {
    stack.setAhead(null);
    void NavigatorUtils.push('/root', { clearStack: true });
    await screen.findByText('late');
    expect([log, early.isConnected]).toEqual([['page', 'model'], false]);
  });
});
