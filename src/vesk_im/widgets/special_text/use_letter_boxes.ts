import { useRef } from 'react';
import type { TextLayoutLine, TextProps, View } from 'react-native';

import type { Rect } from '@/vesk_base/widgets/popup/popup_layout';

/** Of a Latin letter to a Chinese one. */
const NARROW = 0.55;

/**
 * Where each character of a text stands within the view around it. `textProps` go to the text. Phones tell only of
 * lines, so a line is shared out among its characters.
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
