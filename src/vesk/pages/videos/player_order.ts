/** What the comments in the drawer ask of the video behind them. */
export enum PlayerOrder {
  play = 'PlayerOrder.play',
  pause = 'PlayerOrder.pause',
}
