/*
 * Checks whether a button closes its pop-up or page, and whether that happens before its callback
 * runs. The tests push routes into the real navigator and press buttons by their accessible names.
 * The callbacks log how many routes are open at that moment, so one entry such as `cancel 0` shows
 * both the call and the order.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Text } from 'react-native';

import { AppNavigator } from '../../router/app_navigator';
import { NavigatorUtils } from '../../router/navigator_utils';
import { VeskApplication } from '../../vesk_application';
import { VeskAppBar } from '../vesk_app_bar';
import { BaseDialog } from './base_dialog';
import { BottomSheetDialog } from './bottom_sheet_dialog';
import { DrawerContainer } from './drawer_container';
import { showDialog, showSheet } from './popups';

/**
 * Leaves out the page at the bottom: 0 means that only `first` is open, 1 that something lies
 * above it.
 */
const open = () => VeskApplication.routeObserver.routes.length - 1;
const log: string[] = [];
/**
 * Counts when the callback runs, not when the view is built.
 */
const say = (what: string) => () => void log.push(`${what} ${open()}`);

beforeEach(() => {
  log.length = 0;
  jest.spyOn(console, 'log').mockImplementation();
  // Closes what an earlier test left open, because the observer is shared by the tests. `first` is
  // only pushed if no route is there yet. The cast is needed just for the types.
  NavigatorUtils.popUntil('first' as '/');
  if (!VeskApplication.routeObserver.top) NavigatorUtils.pushRoute('first', () => <Text>page</Text>, {});
  render(<AppNavigator />);
});
afterEach(() => jest.restoreAllMocks());

/**
 * Waits for the button to appear, and fails if several have that name.
 */
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }));

// The columns are the test's name, the function that opens the view, the view, the button to
// press, the expected log and the number of routes left above `first`.
test.each<[string, (build: () => ReactElement) => void, ReactElement, string, string[], number]>([
  [
    'the confirm button leaves the dialog open',
    showDialog,
    <BaseDialog key="" title="确认？" onPressed={say('sure')} />,
    '确定',
    ['sure 1'],
    1,
  ],
  [
    'the cancel button closes the dialog first',
    showDialog,
    <BaseDialog key="" title="确认？" onPressed={say('sure')} onCancel={say('cancel')} />,
    '取消',
    ['cancel 0'],
    0,
  ],
  [
    'a row leaves the sheet open',
    showSheet,
    <BottomSheetDialog key="" items={['语音', '视频']} onTap={index => say(`row ${index}`)()} />,
    '视频',
    ['row 1 1'],
    1,
  ],
  [
    'the last row closes the sheet first',
    showSheet,
    <BottomSheetDialog key="" onTap={index => say(`row ${index}`)()} />,
    '取消',
    ['row -1 0'],
    0,
  ],
  [
    'a tap beside the panel closes the drawer',
    build => NavigatorUtils.pushRoute('drawer', build, { seeThrough: true }),
    <DrawerContainer key="">
      <Text>panel</Text>
    </DrawerContainer>,
    '关闭',
    [],
    0,
  ],
])('%s', async (_, show, view, button, said, left) => {
  show(() => view);
  await press(button);
  await waitFor(() => expect(open()).toBe(left));
  expect(log).toEqual(said);
});

test('a dialog that must be answered has only its confirm button', async () => {
  void showDialog(() => <BaseDialog title="更新" onlySureType onPressed={say('sure')} />, {
    barrierDismissible: false,
  });
  await screen.findByText('更新');
  // The barrier is a button too, but is hidden from accessibility when it cannot be tapped, so the
  // query skips it.
  expect(screen.getAllByRole('button').map(it => it.textContent)).toEqual(['确定']);
});

test('the back button of the app bar closes its page, or calls `onBack` instead', async () => {
  NavigatorUtils.pushRoute('a', () => <VeskAppBar title="a" />, {});
  await press('返回');
  await waitFor(() => expect(open()).toBe(0));

  NavigatorUtils.pushRoute('b', () => <VeskAppBar title="b" onBack={say('back')} />, {});
  await screen.findByText('b');
  // More than one page may have a 返回 button in the tree, which `press` would reject. The last one
  // belongs to the page pushed last.
  fireEvent.click(screen.getAllByRole('button', { name: '返回' }).at(-1)!);
  expect(log).toEqual(['back 1']);
});
