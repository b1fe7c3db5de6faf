import type { TextProps, View } from 'react-native';

import type { Rect } from '@/vesk_base/widgets/popup/popup_layout';

/** Measures the position of each character within the view `place`. */
export const useLetterBoxes = (): { textProps: TextProps; measure(place: View): Rect[] } => ({
  textProps: {},
  measure(place) {
    const element = place as unknown as HTMLElement;
    const origin = element.getBoundingClientRect();
    return boxesOf(element).map(({ x, y, width, height }) => ({
      x: x - origin.x,
      y: y - origin.y,
      width,
      height,
    }));
  },
});

function boxesOf(node: Node): DOMRect[] {
  if (node instanceof HTMLElement && node.ariaLabel) return [node.getBoundingClientRect()]; // an emoji
  if (!(node instanceof Text)) return Array.from(node.childNodes).flatMap(boxesOf);
  const range = document.createRange();
  let end = 0;
  return [...node.data].map(character => {
    range.setStart(node, end);
    range.setEnd(node, (end += character.length));
    return range.getBoundingClientRect();
  });
}
