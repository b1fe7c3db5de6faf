import { AppColors } from '@/vesk_base/res/app_colors';

/** The purpose of a group. */
export enum BusinessType {
  service = 1,
  /** The customer's chat with the customer service. */
  customerService = 2,
}

/** How long a customer has been waiting for an answer. */
export enum CommunicationTimeoutType {
  low = 'CommunicationTimeoutType.low',
  middle = 'CommunicationTimeoutType.middle',
  high = 'CommunicationTimeoutType.high',
}

export enum ChatQuotationUrlType {
  action_new = 'ChatQuotationUrlType.action_new',
}

/** The states of a recording for which the user holds a button. */
export enum ChatRecordState {
  normal = 'ChatRecordState.normal',
  recording = 'ChatRecordState.recording',
  waitCancel = 'ChatRecordState.waitCancel',
  shortDuration = 'ChatRecordState.shortDuration',
}

/** The tabs of the staff's chats. */
export enum ConversationServiceTitleType {
  advisory = 'ConversationServiceTitleType.advisory',
  service = 'ConversationServiceTitleType.service',
  message = 'ConversationServiceTitleType.message',
}

export enum GrabType {
  grab_ing = 'GrabType.grab_ing',
  grab_end = 'GrabType.grab_end',
}

/** What can be done with a message or with selected text. */
export enum MessagePopMenuType {
  cut = 'MessagePopMenuType.cut',
  copy = 'MessagePopMenuType.copy',
  paste = 'MessagePopMenuType.paste',
  selectAll = 'MessagePopMenuType.selectAll',
  withdraw = 'MessagePopMenuType.withdraw',
  delete = 'MessagePopMenuType.delete',
  newline = 'MessagePopMenuType.newline',
}

/** The colours of a tag in the staff's chats. */
export enum ColorSystemType {
  none = 'ColorSystemType.none',
  green = 'ColorSystemType.green',
  yellow = 'ColorSystemType.yellow',
  orange = 'ColorSystemType.orange',
  gray = 'ColorSystemType.gray',
  blue = 'ColorSystemType.blue',
}

/** Text and background colour; null shows no tag. */
export const TAG_COLORS: Record<ColorSystemType, [text: string, background: string] | null> = {
  [ColorSystemType.none]: null,
  [ColorSystemType.green]: ['#44CF80', '#F3FBF7'],
  [ColorSystemType.yellow]: [AppColors.orange, '#FFFAF4'],
  [ColorSystemType.orange]: ['#FF8E70', '#FFF7F5'],
  [ColorSystemType.gray]: [AppColors.grey99, '#F9F9F9'],
  [ColorSystemType.blue]: [AppColors.theme, '#F0FFFF'],
};
