import { open } from 'react-native-file-viewer-turbo';

import { untilForeground } from '../app/until_foreground';
import type { FileViewer } from './file_viewer_types';
import { files } from './files';

export const fileViewer: FileViewer = {
  async open(path) {
    if ((await files.size(path)) === null) return 'notFound';
    // The user may have left the app while the file was loading. In the background Android would show nothing, and on
    // iOS the call would never settle.
    await untilForeground();
    try {
      await open(path);
      return 'opened';
    } catch (error) {
      if (/No app associated|not supported/.test(String(error))) return 'noApp';
      throw error;
    }
  },
};
