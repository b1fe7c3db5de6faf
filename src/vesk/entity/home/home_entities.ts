import { int, one, optional, record, text } from '@/vesk_base/entity/record';
import {
  MediaType,
  RollLiveOnePageResEntity,
  type RollLiveItem,
} from '@/vesk_im/entity/live/roll_live_entity';

/** The live rooms and replays of the home page, grouped by tab. */
export class HomeAllRoomEntity extends record({
  recommedList: optional(one(() => RollLiveOnePageResEntity)),
  constructionList: optional(one(() => RollLiveOnePageResEntity)),
  designList: optional(one(() => RollLiveOnePageResEntity)),
  materialsList: optional(one(() => RollLiveOnePageResEntity)),
}) {
  static checkListHasLiveMedia(list: RollLiveItem[] | null | undefined) {
    return list?.[0]?.mediaType === MediaType.live;
  }
}

export enum MenuType {
  comingSoon = 0,
  /** A page of the app; `url` is the name of its route. */
  page = 1,
  /** A web page of the platform; `url` is its path. */
  h5 = 2,
  web = 3,
}

/** One entry of the home menus. */
export class MaterialSubRouteEntity extends record({
  icon: text,
  name: text,
  message: text,
  params: text,
  id: int,
  type: int,
  url: text,
  urlParams: text,
  configParams: text,
}) {
  /** The entry's own settings for its appearance; null if they are not valid JSON. */
  get config(): Record<string, string | undefined> | null {
    try {
      return JSON.parse(this.configParams ?? 'null') as Record<string, string>;
    } catch {
      return null;
    }
  }
}

/** A tab of the live area; `type` is the type of the rooms in it. */
export class HomeLiveTapEntity extends record({ type: int, name: text }) {}
