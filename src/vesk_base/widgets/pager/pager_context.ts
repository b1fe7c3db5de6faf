import { createContext, type RefObject } from 'react';
import type { GestureType } from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';

/** The directions in which the content of a page moves by itself, so that the pager leaves the finger to it. */
interface Hold {
  back: boolean;
  forth: boolean;
}

export const NO_HOLD: Hold = { back: false, forth: false };

/** What a list or a zoomed picture needs to share the finger with the pager around it. */
export interface PagerLink {
  pan: RefObject<GestureType | undefined>;
  hold: SharedValue<Hold>;
  /** The pager has taken the finger. */
  isDragging: SharedValue<boolean>;
}

export const PagerContext = createContext<PagerLink | null>(null);
