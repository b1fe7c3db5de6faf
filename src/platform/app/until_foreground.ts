import { appLife } from './app_life';

/** Resolves as soon as the app is in the foreground. */
export const untilForeground = () =>
  new Promise<void>(resolve => {
    const look = () => {
      if (appLife.state !== 'resumed') return;
      stop();
      resolve();
    };
    const stop = appLife.listen(look);
    look();
  });
