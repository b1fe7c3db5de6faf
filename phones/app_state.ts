import { AppState, type AppStateStatus } from 'react-native';

/** The listeners that the app has registered. */
export const appWatchers = new Set<(state: AppStateStatus) => void>();

/** Mocks `AppState`. The returned function sends the app to the background or back. */
export function followAppState() {
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    appWatchers.add(listener);
    return { remove: () => void appWatchers.delete(listener) } as never;
  });
  return (state: AppStateStatus) => {
    AppState.currentState = state;
    for (const it of appWatchers) it(state);
  };
}
