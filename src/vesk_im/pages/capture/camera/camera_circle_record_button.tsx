import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { holdable } from '@/platform/input/holdable';
import { AppColors } from '@/vesk_base/res/app_colors';
import { imContext } from '@/vesk_im/im_context';

import { RecordTypeState } from './camera_view_model';

/** Milliseconds after which a press is a long one, and for which a film may run then. */
const PRESS_TIME = 500;
const RING_TIME = 15_000;
const FRAME_TIME = 30;
const STROKE = 5;

const share = (time: number, whole: number) => Math.min(Math.max(time / whole, 0), 1);

interface Props {
  radius: number;
  onSignal: (signal: RecordTypeState) => void;
}

/** The shutter: a tap takes a photo, holding it films until its ring is full. */
export function CameraCircleRecordButton({ radius, onSignal }: Props) {
  const [heldFor, setHeldFor] = useState(0);
  const press = useRef<{ isFilming: boolean; stop(): void } | null>(null);
  useEffect(() => () => press.current?.stop(), []);

  const begin = () => {
    const start = Date.now();
    const frames = setInterval(() => setHeldFor(Date.now() - start), FRAME_TIME);
    const timers = [
      setTimeout(() => {
        press.current!.isFilming = true;
        onSignal(RecordTypeState.START_VIDEO);
      }, PRESS_TIME),
      setTimeout(() => end(true), PRESS_TIME + RING_TIME),
    ];
    press.current = {
      isFilming: false,
      stop() {
        clearInterval(frames);
        timers.forEach(clearTimeout);
      },
    };
    onSignal(RecordTypeState.START_PHOTO);
  };

  /** A touch that the system has taken away is no tap, but it ends a film. */
  const end = (isWanted: boolean) => {
    if (!press.current) return;
    const { isFilming, stop } = press.current;
    stop();
    press.current = null;
    setHeldFor(0);
    if (isWanted || isFilming) onSignal(RecordTypeState.END);
  };

  return (
    <View
      role="button"
      aria-label="快门"
      style={[holdable.style, { width: 2 * radius, height: 2 * radius }]}
      {...holdable.props}
      onResponderGrant={begin}
      onResponderRelease={() => end(true)}
      onResponderTerminate={() => end(false)}
    >
      <Discs radius={radius} pressed={share(heldFor, PRESS_TIME)} filled={share(heldFor - PRESS_TIME, RING_TIME)} />
    </View>
  );
}

/** They grow beyond the button to one and a half times its size. */
function Discs({ radius, pressed, filled }: { radius: number; pressed: number; filled: number }) {
  const middle = 1.5 * radius;
  const centre = { cx: middle, cy: middle };
  const outer = radius * (1 + pressed / 2);
  const ring = outer - STROKE;
  const offset = Math.asin(STROKE / 2 / ring);
  const sweep = 2 * Math.PI * filled - offset;
  return (
    <View style={{ margin: -radius / 2, pointerEvents: 'none' }}>
      <Svg width={2 * middle} height={2 * middle}>
        <Circle {...centre} r={outer} fill={AppColors.white70} />
        <Circle {...centre} r={(radius - STROKE) / (1 + pressed)} fill={AppColors.white} />
        {sweep > 0 && (
          <Circle
            {...centre}
            r={ring}
            fill="none"
            stroke={imContext.primaryColor}
            strokeWidth={STROKE}
            strokeDasharray={[sweep * ring, 2 * Math.PI * ring]}
            transform={`rotate(${(offset * 180) / Math.PI - 90} ${middle} ${middle})`}
          />
        )}
      </Svg>
    </View>
  );
}
