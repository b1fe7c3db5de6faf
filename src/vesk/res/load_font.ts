import { loadAsync } from 'expo-font';

import { findAsset } from '@/platform/app/assets';
import { LogUtil } from '@/platform/log_util';

/** The digits of prices. It never fails, and while it runs another call joins it. */
export const loadFont = () =>
  loadAsync({ TRVFont: findAsset('assets/fonts/trv_font.ttf')! }).catch(error => LogUtil.e(error));
