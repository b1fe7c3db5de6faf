import { md5 } from 'js-md5';

import packaged from '@/vesk_im/assets/data/user_message_template.json';

const version = packaged.version + 1;
const text = JSON.stringify({ ...packaged, version });

/** Always one version newer than the templates in the app, so that the app downloads them. */
export const messageTemplate = { version, text, digest: md5.base64(text) };
