import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

/** The kinds of items on the home page whose impressions and taps are reported. */
export enum DataExposure {
  HomeVideo,
  HomeBanner,
  HomeEntrance,
  HomeProduct,
  HomePlayBack,
  HomePlayLive,
}

interface Place {
  /** Name of the section that contains the item. */
  homePageName: string;
  position: string;
  flowName: string | null;
  businessType?: string | null;
  liveList?: string | null;
  videoId?: string | null;
  videoName?: string | null;
  goodsId?: string | null;
  goodsName?: string | null;
}

const { HomeVideo, HomeBanner, HomeProduct, HomePlayBack, HomePlayLive } = DataExposure;

function place(kind: DataExposure, { position, homePageName, flowName, businessType = null }: Place) {
  return {
    position_var: position,
    homepageName: homePageName,
    flowName_var: flowName,
    ...(kind !== HomeBanner && { businessType_var: businessType }),
  };
}

const video = ({ videoId = null, videoName = null }: Place) => ({
  videoId_var: videoId,
  videoName_var: videoName,
});

export function indexLocationPageView(kind: DataExposure, values: Place) {
  const isLive = kind === HomePlayLive || kind === HomePlayBack;
  void VeskEventTracker.trackCustomEvent('indexLocationPageView', {
    ...place(kind, values),
    ...(isLive && { ...video(values), livelist_var: values.liveList ?? null }),
  });
}

export function indexLocationClick(kind: DataExposure, values: Place) {
  const { goodsId = null, goodsName = null, liveList = null } = values;
  void VeskEventTracker.trackCustomEvent('indexLocationClick', {
    ...place(kind, values),
    ...([HomeVideo, HomePlayLive, HomePlayBack].includes(kind) && video(values)),
    ...(kind === HomeProduct && {
      goodsId_var: goodsId,
      productName_var: goodsName,
      livelist_var: liveList,
    }),
  });
}
