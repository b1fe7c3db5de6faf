import { useEffect, useState } from 'react';

import { appLife } from '@/platform/app/app_life';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { useRoute } from '@/vesk_base/widgets/scope';

import { type FilmSettings, InlineFilm } from './inline_film';

/**
 * A video that is released on unmount, and paused while the app is in the background or another page covers its own,
 * unless `playsUnder` returns true. Only the settings of the first render count.
 */
export function useInlineFilm(settings: FilmSettings, playsUnder = () => false) {
  const route = useRoute();
  const [{ film, isHidden }] = useState(() => {
    const isHidden = () =>
      appLife.state === 'paused' || (VeskApplication.routeObserver.isCovered(route) && !playsUnder());
    return { film: new InlineFilm(settings, route, isHidden), isHidden };
  });

  useEffect(() => {
    const look = () => isHidden() && film.pause();
    const stops = [VeskApplication.routeObserver.addListener(look), appLife.listen(look)];
    return () => {
      for (const stop of stops) stop();
      film.release();
    };
  }, [film, isHidden]);

  return {
    film,
    state: useSelector(film, it => it.state),
    controller: useSelector(film, it => it.controller),
  };
}
