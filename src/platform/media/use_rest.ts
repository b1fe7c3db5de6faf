import { use, useEffect } from 'react';

import { FarPageContext } from '../view/far_page';
import type { BaseVideoPlayer } from './base_video_player';

/** Unloads a player while its page lies far below others in the stack. Returns whether it does. */
export function useRest(player: BaseVideoPlayer): boolean {
  const isFar = use(FarPageContext);
  useEffect(() => {
    if (isFar) player.unload();
    else player.restore();
  }, [player, isFar]);
  return isFar;
}
