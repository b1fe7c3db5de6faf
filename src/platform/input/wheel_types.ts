export interface WheelTurn {
  deltaX: number;
  deltaY: number;
  /** The pointer, measured from the corner of the view. */
  x: number;
  y: number;
}
