import { int, record } from '@/vesk_base/entity/record';

import { BaseApi } from './base_api';

export class GetRtcRoomIdResEntity extends record({
  /** -1 when one of the two is in a call already. */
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
  override apiMethod() {
    return 'roomCall/initRoom';
  }
  override onExtractResult(data: unknown) {
    return GetRtcRoomIdResEntity.fromJson(data);
  }
}
