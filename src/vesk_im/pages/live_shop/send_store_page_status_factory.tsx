import type { ReactNode } from 'react';
import { View } from 'react-native';

import { scaledStyles, screen, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { R } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { DefaultBusyWidget } from '@/vesk_base/widgets/loading/default_busy_widget';

/** Replaces a shop's list while it loads, is empty or has failed to load. */
export class SendStorePageStatusFactory extends DefaultPageStatusFactory {
  override fetchBusyStatusWidget() {
    return (
      <View style={[styles.busy, { height: screen.height }]}>
        <DefaultBusyWidget />
      </View>
    );
  }

  override fetchEmptyStatusWidget() {
    return panel(
      <CommonPageWrapper
        image={R.libAssetsStateEmptyNoData}
        package="vesk_base"
        text="主播还没有分享商品"
        state={ViewState.empty}
      />,
    );
  }

  override fetchErrorStatusWidget() {
    return panel(super.fetchErrorStatusWidget());
  }

  override fetchNetExceptionStatusWidget() {
    return panel(super.fetchNetExceptionStatusWidget());
  }
}

const panel = (view: ReactNode) => <View style={styles.panel}>{view}</View>;

const styles = scaledStyles(() => ({
  busy: { alignItems: 'center', justifyContent: 'center' },
  panel: { height: w(420) },
}));
