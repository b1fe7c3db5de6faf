/** Keeps a value between two bounds; where they cross, the upper one holds. Worklets may call it. */
export function clamp(value: number, least: number, most: number) {
  'worklet';
  return Math.min(Math.max(value, least), most);
}
