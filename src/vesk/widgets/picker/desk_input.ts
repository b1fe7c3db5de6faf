import type { ViewProps } from 'react-native';

/** No-op: on phones, the user turns a wheel by touch or with the actions of a screen reader. */
export const deskInput = (_turn: (items: number) => void): ViewProps => ({});
