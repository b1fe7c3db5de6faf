import { useCardAnimation } from '@react-navigation/stack';
import type { ReactNode } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';

import { Barrier, openPopup, type PopupFrameProps } from '@/vesk_base/widgets/dialogs/popups';

interface Options {
  /** The dimmed area and the view begin here, measured from the top of the screen. */
  top: number;
  /** Runs however it has been closed. */
  onDestroy?: () => void;
}

/** Lets a view as wide as the screen drop down over the dimmed page. Completes with what it was closed with. */
export async function showPopupWindow<T = unknown>(
  build: (close: (result?: T) => void) => ReactNode,
  { top, onDestroy }: Options,
) {
  const Frame = (props: PopupFrameProps) => <DropFrame {...props} top={top} />;
  const transition = { transition: 'own', transitionDuration: 400 } as const;
  const result = await openPopup('popupWindow', build, { barrierColor: '#00000033' }, transition, Frame);
  onDestroy?.();
  return result;
}

function DropFrame({ top, barrierColor, onBarrierPress, children }: PopupFrameProps & { top: number }) {
  const { progress } = useCardAnimation().current;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: ['-100%', '0%'] });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity: progress }]}>
      <Barrier color="transparent" onPress={onBarrierPress} />
      <View style={[styles.area, { marginTop: top }]}>
        <View style={[StyleSheet.absoluteFill, styles.shade, { backgroundColor: barrierColor }]} />
        <Animated.View role="dialog" aria-modal style={[styles.body, { transform: [{ translateY }] }]}>
          <ScrollView>{children}</ScrollView>
        </Animated.View>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden', pointerEvents: 'box-none' },
  shade: { pointerEvents: 'none' },
  body: { flexShrink: 1 },
});
