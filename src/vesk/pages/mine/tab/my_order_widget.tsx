import { Fragment } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { RootViewModel } from '../../../view_model/root_view_model';
import { Icon } from '../../../widgets/icon';
import { openOrders } from './mine_actions';
import { MineSection } from './mine_section';

/** Indexes of tabs on the orders page. */
const ALL = 0;
const TO_PAY = 1;

const SHORTCUTS = [
  { title: '待付款', tab: TO_PAY, icon: R.assetsImagesMineMineIconWaitpay },
  { title: '进行中', tab: 2, icon: R.assetsImagesMineMineIconPaying },
  { title: '已完成', tab: 3, icon: R.assetsImagesMineMineIconDonepay },
  { title: '全部订单', tab: ALL, icon: R.assetsImagesMineIconMyAllOrder },
];

export const MyOrderWidget = () => (
  <MineSection title="我的订单">
    <View style={styles.row}>
      {SHORTCUTS.map(({ title, tab, icon }) => (
        <Fragment key={tab}>
          {tab === ALL &&
            ImageUtil.loadAssetImage(R.assetsImagesMineIconNewMineRight, { width: w(20), height: w(60) })}
          <Pressable
            accessibilityRole="button"
            style={styles.shortcut}
            onPress={() => openOrders(tab, title)}
          >
            <View style={styles.item}>
              <Icon name={icon} size={32} />
              <Text style={styles.title}>{title}</Text>
              {tab === TO_PAY && <UnpaidBadge />}
            </View>
          </Pressable>
        </Fragment>
      ))}
    </View>
  </MineSection>
);

function UnpaidBadge() {
  const count = useSelector(useModel(RootViewModel), it => it.toBePaidOrderNum);
  if (count <= 0) return null;
  const [width, top, right] = count < 10 ? [16, -1, 3] : count < 100 ? [20, -2, -1] : [25, -2, -4];
  return (
    <View style={[styles.badge, { top: w(top), right: w(right) }]}>
      <View style={[styles.countBox, { width: w(width) }]}>
        <Text style={styles.count}>{count < 100 ? count : '99+'}</Text>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: w(4) },
  shortcut: { flex: 1, alignItems: 'center', paddingVertical: w(16) },
  item: { alignItems: 'center', gap: w(6), minWidth: w(52) },
  title: { color: AppColors.grey33, fontSize: sp(12) },
  badge: { position: 'absolute', padding: 1, borderRadius: w(9), backgroundColor: AppColors.white },
  countBox: {
    alignItems: 'center',
    justifyContent: 'center',
    height: w(16),
    borderRadius: w(20),
    backgroundColor: AppColors.red,
  },
  count: {
    color: AppColors.white,
    fontSize: sp(11),
    fontWeight: FontWeightExt.medium,
    lineHeight: sp(11) * 1.1,
  },
}));
