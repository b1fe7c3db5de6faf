/*
 * Walks both tips through one session: a refused permission, a lost and regained connection, and a
 * return to the app after the permission was granted.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Linking } from 'react-native';

import { appLife } from '@/platform/app/app_life';
import { connectivity } from '@/platform/device/connectivity';
import { PermissionUtil } from '@/vesk_base/utils/permission_util';

import { ConnectNotifier } from '../../view_model/connect_notifier';
import { NetworkTipsWidget, NotifyTipsWidget } from './tips_widgets';

jest.mock('../../widgets/im_icon', () => ({ ImIcon: () => null }));

test('hides the tip to permit notifications while the phone is offline, and once the user has permitted them', async () => {
  const check = jest.spyOn(PermissionUtil, 'check').mockResolvedValue(false);
  const life = jest.spyOn(appLife, 'listen');
  // The stub has to return a function, because the effect of `NetworkTipsWidget` hands the result
  // to React as its cleanup.
  const net = jest.spyOn(connectivity, 'listen').mockReturnValue(() => {});
  const openSettings = (Linking.openSettings = jest.fn(async () => {}));
  const { container } = render(
    <>
      <NetworkTipsWidget />
      <NotifyTipsWidget />
    </>,
  );
  fireEvent.click(await screen.findByText(/点击开启消息通知/));
  expect(openSettings).toHaveBeenCalledTimes(1);

  // The argument of the last call is the listener that the widget registered, so calling it plays
  // a change of the network.
  act(() => net.mock.lastCall![0]('none'));
  expect(container.textContent).toBe('当前网络不可用，请检查您的网络设置～');
  act(() => void (ConnectNotifier.instance.isConnected = true));
  expect(container.textContent).toContain('点击开启消息通知');

  // The changed answer has no effect until 'resumed' triggers another check. The awaited `act`
  // lets that promise settle first.
  check.mockResolvedValue(true);
  await act(async () => life.mock.lastCall![0]('resumed'));
  expect(container.textContent).toBe('');
});
