import { useEffect, useState } from 'react';

import { appLife } from '@/platform/app/app_life';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { useRoute } from '@/vesk_base/widgets/scope';

import { type InlineVideoSettings, InlineVideo } from './inline_video';

/**
 * Returns a video that is released on unmount. It pauses while the app is in the background, and below another page
 * unless `playsUnder` returns true. Only the settings of the first render count.
 */
export function useInlineVideo(settings: InlineVideoSettings, playsUnder = () => false) {
  const route = useRoute();
  const [{ video, isHidden }] = useState(() => {
    const isHidden = () =>
      appLife.state === 'paused' || (VeskApplication.routeObserver.isCovered(route) && !playsUnder());
    return { video: new InlineVideo(settings, route, isHidden), isHidden };
  });

  useEffect(() => {
    const look = () => isHidden() && video.pause();
    const stops = [VeskApplication.routeObserver.addListener(look), appLife.listen(look)];
    return () => {
      for (const stop of stops) stop();
      video.release();
    };
  }, [video, isHidden]);

  return {
    playback: video,
    state: useSelector(video, it => it.state),
    controller: useSelector(video, it => it.controller),
  };
}
