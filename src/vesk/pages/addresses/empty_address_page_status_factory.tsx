import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { R } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';

/** An empty address book offers to add the first address. */
export class EmptyAddressPageStatusFactory extends DefaultPageStatusFactory {
  constructor(
    private readonly onAdd: () => void,
    onRetry: () => void,
  ) {
    super({ onRetry });
  }

  override fetchEmptyStatusWidget() {
    return (
      <View style={styles.page}>
        <View style={styles.status}>
          <CommonPageWrapper
            image={R.libAssetsStateEmptyNoData}
            package="vesk_base"
            text="暂无收货地址"
            state={ViewState.empty}
          />
        </View>
        <GradientBgButton width={w(140)} height={w(40)} title="添加地址" onTap={this.onAdd} />
      </View>
    );
  }
}

const styles = scaledStyles(() => ({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  status: { height: w(220) },
}));
