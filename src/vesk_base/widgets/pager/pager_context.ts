import { createContext, type RefObject } from 'react';
import type { GestureType } from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';

/** The directions in which the content of a page can still scroll, so that the pager must not react to the finger. */
interface Hold {
  back: boolean;
  forth: boolean;
}

export const NO_HOLD: Hold = { back: false, forth: false };

/** Lets a list or a zoomed picture coordinate its gestures with those of the pager around it. */
export interface PagerLink {
  pan: RefObject<GestureType | undefined>;
  hold: SharedValue<Hold>;
  /** The user is dragging the pager. */
  isDragging: SharedValue<boolean>;
}

export const PagerContext = createContext<PagerLink | null>(null);
