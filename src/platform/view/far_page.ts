import { createContext } from 'react';

/**
 * True on a page that lies beneath several others. What takes much memory lets it go there: pictures, films and lives. It
 * turns false again while there is still another page above, so all is back by the time the user is.
 */
export const FarPageContext = createContext(false);
