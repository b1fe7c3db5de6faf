import { Platform } from 'react-native';

export const FontWeightExt = {
  /** Android's fonts have no weight between regular and semibold. */
  medium: Platform.OS === 'android' ? '600' : '500',
} as const;
