/** What the page of an order tells the list that has opened it. */
export enum RefreshActionType {
  NoneActionRefresh = 'RefreshActionType.NoneActionRefresh',
  CancelOrderActionRefresh = 'RefreshActionType.CancelOrderActionRefresh',
}
