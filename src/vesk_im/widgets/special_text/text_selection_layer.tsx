import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';

import type { ValueNotifier } from '@/platform/emitter';
import { keepFocus } from '@/platform/input/keep_focus';
import { AppColors } from '@/vesk_base/res/app_colors';
import type { Rect } from '@/vesk_base/widgets/popup/popup_layout';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { type Letter, letterNear } from './letters';
import { SelectionToolbar, type ToolbarEntry } from './selection_toolbar';

export type TextRange = readonly [start: number, end: number];

interface Props {
  /** The view that contains the text. */
  place: View;
  lineHeight: number;
  /** Positions relative to `place`. If empty, the text can only be selected as a whole. */
  letters: readonly Letter[];
  range: ValueNotifier<TextRange>;
  entriesFor: (range: TextRange) => ToolbarEntry[];
}

const SIZE = 20;
const DOT = 10;
const FOLLOW_TIME = 100;

/** The position of a view in the window. Polled, since no event reports a move by a new message or the keyboard. */
function useRegion(place: View) {
  const [region, setRegion] = useState<Rect | null>(null);
  useEffect(() => {
    const measure = () =>
      place.measureInWindow((x, y, width, height) =>
        setRegion(old => (old?.x === x && old.y === y ? old : { x, y, width, height })),
      );
    measure();
    const timer = setInterval(measure, FOLLOW_TIME);
    return () => clearInterval(timer);
  }, [place]);
  return region;
}

/** The overlay for selecting a text that cannot be edited: a handle at each end, and the toolbar. */
export function TextSelectionLayer({ place, lineHeight, letters, range, entriesFor }: Props) {
  const [start, end] = useSelector(range, it => it.value);
  const [isDragging, setDragging] = useState(false);
  const region = useRegion(place);
  if (!region) return null;

  const first = letters.find(it => it.start === start);
  const last = letters.find(it => it.end === end);
  const isOneLine = first && last && last.y < first.y + first.height / 2;
  const selected = {
    ...region,
    y: region.y + (first?.y ?? 0),
    ...(first && last && { height: last.y + last.height - first.y }),
    ...(isOneLine && { x: region.x + first.x, width: last.x + last.width - first.x }),
  };
  const shared = { region, letters, setDragging };
  return (
    <>
      {first && last && (
        <>
          <Handle
            {...shared}
            isStart
            letter={first}
            onMove={to => (range.value = [Math.min(to.start, last.start), end])}
          />
          <Handle
            {...shared}
            letter={last}
            onMove={to => (range.value = [start, Math.max(to.end, first.end)])}
          />
        </>
      )}
      {!isDragging && (
        <SelectionToolbar entries={entriesFor([start, end])} region={selected} lineHeight={lineHeight} />
      )}
    </>
  );
}

interface HandleProps extends Pick<Props, 'letters'> {
  region: Rect;
  isStart?: boolean;
  letter: Letter;
  onMove: (to: Letter) => void;
  setDragging: (isDragging: boolean) => void;
}

function Handle({ isStart = false, letter, letters, region, onMove, setDragging }: HandleProps) {
  /** The offset from the finger to the middle of the handle's letter when the drag begins. */
  const grip = useRef({ x: 0, y: 0 });
  const x = region.x + letter.x + (isStart ? 0 : letter.width);
  const y = region.y + letter.y;
  const isIos = Platform.OS === 'ios';
  const place = isIos
    ? { left: x - SIZE / 2, top: y - (isStart ? DOT : 0), height: letter.height + DOT }
    : { left: x - (isStart ? SIZE : 0), top: y + letter.height };
  const shape = isIos
    ? [styles.pin, !isStart && styles.turned]
    : [styles.drop, isStart ? styles.startDrop : styles.endDrop];
  return (
    <View
      {...keepFocus}
      aria-label={isStart ? '选择起点' : '选择终点'}
      hitSlop={8}
      style={[styles.handle, shape, place]}
      onStartShouldSetResponder={() => true}
      onResponderGrant={({ nativeEvent: { pageX, pageY } }) => {
        grip.current = { x: letter.x + letter.width / 2 - pageX, y: letter.y + letter.height / 2 - pageY };
        setDragging(true);
      }}
      onResponderMove={({ nativeEvent: { pageX, pageY } }) =>
        onMove(letterNear(letters, pageX + grip.current.x, pageY + grip.current.y))
      }
      onResponderTerminationRequest={() => false}
      onResponderRelease={() => setDragging(false)}
      onResponderTerminate={() => setDragging(false)}
    >
      {isIos && <View style={styles.dot} />}
      {isIos && <View style={styles.stem} />}
    </View>
  );
}

const styles = StyleSheet.create({
  handle: { position: 'absolute', width: SIZE, touchAction: 'none' } as ViewStyle,
  drop: { height: SIZE, borderRadius: SIZE / 2, backgroundColor: AppColors.grey33 },
  startDrop: { borderTopRightRadius: 0 },
  endDrop: { borderTopLeftRadius: 0 },
  pin: { alignItems: 'center' },
  turned: { flexDirection: 'column-reverse' },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: AppColors.grey33 },
  stem: { flex: 1, width: 2, backgroundColor: AppColors.grey33 },
});
