import { bool, type Field, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** A field that is always null. */
const nothing: Field<null> = {
  read(value) {
    throw new TypeError(`${JSON.stringify(value)} is not null`);
  },
  write: () => null,
};

/** The panorama's own settings. */
class BaseInfo extends record({
  id: int,
  simple: int,
  name: text,
  companyId: int,
  designerId: int,
  firstRoomId: int,
  roomName: text,
  firstRoomSubId: int,
  preFileName: text,
  checkCode: text,
  waterMaskShow: bool,
  musicShow: bool,
  productLabelShow: bool,
  textHotspotShow: bool,
  descShow: bool,
  gyroEnable: bool,
  userInfoShow: bool,
  vrShow: bool,
  autoRotateShow: bool,
  phoneShow: bool,
  qrCodeShow: bool,
  musicDefaultStatus: int,
  musicCustom: int,
  productLabelDefaultStatus: int,
  textHotspotDefaultStatus: int,
  atuoRotateDefaultStatus: int,
  gyroDefaultStatus: int,
  musicUrl: text,
  description: text,
  connectPhone: text,
  wxShareDesc: text,
  expireTime: int,
  qrCodeUrl: text,
  accessUrl: text,
  thumbnail: text,
  createTime: int,
  jsonUrl: nothing,
  deleted: bool,
  source: int,
  titleId: text,
}) {}

class CompanySetting extends record({
  id: int,
  companyId: int,
  waterMaskShow: bool,
  waterMask: text,
  wxShareDesc: text,
  avatarLinkEnable: bool,
  customBtnShow: bool,
  shopsNavShow: bool,
  lockWxShareDesc: bool,
  lockMusic: bool,
  lockAvatar: bool,
  lockPhone: bool,
  musicCustom: int,
  musicUrl: text,
  avatarName: text,
  avatarUrl: text,
  avatarLinkWeb: text,
  avatarLinkMobile: text,
  connectPhone: text,
  customBtnTitle: text,
  customBtnLinkWeb: text,
  customBtnLinkMobile: text,
}) {}

/** One room. */
export class SceneList extends record({
  id: int,
  panoId: int,
  roomId: int,
  roomSubId: int,
  pictureUrl: text,
  title: text,
  initViewHlookat: int,
  initViewVlookat: int,
  initViewFov: int,
  hidden: bool,
}) {}

class HotspotList extends record({
  id: int,
  sceneId: int,
  panoId: int,
  entityId: int,
  entityType: int,
  visible: bool,
  ath: int,
  atv: int,
  text,
}) {}

/** A product that is shown in the panorama. */
class GoodsList extends record({
  id: int,
  panoId: int,
  goodsId: int,
  name: text,
  thumbnail: text,
  modelType: text,
  material: text,
  size: text,
  brand: text,
  remarks: text,
}) {}

/** A spot on the floor plan. */
class MapSpotList extends record({
  id: int,
  mapId: int,
  sceneId: int,
  ratioX: text,
  ratioY: text,
}) {}

/** The description of a panorama. */
export class Data extends record({
  panoUrl: text,
  baseInfo: optional(one(() => BaseInfo)),
  companySetting: optional(one(() => CompanySetting)),
  homeThumb: nothing,
  sceneList: optional(list(() => SceneList)),
  mapThumbnail: text,
  mapThumbnailWidth: int,
  mapThumbnailHeight: int,
  mapSpotList: optional(list(() => MapSpotList)),
  goodsList: optional(list(() => GoodsList)),
  hotspotList: optional(list(() => HotspotList)),
  pageTitle: text,
  userAvatar: text,
  userName: text,
  mapThumbnailUrl: text,
  musicUrl: text,
}) {
  /** `pictureUrl` is either a complete URL or the name of a file in the panorama's folder. */
  getImageUrl({ pictureUrl }: SceneList) {
    if (!pictureUrl || pictureUrl.includes('http')) return pictureUrl;
    return `${this.panoUrl ?? ''}${this.baseInfo?.preFileName ?? ''}/${pictureUrl}-fthu`;
  }
}

/** The message with which a panorama's web page sends its data to the app. */
export class PanoramaEntity extends record({ type: text, data: optional(one(() => Data)), message: text }) {}
