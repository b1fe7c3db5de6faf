import type { ViewProps } from 'react-native';

/** Phones turn a wheel by touch, or by the actions of their screen reader. */
export const deskInput = (_turn: (items: number) => void): ViewProps => ({});
