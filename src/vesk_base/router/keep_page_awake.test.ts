import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { keepPageAwake } from './keep_page_awake';
import { NavigatorUtils } from './navigator_utils';

jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: jest.fn(async () => {}),
  deactivateKeepAwake: jest.fn(async () => {}),
}));

test('keeps the screen on only while no other page covers the page', async () => {
  const changes: string[] = [];
  jest.mocked(activateKeepAwakeAsync).mockImplementation(async () => void changes.push('on'));
  jest.mocked(deactivateKeepAwake).mockImplementation(async () => void changes.push('off'));
  const after = async (change: () => void) => {
    change();
    await new Promise(resolve => setTimeout(resolve));
    return changes.splice(0).join(' ');
  };
  const site = NavigatorUtils.pushRoute('site', () => null, {});
  let stop = () => {};
  expect(await after(() => (stop = keepPageAwake(site)))).toBe('on');
  expect(await after(() => NavigatorUtils.pushRoute('menu', () => null, { kind: 'popup' }))).toBe('');
  const chat = NavigatorUtils.pushRoute('chat', () => null, {});
  expect(await after(() => {})).toBe('off');
  expect(await after(() => NavigatorUtils.removeRoute(chat))).toBe('on');
  expect(await after(stop)).toBe('off');
});
