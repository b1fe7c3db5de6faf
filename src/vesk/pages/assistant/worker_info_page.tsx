import { Text, View } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../res/r';
import { IconButton } from '../../widgets/icon';
import { TapArea } from './buttons';

/** A plain page that opens the chooser of worker types, for demonstrations. No other page links to it. */
export class WorkerInfoPage extends BaseScaffoldState {
  override buildAppBar() {
    const service = (
      <IconButton
        label="客服"
        name={R.assetsImagesWorkerForemanIcDesignServiceBlack}
        size={22}
        style={styles.service}
        onPress={() => LogUtil.v('缺少客服图片')}
      />
    );
    return <VeskAppBar title="找工人" backgroundColor="#EFF3F6" actions={service} />;
  }

  override buildBody() {
    return (
      <View style={styles.entries}>
        <Entry title="我要找工人" onTap={() => void NavigatorUtils.push('/chooseWorkerJobPage')} />
        <Entry title="我要找管家" />
      </View>
    );
  }
}

const Entry = ({ title, onTap }: { title: string; onTap?: () => void }) => (
  <TapArea
    style={styles.entry}
    onTap={() => {
      LogUtil.v(title);
      onTap?.();
    }}
  >
    <Text>{title}</Text>
  </TapArea>
);

const styles = scaledStyles(() => ({
  service: { marginRight: w(25) },
  entries: { alignItems: 'center', gap: w(30), paddingTop: w(100) },
  entry: { padding: w(15), backgroundColor: AppColors.red },
}));
