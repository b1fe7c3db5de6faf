import { open } from 'react-native-file-viewer-turbo';

import { untilInFront } from '../app/until_in_front';
import type { FileViewer } from './file_viewer_types';
import { files } from './files';

export const fileViewer: FileViewer = {
  async open(path) {
    if ((await files.size(path)) === null) return 'notFound';
    // Many look at another app while a file comes. Android would then show nothing, and an iPhone would never answer.
    await untilInFront();
    try {
      await open(path);
      return 'opened';
    } catch (error) {
      if (/No app associated|not supported/.test(String(error))) return 'noApp';
      throw error;
    }
  },
};
