import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChangeNotifier } from '@/platform/emitter';

import { BackGuard } from '../back_guard';

/** The name of the loading overlay's route. */
export const loadingLayerRouteName = 'LoadingProgressState';

/** How the loading overlay was closed. */
export enum PopType {
  byCode = 'PopType.byCode',
  byTimeOut = 'PopType.byTimeOut',
  byUser = 'PopType.byUser',
}

export class PopResultEntity {
  constructor(readonly popType: PopType) {}
}

/** Controls a loading overlay. Only the first call of `dismissDialog` has an effect. */
export class DialogLoadingController extends ChangeNotifier {
  readonly timeout = 15_000;
  result: PopResultEntity | null = null;
  showing = true;
  private task: (() => void) | null = null;

  holdAfterPopTask(task: () => void) {
    this.task = task;
  }

  invokeAfterPopTask() {
    this.task?.();
  }

  dismissDialog(entity: PopResultEntity) {
    if (!this.showing) return;
    this.result = entity;
    this.showing = false;
    this.notifyListeners();
  }

  override dispose() {
    this.showing = false;
    super.dispose();
  }
}

/** Covers the page and shows `children` in the middle. The user can close it with the back button. */
export function LoadingProgress(props: { controller: DialogLoadingController; children: ReactNode }) {
  const onWillPop = () => {
    props.controller.dismissDialog(new PopResultEntity(PopType.byUser));
    return false;
  };
  return (
    <BackGuard onWillPop={onWillPop}>
      <View style={styles.layer}>{props.children}</View>
    </BackGuard>
  );
}

const styles = StyleSheet.create({ layer: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
