import { launcher } from '@/platform/app/launcher';
import { ChannelError, type ChannelHandler } from '@/platform/native/channel';
import { fileViewer } from '@/platform/storage/file_viewer';

/** Updates the app through the App Store or Android's package installer. */
export function appUpdate(): ChannelHandler {
  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    jump2AppStore: ({ url }) => launcher.open(String(url)),
    /** Opens the downloaded package in Android's installer, which refuses one that lacks the app's signature. */
    async install({ path }) {
      const result = await fileViewer.open(String(path));
      if (result !== 'opened') throw new ChannelError(result);
    },
  };
  return { invoke: (method, args) => methods[method]!(args) };
}
