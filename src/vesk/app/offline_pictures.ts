import { findAsset } from '@/platform/app/assets';
import { keepAtHand } from '@/platform/app/keep_at_hand';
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
  return keepAtHand([...base, ...chats].filter(it => it !== undefined));
}
