import type { MessageEntity } from '@/easy_im/entity/message_entity';

import { CustomMessageUtil } from '../utils/custom_message_util';

/** A notice has changed the status of a chat or of its service. Null means no change. */
export class ReceiveServerOrGroupStatusChangedEvent {
  constructor(
    readonly groupId: string | null,
    readonly userId: string | null,
    /** Of the group: 1 open, 2 closed. */
    readonly status: number | null,
    /** Of the service: 1 has begun, 2 has ended, 3 was cancelled. */
    readonly serveStatus: number | null,
  ) {}
}

/** A message with a picture or a video has been revoked. */
export class MessageRevokedEvent {
  constructor(
    readonly mediaUrl: string,
    readonly senderName: string,
  ) {}
}

export class NewMessageEvent {
  constructor(readonly message: MessageEntity) {}

  get isC2CStartOnline() {
    return !!this.message.userID && this.type === 'single_start_live';
  }

  get isC2CFinishOnline() {
    return !!this.message.userID && this.type === 'single_stop_live';
  }

  get isGroupStartOnline() {
    return !!this.message.groupID && this.type === 'group_start_live';
  }

  get isGroupFinishOnline() {
    return !!this.message.groupID && this.type === 'group_stop_live';
  }

  private get type() {
    return CustomMessageUtil.getCustomMessageType(CustomMessageUtil.read(this.message));
  }
}
