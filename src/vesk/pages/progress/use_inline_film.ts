import { useEffect, useState } from 'react';

import { appLife } from '@/platform/app/app_life';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { useRoute } from '@/vesk_base/widgets/scope';

import { type FilmSettings, InlineFilm } from './inline_film';

/**
 * A film that ends with its view, and keeps still while the app is away or a page covers its own. `playsUnder`
 * excuses such a page. The settings of the first call count.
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
