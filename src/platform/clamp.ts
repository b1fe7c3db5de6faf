/** Limits a value to a range. If the bounds cross, the upper one wins. Can be called in worklets. */
export function clamp(value: number, least: number, most: number) {
  'worklet';
  return Math.min(Math.max(value, least), most);
}
