import { createRef } from 'react';
import { View } from 'react-native';
import { WebView } from 'react-native-webview';

import type { ChannelHandler } from '@/platform/native/channel';
import { overlay } from '@/platform/view/overlay_host';

/** Deletes what web pages have stored. Only a web view can do that, so an invisible one is mounted for a moment. */
export const webClear = (): ChannelHandler => ({
  invoke: () =>
    new Promise<void>(resolve => {
      const view = createRef<WebView<object>>();
      const clear = () => {
        view.current?.clearCache(true);
        // On Android this also deletes what pages have stored, thanks to our patch (patches/README.md).
        view.current?.clearFormData?.();
        remove();
        resolve();
      };
      const remove = overlay.insert(() => (
        <View style={{ width: 1, height: 1, opacity: 0 }}>
          <WebView<object> ref={view} source={{ html: '' }} onLoadEnd={clear} />
        </View>
      ));
    }),
});
