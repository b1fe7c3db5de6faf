/*
 * Calls `install` with a stubbed file viewer and a faked page visibility, so no real installer is
 * needed.
 */
import { fileViewer } from '@/platform/storage/file_viewer';

import { appUpdate } from './app_update';

it('opens the installer when the user is back in the app', async () => {
  // With any result other than 'opened', `install` would throw a `ChannelError`.
  const open = jest.spyOn(fileViewer, 'open').mockResolvedValue('opened');
  const visibility = jest.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  const installed = appUpdate().invoke('install', { path: '/new.apk' });
  // Lets pending promise callbacks run first, so the next check also sees calls they make.
  await new Promise(resolve => setTimeout(resolve));
  expect(open).not.toHaveBeenCalled();

  visibility.mockReturnValue('visible');
  document.dispatchEvent(new Event('visibilitychange'));
  await installed;
  expect(open).toHaveBeenCalledWith('/new.apk');
});
