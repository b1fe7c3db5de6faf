import { appLife } from './app_life';

/** Completes at once, or as soon as the user is back in the app. */
export const untilInFront = () =>
  new Promise<void>(resolve => {
    const look = () => {
      if (appLife.state !== 'resumed') return;
      stop();
      resolve();
    };
    const stop = appLife.listen(look);
    look();
  });
