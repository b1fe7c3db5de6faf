import CookieManager from '@preeternal/react-native-cookie-manager';

/** Removes what the pages in the app's web views know of their visitor. */
export const clearWebCookies = () => CookieManager.clearAllStores();
