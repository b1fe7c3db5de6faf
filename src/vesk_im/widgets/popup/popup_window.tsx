import { useCardAnimation } from '@react-navigation/stack';
import type { ReactNode } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';

import { Barrier, openPopup, type PopupFrameProps } from '@/vesk_base/widgets/dialogs/popups';

interface Options {
  /** The distance of the view and the dimmed area from the top of the screen. */
  top: number;
  /** Called after the view has closed, also without a result. */
  onDestroy?: () => void;
}

/** Opens a full-width view that drops down over the dimmed page. Resolves with the result that `close` gets. */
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
