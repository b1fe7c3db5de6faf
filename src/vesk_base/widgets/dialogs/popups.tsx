import { useCardAnimation } from '@react-navigation/stack';
import { type ComponentType, type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Platform, Pressable, StyleSheet, View } from 'react-native';

import { listenToEscape } from '@/platform/input/escape_key';
import { screen } from '@/platform/screen';

import type { AppRoute } from '../../router/app_route';
import { NavigatorUtils } from '../../router/navigator_utils';
import { useKeyboardHeight } from '../input/use_keyboard_height';

type Close<T> = (result?: T) => void;

interface PopupOptions {
  barrierColor?: string;
  /** Whether a tap outside of the pop-up closes it. The back button always does, unless a `BackGuard` prevents that. */
  barrierDismissible?: boolean;
  /** True if the pop-up concerns the whole app. It then stays open when the page below it closes. */
  outlastsPages?: boolean;
}

/** Shows a view in the middle of the dimmed page. Resolves with the result of `close`. */
export function showDialog<T = unknown>(build: (close: Close<T>) => ReactNode, options?: PopupOptions) {
  return openPopup('dialog', build, options, { transition: 'fadeIn', transitionDuration: 150 }, CenterFrame);
}

/** Shows a view that slides up from the bottom edge of the dimmed page. */
export function showSheet<T = unknown>(build: (close: Close<T>) => ReactNode, options?: PopupOptions) {
  return openPopup('sheet', build, options, { transition: 'own', transitionDuration: 250 }, BottomFrame);
}

/** Opens a pop-up. `Frame` contains the barrier, positions the content and animates both. */
export function openPopup<T>(
  name: string,
  build: (close: Close<T>) => ReactNode,
  { barrierColor = '#0000008A', barrierDismissible = true, outlastsPages }: PopupOptions = {},
  transition: Pick<AppRoute, 'transition' | 'transitionDuration'>,
  Frame: ComponentType<PopupFrameProps>,
): Promise<T | null> {
  const route = NavigatorUtils.pushRoute(
    name,
    it => (
      <Frame
        barrierColor={barrierColor}
        onBarrierPress={barrierDismissible ? () => void NavigatorUtils.maybePop(it) : undefined}
      >
        {build(result => NavigatorUtils.removeRoute(it, result))}
      </Frame>
    ),
    { kind: 'popup', seeThrough: true, outlastsPages, ...transition },
  );
  return route.closed as Promise<T | null>;
}

export interface PopupFrameProps {
  barrierColor: string;
  /** Undefined if a tap outside of the pop-up does nothing. */
  onBarrierPress?: () => void;
  children: ReactNode;
}

/** The area behind a pop-up. A tap on it and the escape key close the pop-up. */
export function Barrier({ color, onPress }: { color: string; onPress?: () => void }) {
  const latest = useRef(onPress);
  useEffect(() => {
    latest.current = onPress;
  });
  useEffect(() => listenToEscape(() => latest.current?.()), []);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="关闭"
      aria-hidden={!onPress}
      disabled={!onPress}
      style={[StyleSheet.absoluteFill, styles.barrier, { backgroundColor: color }]}
      onPress={onPress}
      // VoiceOver would otherwise tap the middle of the barrier, which the pop-up covers.
      onAccessibilityTap={onPress}
    />
  );
}

/** Centres the view in the space above the keyboard. */
function CenterFrame({ barrierColor, onBarrierPress, children }: PopupFrameProps) {
  const covered = useKeyboardHeight();
  const [translateY] = useState(() => new Animated.Value(middleAbove(covered)));
  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(translateY, { toValue: middleAbove(covered), duration: 300, useNativeDriver }).start();
  }, [translateY, covered]);
  return (
    <View style={styles.center}>
      <Barrier color={barrierColor} onPress={onBarrierPress} />
      <Animated.View
        role="dialog"
        aria-modal
        style={[styles.dialog, { maxHeight: screen.height - covered, transform: [{ translateY }] }]}
      >
        {children}
      </Animated.View>
    </View>
  );
}

/** The offset from the screen's centre to the centre above the keyboard. Rounded, because half points blur texts. */
const middleAbove = (keyboardHeight: number) => -Math.round(keyboardHeight / 2);

function BottomFrame({ barrierColor, onBarrierPress, children }: PopupFrameProps) {
  const { progress } = useCardAnimation().current;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [screen.height, 0] });
  return (
    <View style={styles.bottom}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: progress }]}>
        <Barrier color={barrierColor} onPress={onBarrierPress} />
      </Animated.View>
      <Animated.View role="dialog" aria-modal style={{ transform: [{ translateY }] }}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  barrier: { cursor: 'auto' },
  dialog: { flexShrink: 1, pointerEvents: 'box-none' },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  bottom: { flex: 1, justifyContent: 'flex-end' },
});
