/*
 * Translates React Native's app states and back button events into the app's own lifecycle
 * interface, and reads the state afresh at each access.
 */
import { AppState, type AppStateStatus, BackHandler } from 'react-native';

import type { AppLife, LifecycleState } from './app_life_types';

const toState = (status: AppStateStatus): LifecycleState => {
  if (status === 'background') return 'paused';
  // Any other status, such as `unknown`, counts as resumed.
  return status === 'inactive' ? 'inactive' : 'resumed';
};

export const appLife: AppLife = {
  get state() {
    return toState(AppState.currentState);
  },
  listen(listener) {
    const subscription = AppState.addEventListener('change', status => listener(toState(status)));
    return () => subscription.remove();
  },
  listenToBack(onBack) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onBack();
      // Marks the press as handled; otherwise the system's default would follow and leave the app.
      return true;
    });
    return () => subscription.remove();
  },
  exit: () => BackHandler.exitApp(),
};
