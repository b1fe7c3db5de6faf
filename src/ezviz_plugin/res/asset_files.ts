// Written by `npm run names` from the folders of files.
import { registerAssets } from '@/platform/app/assets';

export const registerEzvizAssets = () =>
  registerAssets('ezviz_plugin', {
    'images/video_refresh_icon.png': () => require('../images/video_refresh_icon.png'),
  });
