import { AppState, type AppStateStatus } from 'react-native';

/** Lets a test lead the user to another app and back. */
export function followAppState() {
  const listeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) } as never;
  });
  return (state: AppStateStatus) => {
    AppState.currentState = state;
    for (const it of listeners) it(state);
  };
}
