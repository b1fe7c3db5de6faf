/*
 * Shows one row with a camera's name and opens the page that renames it. The rename page gets a
 * copy of the argument with its own `onNameChanged`. A saved name comes back through that
 * callback, which stores it in this page's `arg`, passes it on to the callback that came with
 * `arg`, and then draws the row again.
 */
import { Pressable, Text } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import type { DeviceDetailArg } from '../device_detail_arg';

/** The settings of a camera. */
export class DecorationLiveMoreAction extends BaseScaffoldState<{ arg: DeviceDetailArg }> {
  override get bgColor() {
    return AppColors.greyF7;
  }

  private readonly openRename = () => {
    const { arg } = this.props;
    const onNameChanged: DeviceDetailArg['onNameChanged'] = (name, index) => {
      arg.equipmentName = name;
      arg.onNameChanged?.(name, index);
      // `arg` was changed in place, which React does not notice, so the page has to ask for the
      // update itself.
      this.update();
    };
    // The spread makes a new object. What the rename page writes to `equipmentName` lands on that
    // copy, which is why the callback above sets the name on the original.
    void NavigatorUtils.push('/decorationLiveEditDeviceNamePage', { params: { ...arg, onNameChanged } });
  };

  override buildAppBar() {
    return <VeskAppBar title="更多" />;
  }

  override buildBody() {
    const { arg } = this.props;
    return (
      <Pressable accessibilityRole="button" onPress={this.openRename} style={styles.row}>
        <Text style={AppTheme.black1114}>设备名称</Text>
        <Text numberOfLines={1} style={[AppTheme.grey9914, styles.name]}>
          {arg.equipmentName}
        </Text>
        <Icon name={R.assetsImagesMineIcMineArow} size={16} />
      </Pressable>
    );
  }
}

const styles = scaledStyles(() => ({
  row: {
    height: w(58),
    marginTop: w(8),
    paddingHorizontal: w(16),
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: AppColors.white,
  },
  name: { flex: 1, marginLeft: w(24), marginRight: w(4), textAlign: 'right' },
}));
