/** Colours of the designer's application that are not in the app's palette. */
export const SettleColors = {
  band: '#F4F4F4',
  hint: '#C7C7C7',
  line: '#F2F2F2',
  dim: '#0000004D',
} as const;
