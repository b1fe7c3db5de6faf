import { useRef } from 'react';
import type { TextLayoutLine, TextProps, View } from 'react-native';

import type { Rect } from '@/vesk_base/widgets/popup/popup_layout';

/** The width of a Latin letter relative to a Chinese character. */
const NARROW = 0.55;

/**
 * Estimates the position of each character within the view `place`. Pass `textProps` to the text. Phones only report
 * the positions of lines, so the width of a line is divided among its characters.
 */
export function useLetterBoxes(): { textProps: TextProps; measure(place: View): Rect[] } {
  const lines = useRef<readonly TextLayoutLine[]>([]);
  return {
    textProps: { onTextLayout: ({ nativeEvent }) => void (lines.current = nativeEvent.lines) },
    measure: () => lines.current.flatMap(shareOut),
  };
}

function shareOut({ text, x, y, width, height }: TextLayoutLine): Rect[] {
  const shares = [...text].map((it): number => (it === '\n' ? 0 : it <= '~' ? NARROW : 1));
  const unit = width / (shares.reduce((sum, it) => sum + it, 0) || 1);
  let right = x;
  return shares.map(share => {
    right += share * unit;
    return { x: right - share * unit, y, width: share * unit, height };
  });
}
