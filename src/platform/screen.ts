import { Dimensions, StyleSheet, useWindowDimensions } from 'react-native';

import { windowHeight } from './view/window_height';

/** The frame in which all sizes of the app are drawn. */
const DESIGN = { width: 375, height: 812 };

export const screen = {
  get width() {
    return Dimensions.get('window').width;
  },
  get height() {
    return windowHeight();
  },
};

// Read these while rendering, never in a constant: the window can change.

/** A length of the design frame, scaled by the width of the screen. */
export const w = (length: number) => (length * screen.width) / DESIGN.width;

/** A length of the design frame, scaled by the height of the screen. */
export const h = (length: number) => (length * screen.height) / DESIGN.height;

/** A radius: scaled by the smaller of the two. */
export const r = (length: number) => Math.min(w(length), h(length));

/** A font size. The system does not enlarge it: `babel.config.js` tells every text so. */
export const sp = (size: number) => w(size);

/** For a view that is kept while its surroundings are drawn anew: all its sizes follow the window. */
export const useScale = () => void useWindowDimensions();

/**
 * For `extraData`: lists draw the rows that they keep only when it changes, and the window of a phone that is unfolded
 * or shared with another app has another width.
 */
export const inWindow = (version: number | string) => `${version} ${screen.width}`;

/** Named styles with scaled lengths. They are worked out at their first use, and once more for each size of the window. */
export function scaledStyles<T extends StyleSheet.NamedStyles<T>>(
  make: () => T & StyleSheet.NamedStyles<T>,
): T {
  let styles: T;
  let madeFor: { width: number; height: number } | undefined;
  return new Proxy({} as T, {
    get(_, name) {
      const { width, height } = screen;
      if (width !== madeFor?.width || height !== madeFor.height) {
        madeFor = { width, height };
        styles = StyleSheet.create(make());
      }
      return styles[name as keyof T];
    },
  });
}
