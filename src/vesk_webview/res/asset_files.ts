// Written by `npm run names` from the folders of files.
import { registerAssets } from '@/platform/app/assets';

/**
 * Each `require` sits in a function, so a picture is resolved only when that function is called,
 * while the literal path lets the bundler find it. The keys must equal the values in this module's
 * `R`.
 */
export const registerWebviewAssets = () =>
  registerAssets('vesk_webview', {
    'lib/assets/ic_cancel_white.webp': () => require('../lib/assets/ic_cancel_white.webp'),
    'lib/assets/ic_panorama_address.webp': () => require('../lib/assets/ic_panorama_address.webp'),
    'lib/assets/ic_panorama_right.webp': () => require('../lib/assets/ic_panorama_right.webp'),
    'lib/assets/ic_panorama_right_back.webp': () => require('../lib/assets/ic_panorama_right_back.webp'),
    'lib/assets/ic_panorama_white_share.webp': () => require('../lib/assets/ic_panorama_white_share.webp'),
  });
