import CookieManager from '@preeternal/react-native-cookie-manager';

/** Deletes the cookies of all pages in the app's web views. */
export const clearWebCookies = () => CookieManager.clearAllStores();
