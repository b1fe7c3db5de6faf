import { use, useEffect } from 'react';

import { DeepPageContext } from '../view/deep_page';
import type { BaseVideoPlayer } from './base_video_player';

/** Unloads a player while its page is several pages below the top. Returns whether it is unloaded. */
export function useRest(player: BaseVideoPlayer): boolean {
  const isFar = use(DeepPageContext);
  useEffect(() => {
    if (isFar) player.unload();
    else player.restore();
  }, [player, isFar]);
  return isFar;
}
