import { AppState, type AppStateStatus } from 'react-native';

/** Those who hear of it. */
export const appWatchers = new Set<(state: AppStateStatus) => void>();

/** Lets a test lead the user to another app and back. */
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
