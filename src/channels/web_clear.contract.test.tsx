/*
 * Runs the same test on phones and in a browser, where the expected calls differ.
 */
import { Platform } from 'react-native';
import { create } from 'react-test-renderer';

import { overlay, OverlayHost } from '@/platform/view/overlay_host';

import { webClear } from './web_clear';

const mockClearCache = jest.fn();

jest.mock('react-native-webview', () => {
  const { useEffect, useImperativeHandle } = jest.requireActual<typeof import('react')>('react');
  return {
    WebView({ ref, onLoadEnd }: { ref: React.Ref<unknown>; onLoadEnd: () => void }) {
      useImperativeHandle(ref, () => ({ clearCache: mockClearCache }));
      // Loading ends on mounting, after the handle above is set. Without this call `invoke` would
      // never resolve on phones.
      useEffect(onLoadEnd, [onLoadEnd]);
      return null;
    },
  };
});

test('clears web data on phones and removes the helper view; does nothing in a browser', async () => {
  create(<OverlayHost />);
  await webClear().invoke('clear', {});
  expect(mockClearCache.mock.calls).toEqual(Platform.OS === 'web' ? [] : [[true]]);
  // Empty only if the handler has removed its view.
  expect(overlay.entries).toEqual([]);
});
