import { checkMultiple, requestMultiple, requestNotifications, RESULTS } from 'react-native-permissions';

import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { PushUtil } from '@/vesk/app/push_util';

test("requests the notification permission only after the first page's transition", async () => {
  jest.useFakeTimers();
  PushUtil.checkPushPermission();
  await jest.advanceTimersByTimeAsync(900);
  expect(requestNotifications).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(100);
  expect(requestNotifications).toHaveBeenCalledTimes(1);
});

test('does not request the exact location from a user who has allowed the approximate one', async () => {
  jest
    .mocked(checkMultiple)
    .mockResolvedValueOnce({ fine: RESULTS.DENIED, coarse: RESULTS.GRANTED } as never);
  expect(await permissions.request(PermissionGroup.location)).toBe(true);
  expect(requestMultiple).not.toHaveBeenCalled();
});
