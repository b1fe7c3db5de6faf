import { use, useEffect } from 'react';

import { DeepPageContext } from '../view/deep_page';
import type { BaseVideoPlayer } from './base_video_player';

/** Unloads a player while its page lies far below others in the stack. Returns whether it does. */
export function useRest(player: BaseVideoPlayer): boolean {
  const isFar = use(DeepPageContext);
  useEffect(() => {
    if (isFar) player.unload();
    else player.restore();
  }, [player, isFar]);
  return isFar;
}
