import { Platform } from 'react-native';

/** Phones fall back to their own font where one is missing; a browser would fall back to a serif. */
export const fontFamily = (name: string) => (Platform.OS === 'web' ? `${name}, System` : name);
