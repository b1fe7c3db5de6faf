import { loadAsync } from 'expo-font';

import { findAsset } from '@/platform/app/assets';
import { LogUtil } from '@/platform/log_util';

/** Loads the font for prices. Never rejects, and simultaneous calls share one load. */
export const loadFont = () =>
  loadAsync({ TRVFont: findAsset('assets/fonts/trv_font.ttf')! }).catch(error => LogUtil.e(error));
