import { screen, w } from '@/platform/screen';

/** The height of a small iPhone, for the design's width. */
const HEIGHT = 667;

/** A length in a page that does not scroll. The width alone would make it twice as large on an unfolded phone. */
export const fitted = (length: number) => Math.min(w(length), (length * screen.height) / HEIGHT);
