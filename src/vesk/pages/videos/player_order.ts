/** The commands from the comments in the drawer to the video behind them. */
export enum PlayerOrder {
  play = 'PlayerOrder.play',
  pause = 'PlayerOrder.pause',
}
