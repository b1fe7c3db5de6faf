import { getContentUriAsync } from 'expo-file-system/legacy';
import { startActivityAsync } from 'expo-intent-launcher';

import type { FarEnd } from '@/platform/channel';
import { files } from '@/platform/files';
import { launcher } from '@/platform/launcher';

const GRANT_READ = 1;

/** Brings a new version of the app to the user, by the system's own means. */
export function appUpdate(): FarEnd {
  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    jump2AppStore: ({ url }) => launcher.open(String(url)),
    /** Android alone installs packages. */
    install: async ({ path }) =>
      startActivityAsync('android.intent.action.VIEW', {
        data: await getContentUriAsync(await files.addressOf(String(path))),
        type: 'application/vnd.android.package-archive',
        flags: GRANT_READ,
      }),
  };
  return { invoke: (method, args) => methods[method]!(args) };
}
