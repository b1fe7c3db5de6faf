import { Fragment } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { MDivide, RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { settings } from '../../config/settings';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';

const STAGES = ['开工', '施工', '完工'];
const CURRENT_STAGE = 1;
const PERSON = '周航';

/** Details of a construction service. There is no endpoint yet, so it shows sample data, and its buttons do nothing. */
export class ConstructServiceDetailPage extends BaseScaffoldState {
  override buildBg() {
    return (
      <View style={styles.ground}>
        {ImageUtil.loadAssetImage(R.assetsImagesMineBgMyConstrctDetail, { width: w(375) })}
      </View>
    );
  }

  override buildAppBar() {
    const customerService = (
      <View style={styles.action}>
        <Icon name={R.assetsImagesMineIcMineCunstomer} size={24} />
      </View>
    );
    return <VeskAppBar title="服务单详情" backgroundColor="transparent" actions={customerService} />;
  }

  override buildBody() {
    return (
      <ScrollView>
        <BasicInfoWidget />
      </ScrollView>
    );
  }
}

const BasicInfoWidget = () => (
  <View style={styles.card}>
    <View style={styles.row}>
      <Text style={[AppTheme.black1116Med, styles.wide]}>服务基本信息</Text>
      <Text style={styles.status}>施工中</Text>
    </View>
    <MDivide color={AppColors.greyEE} />
    <View style={styles.stages}>
      <Text style={AppTheme.black1114Med}>已开工15天</Text>
      <View style={styles.stageRow}>
        {STAGES.map((stage, index) => (
          <Fragment key={stage}>
            {index > 0 && <View style={styles.connector} />}
            <View style={styles.stage}>
              <Icon name={R.assetsImagesMineIcMineServerDetailComplete} size={20} />
              <Text style={index <= CURRENT_STAGE ? AppTheme.theme12 : AppTheme.grey9912}>{stage}</Text>
            </View>
          </Fragment>
        ))}
      </View>
    </View>
    <View style={styles.row}>
      <RoundHeaderWidget url={`${settings.storageUrl}avatars/manager.webp`} size={w(40)} />
      <View style={styles.wide}>
        <Text style={AppTheme.black1114Med}>{PERSON}</Text>
        <Text style={AppTheme.grey9912}>{PERSON}</Text>
      </View>
      <GradientBgButton title="进入群聊" width={w(84)} height={w(30)} fontSize={sp(13)} onTap={() => {}} />
    </View>
    <View style={styles.plan}>
      {Array.from({ length: 5 }, (_, index) => (
        <Text key={index} numberOfLines={1} style={[AppTheme.black1112, styles.planCell]}>
          <Text style={styles.planLabel}>预计开工时间: </Text>
          2021-1-1
        </Text>
      ))}
    </View>
  </View>
);

const styles = scaledStyles(() => ({
  ground: { ...StyleSheet.absoluteFill, backgroundColor: AppColors.white },
  action: { paddingHorizontal: w(16) },
  card: {
    margin: w(16),
    padding: w(16),
    gap: w(16),
    borderRadius: w(10),
    backgroundColor: AppColors.white,
    boxShadow: [{ offsetX: 0, offsetY: w(2), blurRadius: w(12), color: '#00000014' }],
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: w(10) },
  wide: { flex: 1 },
  status: { color: '#FF8E70', fontSize: sp(13) },
  stages: {
    alignItems: 'center',
    gap: w(14),
    padding: w(16),
    borderRadius: w(8),
    backgroundColor: '#35C4C414',
  },
  stageRow: { alignSelf: 'stretch', flexDirection: 'row' },
  stage: { width: w(40), alignItems: 'center', gap: w(6) },
  connector: { flex: 1, height: w(2), marginTop: w(9), backgroundColor: AppColors.theme },
  plan: { flexDirection: 'row', flexWrap: 'wrap', rowGap: w(10) },
  planCell: { width: '50%' },
  planLabel: { color: AppColors.grey99 },
}));
