import type {
  RollLiveItem,
  RollLiveOnePageResEntity,
  RoomLiveMediaVO,
} from '../../../entity/live/roll_live_entity';

/** A live, and what the floating window needs to reopen the feed at this live. */
export interface PublicLiveArg {
  liveItem: RollLiveItem;
  onePageData: RollLiveOnePageResEntity;
  currentType: number;
  typeList: number[];
  fromRouteName: string;
}

export const hostNameOf = (live: RoomLiveMediaVO | null) =>
  live?.anchor?.nickname ?? live?.anchor?.name ?? '';
