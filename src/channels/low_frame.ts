import { screen, w } from '@/platform/screen';

/** The height of a small iPhone, at the design's width of 375. */
const HEIGHT = 667;

/** Like `w`, but limited by the screen's height, so that a page that cannot scroll also fits on an unfolded phone. */
export const fitted = (length: number) => Math.min(w(length), (length * screen.height) / HEIGHT);
