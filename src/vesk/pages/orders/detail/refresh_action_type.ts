/** The result of an order's page, which tells the list that has opened it whether to refresh. */
export enum RefreshActionType {
  CancelOrderActionRefresh = 'RefreshActionType.CancelOrderActionRefresh',
}
