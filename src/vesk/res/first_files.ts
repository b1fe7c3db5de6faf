// Written by `npm run names` from the folders of files.
import { registerAssets } from '@/platform/app/assets';

export const registerFirstAssets = () =>
  registerAssets('', {
    'assets/images/splash/splash_logo.png': () => require('../../../assets/images/splash/splash_logo.png'),
  });
