import { AppState, type AppStateStatus, BackHandler } from 'react-native';

import type { AppLife, LifecycleState } from './app_life_types';
import { fakeApp } from './fake_app';

const toState = (status: AppStateStatus): LifecycleState => {
  if (status === 'background' || fakeApp.isInFront) return 'paused';
  return status === 'inactive' ? 'inactive' : 'resumed';
};

export const appLife: AppLife = {
  get state() {
    return toState(AppState.currentState);
  },
  listen(listener) {
    const subscription = AppState.addEventListener('change', status => listener(toState(status)));
    const stop = fakeApp.addListener(() => listener(toState(AppState.currentState)));
    return () => {
      subscription.remove();
      stop();
    };
  },
  listenToBack(onBack) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onBack();
      return true;
    });
    return () => subscription.remove();
  },
  exit: () => BackHandler.exitApp(),
};
