/** The commands that the drawer of comments sends to the video behind it. */
export enum PlayerOrder {
  play = 'PlayerOrder.play',
  pause = 'PlayerOrder.pause',
}
