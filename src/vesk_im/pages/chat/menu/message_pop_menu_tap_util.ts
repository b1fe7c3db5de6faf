import { type MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { MessagePopMenuType } from '../../../config/vesk_im_config';
import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { DateUtils } from '../../../utils/date_utils';
import { serviceTime } from '../../../utils/im/service_clock';

const WITHDRAW_SECONDS = 120;

const isTooOld = ({ timestamp }: MessageEntity) =>
  DateUtils.compareDate((timestamp ?? 0) * 1000, serviceTime(), WITHDRAW_SECONDS);

/** What the user can do to a message of her own at this moment. */
export function generateOwnerPopMenuList(message: MessageEntity): MessagePopMenuType[] {
  if (!message.self) return [];
  if (message.status === MessageStatusEnum.SendFail) return [MessagePopMenuType.delete];
  return message.status === MessageStatusEnum.SendSucc && !isTooOld(message)
    ? [MessagePopMenuType.withdraw]
    : [];
}

/** Carries out what was chosen in the menu of a message. */
export class MessagePopMenuTapUtil {
  constructor(
    private readonly onWithdraw: (entry: ChatMessageEntity) => void,
    private readonly onDelete: (entry: ChatMessageEntity) => void,
  ) {}

  menuTap(entry: ChatMessageEntity, type: MessagePopMenuType) {
    if (type === MessagePopMenuType.delete) this.onDelete(entry);
    if (type !== MessagePopMenuType.withdraw) return;
    // The menu may have stood open for a while.
    if (isTooOld(entry.messageEntity)) ToastUtil.show('已超出2分钟，不能撤回');
    else this.onWithdraw(entry);
  }
}
