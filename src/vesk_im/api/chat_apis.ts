import { int } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import { GetC2CCurrentLiveResEntity, GetGroupCurrentLiveResEntity } from '../entity/chat/chat_reply_entities';
import { HistoryMsgResEntity } from '../entity/chat/history_msg_res_entity';
import { BaseApi, GetApi } from './base_api';

/**
 * Tells the platform that the user has opened a private chat. The platform may then send the other person's greeting.
 */
export class OpenChatApi extends BaseApi<unknown, { targetBraskId: string | null }> {
  override apiMethod() {
    return 'chatSingle/open';
  }
}

export class GetC2cCurrentLiveApi extends GetApi<GetC2CCurrentLiveResEntity, { targetTid: string }> {
  override readonly entity = GetC2CCurrentLiveResEntity;
  override apiMethod() {
    return 'chatSingle/getRoomLiveInfo';
  }
}

export class GetGroupCurrentLiveApi extends BaseApi<GetGroupCurrentLiveResEntity, { groupId: string }> {
  override readonly httpMethod = HttpMethod.put;
  override readonly pathOnly = ['groupId'] as const;
  override readonly entity = GetGroupCurrentLiveResEntity;
  override apiMethod({ groupId }: { groupId: string }) {
    return `live/personal/${encodeURIComponent(groupId)}`;
  }
}

interface HistoryParams {
  imChatGroupId: string;
  /** The `seq` (`req`) and the timestamp in milliseconds (`endTime`) of the oldest message that the app has. */
  req: number | null;
  endTime: number | null;
  msgNum: number;
}

/** The messages of a group that the platform has stored, newest first. */
export class GetHistoryMsgsApi extends GetApi<HistoryMsgResEntity[], HistoryParams> {
  override apiMethod() {
    return 'chatGroupMsg/getByQuery';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? data.map(readStoredMessage) : [];
  }
}

/** Other users' apps write the contents of a message. If they cannot be parsed, the message is kept without them. */
function readStoredMessage(row: object) {
  try {
    return HistoryMsgResEntity.fromJson(row);
  } catch {
    return HistoryMsgResEntity.fromJson({ ...row, messageNodeList: null, customMessage: null });
  }
}

export class RevokeApi extends BaseApi<
  unknown,
  { imChatGroupId: string | null; msgReq: string; timestamp: number | null }
> {
  override apiMethod() {
    return 'chatGroupMsg/revoke';
  }
}

/** Saves a message to the customer service while no group exists for it yet. Returns the message's number. */
export class SaveMsgApi extends BaseApi<
  number,
  { groupId: string | null; type: 'TEXT' | 'CUSTOM' | null; data: object }
> {
  override apiMethod() {
    return 'butler/chatGroup/saveMessage';
  }
  override onExtractResult(data: unknown) {
    return int.read(data);
  }
}

/** Sends a push notification to another user's phone. */
export class MPushApi extends BaseApi<
  unknown,
  { title: string | null; content: string | null; userId: number; isCustomer: boolean | null }
> {
  override apiMethod() {
    return 'mpush';
  }
}
