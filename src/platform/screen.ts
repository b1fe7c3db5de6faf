import { Dimensions, StyleSheet, useWindowDimensions } from 'react-native';

import { windowHeight } from './view/window_height';

/** The screen size for which the app was designed. The code gives all lengths for this size. */
const DESIGN = { width: 375, height: 812 };

export const screen = {
  get width() {
    return Dimensions.get('window').width;
  },
  get height() {
    return windowHeight();
  },
};

// Call these functions while rendering, never for a constant: the size of the window can change.

/** A length from the design, scaled by the width of the screen. */
export const w = (length: number) => (length * screen.width) / DESIGN.width;

/** A length from the design, scaled by the height of the screen. */
export const h = (length: number) => (length * screen.height) / DESIGN.height;

/** A radius, scaled by the width or the height of the screen, whichever gives the smaller result. */
export const r = (length: number) => Math.min(w(length), h(length));

/**
 * A font size. The font size that the user has set in the system has no effect: `babel.config.js` switches that off for
 * every text.
 */
export const sp = (size: number) => w(size);

/** Renders a component again when the window has changed its size, even if its parent does not. */
export const useScale = () => void useWindowDimensions();

/**
 * For `extraData` of lists, which render visible rows again only when it changes. Contains the width of the window,
 * which changes when a phone is unfolded or shows two apps side by side.
 */
export const inWindow = (version: number | string) => `${version} ${screen.width}`;

/**
 * Named styles with scaled lengths. They are computed at their first use, and again when the window has changed its
 * size.
 */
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
