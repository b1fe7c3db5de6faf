import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';

test('who is asked about her place while another question is open answers both', async () => {
  const { camera, location, notification } = PermissionGroup;
  const answers = [notification, location, camera].map(it => permissions.request(it));
  expect(await Promise.all(answers)).toEqual([true, true, true]);
});
