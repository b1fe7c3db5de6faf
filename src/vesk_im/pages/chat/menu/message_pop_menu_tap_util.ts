import { type MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { MessagePopMenuType } from '../../../config/vesk_im_config';
import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { DateUtils } from '../../../utils/date_utils';
import { serviceTime } from '../../../utils/im/service_clock';

const WITHDRAW_SECONDS = 120;

const isTooOld = ({ timestamp }: MessageEntity) =>
  DateUtils.compareDate((timestamp ?? 0) * 1000, serviceTime(), WITHDRAW_SECONDS);

/** The menu items for a message of the user's own, depending on its status and age. */
export function generateOwnerPopMenuList(message: MessageEntity): MessagePopMenuType[] {
  if (!message.self) return [];
  if (message.status === MessageStatusEnum.SendFail) return [MessagePopMenuType.delete];
  return message.status === MessageStatusEnum.SendSucc && !isTooOld(message)
    ? [MessagePopMenuType.withdraw]
    : [];
}

/** Handles a tap on an item of a message's menu. */
export class MessagePopMenuTapUtil {
  constructor(
    private readonly onWithdraw: (entry: ChatMessageEntity) => void,
    private readonly onDelete: (entry: ChatMessageEntity) => void,
  ) {}

  menuTap(entry: ChatMessageEntity, type: MessagePopMenuType) {
    if (type === MessagePopMenuType.delete) this.onDelete(entry);
    if (type !== MessagePopMenuType.withdraw) return;
    // The time limit may have passed while the menu was open.
    if (isTooOld(entry.messageEntity)) ToastUtil.show('已超出2分钟，不能撤回');
    else this.onWithdraw(entry);
  }
}
