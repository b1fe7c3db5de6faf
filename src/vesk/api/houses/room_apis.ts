import { HttpMethod } from '@/wexa_http/options';

import { DigitalHomeRoomEntity } from '../../entity/houses/room_entity';
import { BaseApi, GetApi } from '../base_api';

export class QueryRoomInfoByEstateIdApi extends GetApi<DigitalHomeRoomEntity[], { estateId: number }> {
  override readonly row = DigitalHomeRoomEntity;
  override apiMethod({ estateId }: { estateId: number }) {
    return `estate/queryRoomInfoByEstateId/${estateId}`;
  }
}

/** A room with only its new photos. */
interface RoomAddition {
  estateId: number | null;
  name: string | null;
  id: number | null;
  attachFiles: { fileUrl: string | null; id: null; thumbnailUrl: null }[];
}

/** Adds photos to a room. */
export class AddRoomInfoApi extends BaseApi<DigitalHomeRoomEntity, RoomAddition> {
  override readonly entity = DigitalHomeRoomEntity;
  override apiMethod() {
    return 'estate/addRoomInfo';
  }
}

export class DeleteRoomApi extends BaseApi<unknown, { id: string }> {
  override readonly httpMethod = HttpMethod.delete;
  override apiMethod() {
    return 'estate/deleteRoomById';
  }
}

export class UpdateRenameRoomApi extends BaseApi<unknown, { id: string; name: string }> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'estate/updateRoom';
  }
}

export class BatchInsertRoomApi extends BaseApi<
  unknown,
  { estateRooms: { estateId: number; name: string }[] }
> {
  override apiMethod() {
    return 'estate/batchInsertRooms';
  }
}

export class DeletePhotosInRoomApi extends BaseApi<
  unknown,
  { estateRooms: { attachFiles: { id: number | null }[]; id: number | null }[] }
> {
  override readonly httpMethod = HttpMethod.delete;
  override apiMethod() {
    return 'estate/batchDeleteRoomInfos';
  }
}
