import { useEffect } from 'react';
import { Text } from 'react-native';
import { create, type ReactTestRenderer } from 'react-test-renderer';

import { survivedErrors } from '@/platform/app/survived_errors';
import { overlay } from '@/platform/view/overlay_host';
import { MyApp } from '@/vesk/app/my_app';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseState } from '@/vesk_base/widgets/base_state';

import { until } from './until';

/** Fails like a video player that is paused after its release. */
const fail = () => {
  throw new Error('It has ended already');
};

let timesBegun = 0;
class PageBelow extends BaseState {
  override initState() {
    timesBegun++;
  }
  override render() {
    return <Text>below</Text>;
  }
}

const stop = jest.fn();
class FailingPage extends BaseState {
  override initState() {
    for (const it of [fail, stop]) this.addStop(it);
  }
  override dispose() {
    super.dispose();
    fail();
  }
  override render() {
    return <Text>failing</Text>;
  }
}

function FailingView() {
  useEffect(() => fail, []);
  return <Text>failing</Text>;
}

let app: ReactTestRenderer;
const shown = () => (app.toJSON() ? app.root.findAllByType(Text).map(it => it.props.children) : []);
const shows = (text: string) => until(() => shown().join() === text, `"${text}" alone`);

const survived = jest.fn();
beforeAll(async () => {
  for (const it of ['log', 'error'] as const) jest.spyOn(console, it).mockImplementation(() => {});
  survivedErrors.listen(survived);
  NavigatorUtils.pushRoute('below', () => <PageBelow />, {});
  app = create(<MyApp />);
  await shows('below');
});
beforeEach(() => survived.mockClear());
afterAll(async () => {
  app.update(<></>);
  await until(() => !app.toJSON(), 'the end');
});

async function openAndClose(page: React.ReactNode) {
  const route = NavigatorUtils.pushRoute('failing', () => page, {});
  await until(() => shown().includes('failing'), 'the page');
  NavigatorUtils.removeRoute(route);
  await until(() => survived.mock.lastCall, 'the report');
  await shows('below');
}

test('runs the other clean-ups of a page whose `dispose` throws, and keeps the page below', async () => {
  await openAndClose(<FailingPage />);
  expect([stop.mock.calls.length, survived.mock.calls.length, timesBegun]).toEqual([1, 2, 1]);
});

// Without an error boundary React would unmount the whole app, which crashes it on phones.
test('keeps the app running when a component of a page or an overlay throws on unmount', async () => {
  await openAndClose(<FailingView />);
  await openAndClose(<FailingView />);

  const takeAway = overlay.insert(() => <FailingView />);
  await until(() => shown().includes('failing'), 'the notice');
  survived.mockClear();
  takeAway();
  await until(() => survived.mock.lastCall, 'the report');
  overlay.insert(() => <Text>another notice</Text>);
  await shows('below,another notice');
});
