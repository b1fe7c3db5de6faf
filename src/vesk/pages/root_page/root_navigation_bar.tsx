import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { RootTab, type RootViewModel, TAB_NAMES } from '../../view_model/root_view_model';
import { TwoStateIcon } from '../../widgets/icon';

const TABS = [
  {
    tab: RootTab.home,
    icon: R.assetsImagesRootIcTabHome,
    selected: R.assetsImagesRootIcTabHomeSelected,
  },
  {
    tab: RootTab.messages,
    icon: R.assetsImagesRootIcTabMsg,
    selected: R.assetsImagesRootIcTabMsgSelected,
  },
  {
    tab: RootTab.mine,
    icon: R.assetsImagesRootIcTabMine,
    selected: R.assetsImagesRootIcTabMineSelected,
  },
];

interface Props {
  model: RootViewModel;
  onPress: (tab: RootTab) => void;
}

export function RootNavigationBar({ model, onPress }: Props) {
  const current = useSelector(model, it => it.currentIndex);
  const unread = useSelector(model, it => it.unreadCount);
  const owes = useSelector(model, it => it.toBePaidOrderNum > 0);
  const { bottom } = useSafeAreaInsets();

  const badges: Record<number, ReactNode> = {
    [RootTab.messages]: unread > 0 && <UnreadBadge count={unread} />,
    [RootTab.mine]: owes && <OrderDot />,
  };
  const notes: Record<number, string> = {
    [RootTab.messages]: unread > 0 ? `，${unread}条未读` : '',
    [RootTab.mine]: owes ? '，有待付款订单' : '',
  };

  return (
    <View accessibilityRole="tablist" style={[styles.bar, { paddingBottom: bottom }]}>
      {TABS.map(({ tab, icon, selected }) => (
        <Pressable
          key={tab}
          accessibilityRole="tab"
          accessibilityLabel={TAB_NAMES[tab] + (notes[tab] ?? '')}
          aria-selected={tab === current}
          style={styles.item}
          onPress={() => onPress(tab)}
        >
          <View>
            <TwoStateIcon off={icon} on={selected} isOn={tab === current} size={28} />
            {badges[tab]}
          </View>
          <Text style={{ fontSize: sp(10), color: tab === current ? AppColors.theme : AppColors.greyBB }}>
            {TAB_NAMES[tab]}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

function UnreadBadge({ count }: { count: number }) {
  const isDigit = count < 10;
  const shape = isDigit
    ? { right: w(-6), minWidth: w(18), height: w(18), borderRadius: w(9) }
    : { right: w(-10), paddingHorizontal: w(3), paddingVertical: w(1.5), borderRadius: w(8) };
  return (
    <View style={[styles.badge, { top: w(-7) }, shape]}>
      <Text style={{ fontSize: sp(11), fontWeight: FontWeightExt.medium, color: AppColors.white }}>
        {count < 100 ? count : '99+'}
      </Text>
    </View>
  );
}

const OrderDot = () => (
  <View
    style={{
      position: 'absolute',
      top: w(2),
      right: w(2),
      padding: w(1),
      borderRadius: w(4),
      backgroundColor: AppColors.white,
    }}
  >
    <View style={{ width: w(6), height: w(6), borderRadius: w(3), backgroundColor: AppColors.red }} />
  </View>
);

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    backgroundColor: AppColors.white,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: AppColors.greyEE,
  },
  // A minimum: on tablets and unfolded phones the icon and the name are higher.
  item: { flex: 1, minHeight: 56, alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AppColors.red,
  },
});
