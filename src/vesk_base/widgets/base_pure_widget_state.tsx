import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppColors } from '../res/app_colors';
import { BaseState } from './base_state';

/** A page without an app bar and a bottom bar. */
export abstract class BasePureWidgetState<P = object> extends BaseState<P> {
  abstract buildBody(): ReactNode;

  override render() {
    return <View style={{ flex: 1, backgroundColor: AppColors.white }}>{this.buildBody()}</View>;
  }
}
