/** Whether a long list is folded. Each value is named after the action that the list then offers. */
export enum ExpansionOrPackUpStatus {
  /** Folded: shows the first items and offers to expand. */
  expansion = 'ExpansionOrPackUpStatus.expansion',
  /** Unfolded: shows all items and offers to fold. */
  packUp = 'ExpansionOrPackUpStatus.packUp',
}
