import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';

test('queues permission requests, since Android never settles one that is made while a dialog is open', async () => {
  const { camera, location, notification } = PermissionGroup;
  const answers = [notification, location, camera].map(it => permissions.request(it));
  expect(await Promise.all(answers)).toEqual([true, true, true]);
});
