import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { keyboard } from '@/platform/input/keyboard';
import { touches } from '@/platform/input/touches';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import { afterPaint } from '@/platform/view/frame';
import { BelowOverlay, OverlayHost } from '@/platform/view/overlay_host';
import { SafeAreaWatch } from '@/platform/view/safe_area';
import { StatusBar } from '@/platform/view/status_bar';
import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { DoubleTapGuard } from '@/vesk_base/router/double_tap_guard';

import { SplashLogo } from '../pages/splash/splash_logo';
import { GlobalCodeExceptionPage } from '../widgets/global_code_exception_page';

/** The pages, with toasts and floating windows above them. */
export function MyApp() {
  // Draw the logo alone first: it appears much sooner than together with the pages.
  const [showsPages, setShowsPages] = useState(false);
  useEffect(() => afterPaint(() => setShowsPages(true)), []);
  // All sizes depend on the window's width, so nothing can be drawn before that is known.
  if (useWindowDimensions().width === 0) return null;
  return (
    <View
      style={styles.app}
      onTouchStart={() => touches.emit()}
      // A tap that no other view handles closes the keyboard.
      onStartShouldSetResponder={() => keyboard.height > 0}
      onResponderRelease={() => keyboard.dismiss()}
    >
      <StatusBar barStyle="dark-content" />
      <SafeAreaWatch>
        <DoubleTapGuard>
          <BelowOverlay>
            {showsPages ? (
              <ErrorBoundary startsAnew>
                <AppNavigator buildErrorView={retry => <GlobalCodeExceptionPage onRetry={retry} />} />
              </ErrorBoundary>
            ) : (
              <SplashLogo />
            )}
          </BelowOverlay>
          <ErrorBoundary startsAnew>
            <OverlayHost />
          </ErrorBoundary>
        </DoubleTapGuard>
      </SafeAreaWatch>
    </View>
  );
}

const styles = StyleSheet.create({ app: { flex: 1, overflow: 'hidden' } });
