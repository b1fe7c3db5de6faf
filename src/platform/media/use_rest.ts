import { use, useEffect } from 'react';

import { FarPageContext } from '../view/far_page';
import type { BaseVideoPlayer } from './base_video_player';

/** Lets a player go for as long as its picture is on a far page, and answers whether it is. */
export function useRest(player: BaseVideoPlayer): boolean {
  const isFar = use(FarPageContext);
  useEffect(() => {
    if (isFar) player.letGo();
    else player.takeUp();
  }, [player, isFar]);
  return isFar;
}
