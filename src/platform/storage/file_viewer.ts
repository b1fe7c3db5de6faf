import { open } from 'react-native-file-viewer-turbo';

import type { FileViewer } from './file_viewer_types';
import { files } from './files';

export const fileViewer: FileViewer = {
  async open(path) {
    if ((await files.size(path)) === null) return 'notFound';
    try {
      await open(path);
      return 'opened';
    } catch (error) {
      if (/No app associated|not supported/.test(String(error))) return 'noApp';
      throw error;
    }
  },
};
