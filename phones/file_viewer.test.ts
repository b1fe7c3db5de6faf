import { writeFileSync } from 'node:fs';

import { appUpdate } from '@/channels/app_update';
import { fileViewer } from '@/platform/storage/file_viewer';

import { followAppState } from './app_state';
import { home } from './disk';

test.each([
  ['a document', fileViewer.open],
  ['a new version', (path: string) => appUpdate().invoke('install', { path })],
])('%s that comes while its user looks at another app opens when she is back', async (_, open) => {
  const path = `${home}/file`;
  writeFileSync(path, 'content');
  const show = followAppState();
  show('background');
  const opened = open(path);
  await new Promise(resolve => setTimeout(resolve, 20));
  show('active');
  await opened;
});
