/** How much of a long list shows. Each value is named after what its control offers. */
export enum ExpansionOrPackUpStatus {
  /** Only the first items. */
  expansion = 'ExpansionOrPackUpStatus.expansion',
  /** All of them. */
  packUp = 'ExpansionOrPackUpStatus.packUp',
}
