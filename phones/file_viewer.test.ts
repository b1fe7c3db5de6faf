import { writeFileSync } from 'node:fs';

import { appUpdate } from '@/channels/app_update';
import { fileViewer } from '@/platform/storage/file_viewer';

import { followAppState } from './app_state';
import { home } from './disk';

test.each([
  ['a document', fileViewer.open],
  ['a new version', (path: string) => appUpdate().invoke('install', { path })],
])('opens %s that arrives in the background when the app returns to the foreground', async (_, open) => {
  const path = `${home}/file`;
  writeFileSync(path, 'content');
  const show = followAppState();
  show('background');
  const opened = open(path);
  await new Promise(resolve => setTimeout(resolve, 20));
  show('active');
  await opened;
});
