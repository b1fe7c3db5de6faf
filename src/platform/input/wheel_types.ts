export interface WheelTurn {
  deltaX: number;
  deltaY: number;
  /** The position of the pointer within the view. */
  x: number;
  y: number;
}
