import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { TwoStateIcon } from '../../../widgets/icon';
import { HeldMove } from './held_move';
import { useHold } from './use_hold';

const ARROW_SIZE = 58;
/** Milliseconds for which the arrow looks pressed after its release. */
const AFTERGLOW = 100;
/** A finger that has moved farther than this no longer presses the arrow. */
const SLOP = 18;

interface Props {
  label: string;
  pressedImage: string;
  normalImage: string;
  disabledImage: string;
  onMoveStart: () => Promise<unknown>;
  onMoveStop: () => Promise<unknown>;
  isEnabled: boolean;
  trackParams: Record<string, string>;
  style: StyleProp<ViewStyle>;
}

/** An arrow that moves the camera for as long as it is held. */
export function DecorationLiveTapWidget({ label, isEnabled, trackParams, style, ...props }: Props) {
  const [move] = useState(() => new HeldMove(props.onMoveStart, props.onMoveStop));
  const [isPressed, setPressed] = useState(false);
  const afterglow = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(afterglow.current), []);

  const cancel = () => {
    setPressed(false);
    move.release();
  };
  const hold = useHold({
    onDown() {
      void VeskEventTracker.trackCustomEvent('cameraCotentClick', trackParams);
      clearTimeout(afterglow.current);
      setPressed(true);
      void move.press();
    },
    onMove: (_y, distance) => distance > SLOP && cancel(),
    onUp() {
      move.release();
      afterglow.current = setTimeout(() => setPressed(false), AFTERGLOW);
    },
    onCancel: cancel,
  });

  const restingImage = isEnabled ? props.normalImage : props.disabledImage;
  return (
    <View
      accessible
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-disabled={!isEnabled}
      style={style}
      {...(isEnabled && hold)}
    >
      <View style={styles.picture}>
        <TwoStateIcon off={restingImage} on={props.pressedImage} isOn={isPressed} size={ARROW_SIZE} />
      </View>
    </View>
  );
}

// The picture ignores touches: browsers cancel a touch when the picture under the finger is replaced.
const styles = StyleSheet.create({ picture: { pointerEvents: 'none' } });
