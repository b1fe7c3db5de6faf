/*
 * Describes the requests for calls: obtaining a room, posting an action to it and listing a
 * group's members to choose from. Each class supplies a path and, where the reply matters, the
 * entity that reads it.
 */
import { int, record } from '@/vesk_base/entity/record';
import { type RtcActionType, SelectMemberResEntity } from '../entity/calls/call_entities';
import { BaseApi, GetApi } from './base_api';

class GetRtcRoomIdResEntity extends record({
  /** -1 if one of the two users is already in another call. */
  roomId: int,
}) {}

interface RoomParams {
  /** 1 for a voice call, 2 for a video call. */
  type: number;
  calledIdList: string[];
  groupId: string | null;
  calledId: string;
}

export class GetRtcRoomIdApi extends BaseApi<GetRtcRoomIdResEntity, RoomParams> {
  override readonly entity = GetRtcRoomIdResEntity;
  override apiMethod() {
    return 'roomCall/initRoom';
  }
}

export class RtcOperationActionApi extends BaseApi<
  unknown,
  { roomId: number; action: RtcActionType; tid: string | null }
> {
  override readonly pathOnly = ['roomId'];
  /**
   * Only roomId goes into the path, so room 12 gives roomCall/12/action.
   */
  override apiMethod({ roomId }: { roomId: number }) {
    return `roomCall/${roomId}/action`;
  }
}

export class SelectMembersApi extends GetApi<SelectMemberResEntity[], { groupId: number | null }> {
  override readonly pathOnly = ['groupId'];
  /**
   * The reply is a list, so this names the entity of one element.
   */
  override readonly row = SelectMemberResEntity;
  override apiMethod({ groupId }: { groupId: number | null }) {
    return `chatGroupMember/${groupId}/getGroupMember`;
  }
}
