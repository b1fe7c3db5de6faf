import { requestNotifications } from 'react-native-permissions';

import { PushUtil } from '@/vesk/app/push_util';

test('the first page has come in before the system asks about notifications', async () => {
  jest.useFakeTimers();
  PushUtil.checkPushPermission();
  await jest.advanceTimersByTimeAsync(900);
  expect(requestNotifications).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(100);
  expect(requestNotifications).toHaveBeenCalledTimes(1);
});
