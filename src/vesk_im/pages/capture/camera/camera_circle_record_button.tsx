/*
 * Turns touches on a round button into calls to the shutter and draws the shutter's progress. Data
 * runs in a loop: the button reports press, distance, release and cancel, the shutter keeps the
 * time, and the drawing follows its `pressed` and `filled`. No recording state is kept here, only
 * the point of the touch.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { holdable } from '@/platform/input/holdable';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../../im_context';
import type { Shutter } from './shutter';

const STROKE = 5;

interface Props {
  radius: number;
  shutter: Shutter;
}

/** A tap takes a photo. Holding the button records a video, at most until its ring is full. */
export function CameraCircleRecordButton({ radius, shutter }: Props) {
  // A ref, because the point is needed only to measure the next moves and must not cause a render.
  const start = useRef({ x: 0, y: 0 });
  return (
    <View
      accessible
      accessibilityRole="button"
      aria-label="快门"
      style={[holdable.style, { width: 2 * radius, height: 2 * radius }]}
      {...holdable.props}
      onResponderGrant={({ nativeEvent: { pageX, pageY } }) => {
        // Page coordinates keep the distance independent of the view that reports the touch.
        start.current = { x: pageX, y: pageY };
        shutter.press();
      }}
      onResponderMove={({ nativeEvent: { pageX, pageY } }) =>
        shutter.move(Math.hypot(pageX - start.current.x, pageY - start.current.y))
      }
      onResponderRelease={() => shutter.release()}
      onResponderTerminate={() => shutter.cancel()}
    >
      <Discs radius={radius} shutter={shutter} />
    </View>
  );
}

/** The outer disc grows to one and a half times the button's size, so the drawing is larger than the button. */
function Discs({ radius, shutter }: Props) {
  const pressed = useSelector(shutter, it => it.pressed);
  const filled = useSelector(shutter, it => it.filled);
  const middle = 1.5 * radius;
  const centre = { cx: middle, cy: middle };
  // With a radius of 32, this grows from 32 to 48 during the press. 48 equals `middle`, so the
  // disc then just fills the drawing.
  const outer = radius * (1 + pressed / 2);
  const ring = outer - STROKE;
  const offset = Math.asin(STROKE / 2 / ring);
  // The arc starts `offset` after the top and ends at the filled share of the circle: at 0.5,
  // exactly at the bottom. Before the recording begins this is negative, and no arc is drawn.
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
