import { Platform } from 'react-native';

import { type ChannelHandler, registerChannelHandler } from '@/platform/native/channel';

import { appUpdate } from './app_update';
import { audioFocus } from './audio_focus';
import type * as FakeSdks from './fake_sdks';
import { listener } from './listener';
import { locationService } from './location_service';
import { nativeErrors } from './native_errors';
import { uniqueCode } from './unique_code';
import { webClear } from './web_clear';

/** The index of `PhonePlatform.normal`, for all phones: the push SDKs of the phone makers are not built in. */
const OTHER_MAKER = 0;

/** Handlers for all builds: functions of the phone itself, and replacements for SDKs that only receive data. */
const ownHandlers = (): Record<string, ChannelHandler> => ({
  unique_code: uniqueCode(),
  'com.terravo.uploader': nativeErrors(),
  growing_io: listener(),
  crash_reporter: listener(),
  audio_manager: audioFocus(),
  app_update: appUpdate(),
  location_service_check: locationService(),
  vesk_webview_clear: webClear(),
  vesk_push: { invoke: () => OTHER_MAKER },
});

/**
 * Registers the handlers of all channels. Only builds with a sandbox get fake SDKs. Real users get the other
 * builds, in which a missing SDK has to fail: it must not fake a payment.
 */
export function registerChannelHandlers(addresses: FakeSdks.SdkAddresses) {
  const handlers = ownHandlers();
  if (Platform.OS === 'web' || process.env.EXPO_PUBLIC_SANDBOX) {
    // Not a static import: in a release, Metro removes this branch and leaves the fakes out of the bundle.
    // eslint-disable-next-line @typescript-eslint/no-require-imports
    const { fakeSdks } = require('./fake_sdks') as typeof FakeSdks;
    Object.assign(handlers, fakeSdks(addresses));
  }
  for (const [channel, handler] of Object.entries(handlers)) registerChannelHandler(channel, handler);
}
