import { createContext } from 'react';

/**
 * True in a page that lies several pages below the top. Views that take much memory, such as images, videos and live
 * streams, release it there. It turns false while there is still another page above, so that everything has loaded
 * again when the user returns.
 */
export const DeepPageContext = createContext(false);
