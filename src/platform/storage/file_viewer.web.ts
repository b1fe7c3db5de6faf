import type { FileViewer } from './file_viewer_types';
import { files, openFile } from './files.web';
import { saveToDownloads } from './save_to_downloads.web';

/** Types that are safe to open in a tab. Others could run scripts there, with the rights of this page. */
const HARMLESS = /^(application\/pdf|text\/plain|image\/(gif|jpeg|png|webp)|(audio|video)\/.+)$/;

export const fileViewer: FileViewer = {
  async open(path) {
    if ((await files.size(path)) === null) return 'notFound';
    const file = await openFile(path);
    // Browsers block a new tab if the last touch is too long ago. The file is then saved as a download.
    const isShown = HARMLESS.test(file.type) && window.open(URL.createObjectURL(file));
    if (!isShown) saveToDownloads(file, file.name);
    return 'opened';
  },
};
