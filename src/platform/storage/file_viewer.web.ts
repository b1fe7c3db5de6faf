import type { FileViewer } from './file_viewer_types';
import { files, openFile } from './files.web';
import { saveToDownloads } from './save_to_downloads.web';

/** What a tab may show. Anything else could run scripts, and they would have the rights of this page. */
const HARMLESS = /^(application\/pdf|text\/plain|image\/(gif|jpeg|png|webp)|(audio|video)\/.+)$/;

export const fileViewer: FileViewer = {
  async open(path) {
    if ((await files.size(path)) === null) return 'notFound';
    const file = await openFile(path);
    // A browser opens no tab when the last touch is long ago.
    const isShown = HARMLESS.test(file.type) && window.open(URL.createObjectURL(file));
    if (!isShown) saveToDownloads(file, file.name);
    return 'opened';
  },
};
