import { findAsset } from '@/platform/app/assets';
import { preloadAssets } from '@/platform/app/preload_assets';
import { R as Base } from '@/vesk_base/res/r';
import { R as Im } from '@/vesk_im/res/r';

/** Preloads the pictures that only show once the network is gone, when a browser could not load them any more. */
export function keepOfflinePictures() {
  const base = [
    Base.libAssetsIcBack,
    Base.libAssetsStateEmptyNetworkError,
    Base.libAssetsStateEmptyError,
    Base.libAssetsStateImgLoadingError,
    Base.libAssetsRefreshIcRefreshWhite,
    Base.libAssetsToastIcToastFailed,
  ].map(it => findAsset(it, 'vesk_base'));
  const chats = [Im.libAssetsImIcMessagesSendFailed, Im.libAssetsImIcConversationNoNetworkWarning].map(it =>
    findAsset(it, 'vesk_im'),
  );
  return preloadAssets([...base, ...chats].filter(it => it !== undefined));
}
