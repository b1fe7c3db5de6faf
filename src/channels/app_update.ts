import { launcher } from '@/platform/app/launcher';
import { ChannelError, type FarEnd } from '@/platform/native/channel';
import { fileViewer } from '@/platform/storage/file_viewer';

/** Brings a new version of the app to the user, by the system's own means. */
export function appUpdate(): FarEnd {
  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    jump2AppStore: ({ url }) => launcher.open(String(url)),
    /** Android's installer opens packages; it refuses one that another key than the app's has signed. */
    async install({ path }) {
      const result = await fileViewer.open(String(path));
      if (result !== 'opened') throw new ChannelError(result);
    },
  };
  return { invoke: (method, args) => methods[method]!(args) };
}
