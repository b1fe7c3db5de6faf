/*
 * Draws the card of one order. `lookOf` derives the tag, texts, amounts and action from the
 * order's statuses, while the device's clock decides whether the countdown still runs. The header,
 * the rest of the card and the pay button all lead to `onOpen`; the outlined buttons have handlers
 * of their own. When the countdown reaches zero, `onEnd` redraws the card, which then leaves the
 * countdown out, but the order's data stays as it was.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { yuanAsSent } from '@/vesk_base/utils/money';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';

import type { MyBuyingData } from '../../entity/group_buying/group_buying_my_buying_entity';
import { AppTheme } from '../../res/theme/app_theme';
import { GroupBuyingCountdownWidget, useIsRunning } from './group_buying_countdown_widget';
import { GroupBuyingItemContainer, GroupBuyingStatusWidget, ProductPicture } from './item_views';
import { lookOf } from './my_buying_look';

/** Does nothing, since the server has no endpoint for it. Without a handler, a tap would open the order instead. */
const confirmReceipt = () => {};

/** The user's order in a group buy. The button to pay opens the order's page. */
export function MyBuyingListItem({ data, onOpen }: { data: MyBuyingData; onOpen: () => void }) {
  const { orderNo, endDate, skuInfo, buyCount } = data;
  // `unpaid` and `refund` are undefined unless they are above zero, so the checks against
  // undefined below never let an amount of 0 through.
  const { status, serveText, hasCountdown, action, unpaid, refund } = lookOf(data);
  // A null `endDate` counts as already ended. That is why `endDate!` below is sound: it is reached
  // only while `isRunning` is true.
  const [isRunning, onEnd] = useIsRunning(endDate);
  // Shown twice, under the product and beside the action button. Without an amount this is
  // `false`, which React renders as nothing.
  const unpaidLine = unpaid !== undefined && (
    <Text style={styles.unpaid}>{`待付￥${yuanAsSent(unpaid)}`}</Text>
  );
  // With nested pressables the innermost one takes the touch, so a button's tap does not also open
  // the order through the card. The countdown needs both conditions, since the status may still
  // say that the group buy is under way after its end date has passed. The `View` around the
  // second unpaid line stays even when empty: `space-between` then has a left-hand child and keeps
  // the button on the right.
  return (
    <GroupBuyingItemContainer>
      {/* `accessible` would hide the buttons inside from VoiceOver, so only the header is a link for screen readers */}
      <Pressable accessible={false} tabIndex={-1} onPress={onOpen}>
        <Pressable accessibilityRole="link" style={styles.header} onPress={onOpen}>
          <Text style={AppTheme.grey3312}>订单编号</Text>
          <View style={styles.numberLine}>
            <Text style={AppTheme.grey3312}>{orderNo}</Text>
            <Text style={AppTheme.orangeA94F12}>{serveText}</Text>
          </View>
          {status && <GroupBuyingStatusWidget {...status} />}
        </Pressable>
        <View style={styles.content}>
          {hasCountdown && isRunning && <GroupBuyingCountdownWidget endDate={endDate!} onEnd={onEnd} />}
          <View style={styles.product}>
            <ProductPicture url={skuInfo?.imageUrl} size={100} />
            <View style={styles.texts}>
              <Text numberOfLines={2} style={AppTheme.grey3316}>
                {skuInfo?.name}
              </Text>
              <Text style={AppTheme.grey9912}>{`共${buyCount ?? 0}件`}</Text>
            </View>
          </View>
          {unpaidLine}
        </View>
        <View style={styles.actions}>
          <View>{unpaidLine}</View>
          {action === 'buyOneMore' && (
            <OutlineButton
              text="再来一单"
              onPress={() => void NavigatorUtils.push('/groupBuyingOrderDetail')}
            />
          )}
          {action === 'confirmReceipt' && <OutlineButton text="确认收货" onPress={confirmReceipt} />}
          {action === 'payOrder' && (
            <GradientBgButton width={w(88)} height={w(32)} fontSize={sp(14)} title="付款" onTap={onOpen} />
          )}
        </View>
        {refund !== undefined && <Text style={styles.refund}>{`已退￥${yuanAsSent(refund)}`}</Text>}
      </Pressable>
    </GroupBuyingItemContainer>
  );
}

/**
 * Has the same 88 by 32 size as the pay button, so the action keeps its place whichever one a card
 * shows.
 */
const OutlineButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" style={styles.outlineButton} onPress={onPress}>
    <Text style={AppTheme.theme13Med}>{text}</Text>
  </Pressable>
);

/**
 * `actions` has a fixed height, so the row and its top border remain on a card without any action.
 * `content` has only a minimum height and grows with the countdown and the unpaid line.
 */
const styles = scaledStyles(() => ({
  header: {
    height: w(56),
    justifyContent: 'center',
    gap: w(2),
    paddingHorizontal: w(12),
    backgroundColor: AppColors.white,
    boxShadow: '0 2px 6px #0000000A',
  },
  numberLine: { flexDirection: 'row', justifyContent: 'space-between' },
  content: { minHeight: w(124), gap: w(10), padding: w(12) },
  product: { flexDirection: 'row', gap: w(12) },
  texts: { flex: 1, gap: w(8) },
  unpaid: { ...AppTheme.redFF1912Bold, textAlign: 'right' },
  actions: {
    height: w(56),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: w(12),
    borderTopWidth: 0.5,
    borderTopColor: AppColors.greyEE,
  },
  outlineButton: {
    width: w(88),
    height: w(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: AppColors.theme,
    borderRadius: w(16),
  },
  refund: { ...AppTheme.theme12, paddingHorizontal: w(12), paddingBottom: w(12), textAlign: 'right' },
}));
