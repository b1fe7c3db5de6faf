// Written by `npm run names` from the folders of files.
/* eslint-disable @typescript-eslint/no-require-imports */
import { registerAssets } from '@/platform/app/assets';

/**
 * Importing this module registers nothing; that happens when this function is called. Each entry
 * maps a path within `vesk_base` to a function, so registering does not yet run the `require`
 * calls, and an asset's module is evaluated only once its function is called. The bundler resolves
 * `require` at build time, so its argument has to be a literal and cannot be built from the key.
 * For the same reason a file that is listed here but absent breaks the build, even if nobody asks
 * for it. Key and argument differ only by the leading `../`, since `require` resolves from this
 * folder: `lib/assets/ic_back.webp` belongs to `../lib/assets/ic_back.webp`.
 */
export const registerBaseAssets = () =>
  registerAssets('vesk_base', {
    'assets/refresh/refresh_header_primary.svga': () =>
      require('../assets/refresh/refresh_header_primary.svga'),
    'assets/refresh/refresh_header_white.svga': () => require('../assets/refresh/refresh_header_white.svga'),
    'assets/video/video_loading.svga': () => require('../assets/video/video_loading.svga'),
    'lib/assets/ic_app_bar_bg.png': () => require('../lib/assets/ic_app_bar_bg.png'),
    'lib/assets/ic_arrow_down.png': () => require('../lib/assets/ic_arrow_down.png'),
    'lib/assets/ic_arrow_right.png': () => require('../lib/assets/ic_arrow_right.png'),
    'lib/assets/ic_back.webp': () => require('../lib/assets/ic_back.webp'),
    'lib/assets/ic_close_black.png': () => require('../lib/assets/ic_close_black.png'),
    'lib/assets/im/ic_file_messages_cad.png': () => require('../lib/assets/im/ic_file_messages_cad.png'),
    'lib/assets/im/ic_file_messages_excel.png': () => require('../lib/assets/im/ic_file_messages_excel.png'),
    'lib/assets/im/ic_file_messages_pdf.png': () => require('../lib/assets/im/ic_file_messages_pdf.png'),
    'lib/assets/im/ic_file_messages_ppt.png': () => require('../lib/assets/im/ic_file_messages_ppt.png'),
    'lib/assets/im/ic_file_messages_txt.png': () => require('../lib/assets/im/ic_file_messages_txt.png'),
    'lib/assets/im/ic_file_messages_unknown.png': () =>
      require('../lib/assets/im/ic_file_messages_unknown.png'),
    'lib/assets/im/ic_file_messages_word.png': () => require('../lib/assets/im/ic_file_messages_word.png'),
    'lib/assets/im/ic_file_messages_zip.png': () => require('../lib/assets/im/ic_file_messages_zip.png'),
    'lib/assets/refresh/ic_refresh_white.png': () => require('../lib/assets/refresh/ic_refresh_white.png'),
    'lib/assets/state/empty_error.png': () => require('../lib/assets/state/empty_error.png'),
    'lib/assets/state/empty_network_error.png': () => require('../lib/assets/state/empty_network_error.png'),
    'lib/assets/state/empty_no_data.png': () => require('../lib/assets/state/empty_no_data.png'),
    'lib/assets/state/img_loading_error.webp': () => require('../lib/assets/state/img_loading_error.webp'),
    'lib/assets/toast/ic_toast_failed.png': () => require('../lib/assets/toast/ic_toast_failed.png'),
    'lib/assets/toast/ic_toast_success.png': () => require('../lib/assets/toast/ic_toast_success.png'),
  });
