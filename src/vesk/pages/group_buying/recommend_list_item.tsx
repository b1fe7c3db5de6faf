/*
 * Draws the card of one group buy on offer, with a close button that opens a menu of two ways to
 * dislike it. Whether the group buy still runs is worked out from the clock on each render, and
 * almost everything else follows from that: header, tag, missing count and button. When the
 * countdown ends, `onEnd` redraws the card in its ended form. The dislikes go the other way, from
 * the menu through the callbacks to the parent.
 */
import { useRef } from 'react';
import { Pressable, Text, View, type ViewStyle } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { yuanAsSent } from '@/vesk_base/utils/money';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { PopupMenu } from '@/vesk_base/widgets/popup/popup_menu';
import { PriceText } from '@/vesk_base/widgets/price_text';

import type { RecommendData } from '../../entity/group_buying/group_buying_recommend_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';
import { GroupBuyingCountdownWidget, useIsRunning } from './group_buying_countdown_widget';
import { GroupBuyingItemContainer, GroupBuyingStatusWidget, ProductPicture } from './item_views';

/**
 * The callbacks take no id: the parent has already bound them to the row, so the card and its menu
 * need not know which one it is.
 */
interface Dislikes {
  onUnlikeItem: () => void;
  onUnlikeCategory: () => void;
}

/** A group buy that the user may join. */
export function RecommendListItem({ data, ...dislikes }: { data: RecommendData } & Dislikes) {
  const { endDate, hasJoined, missingNum, skuInfo } = data;
  // False for a null `endDate`, so `endDate!` below is only reached with a real number.
  const [isRunning, onEnd] = useIsRunning(endDate);
  // Also decides where the close button goes, since the tag and the button share the top right
  // corner.
  const showsTag = isRunning && hasJoined;
  // Once the group buy has ended, the header shrinks from 32 to 12 design pixels, and a plain text
  // replaces the button, so the card no longer offers a way to the order page. The missing count
  // is compared with 0 instead of being used as the condition itself, because React Native would
  // try to render a bare 0 outside a `Text`.
  return (
    <GroupBuyingItemContainer>
      <View style={isRunning ? styles.header : styles.noHeader}>
        {isRunning && <GroupBuyingCountdownWidget endDate={endDate!} onEnd={onEnd} />}
      </View>
      <View style={styles.content}>
        <ProductPicture url={skuInfo?.imageUrl} size={124} />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={styles.title}>
            {skuInfo?.name}
          </Text>
          <View style={styles.offer}>
            {isRunning && missingNum > 0 && (
              <Text style={styles.progress}>
                还差<Text style={AppTheme.grey3312}>{missingNum}</Text>件拼成
              </Text>
            )}
            <View style={styles.priceLine}>
              <Price yuan={skuInfo?.price ?? null} />
              {isRunning ? (
                <GradientBgButton
                  width={w(88)}
                  height={w(32)}
                  fontSize={sp(14)}
                  title={hasJoined ? '再来一单' : '立即拼购'}
                  onTap={() => void NavigatorUtils.push('/groupBuyingOrderDetail')}
                />
              ) : (
                <Text style={AppTheme.grey9914}>已结束</Text>
              )}
            </View>
          </View>
        </View>
      </View>
      {showsTag && <GroupBuyingStatusWidget label="已参团" tone="open" />}
      <CloseButton {...dislikes} style={showsTag ? styles.belowTag : styles.inCorner} />
    </GroupBuyingItemContainer>
  );
}

/**
 * Only null hides the price; a price of 0 is still shown. The empty `View` stands in for it so
 * that `space-between` keeps the button on the right.
 */
const Price = ({ yuan }: { yuan: number | null }) =>
  yuan === null ? (
    <View />
  ) : (
    <PriceText amount={yuanAsSent(yuan)} sizes={[12, 22, 14]} style={AppTheme.redFF1912Bold} />
  );

function CloseButton({ onUnlikeItem, onUnlikeCategory, style }: Dislikes & { style: ViewStyle }) {
  // The menu is anchored to this view. `button.current!` holds because `openMenu` runs only from a
  // press on the mounted button.
  const button = useRef<View>(null);
  // Each menu item carries its own `choose` callback.
  const entry = (title: string, icon: string, height: number, choose: () => void) => ({
    title,
    image: ImageUtil.loadAssetImage(icon, { width: w(24), height: w(height) }),
    textStyle: styles.menuText,
    choose,
  });
  const openMenu = () =>
    new PopupMenu({
      items: [
        entry('不喜欢此款', R.assetsImagesHomeGroupBuyingDislikedIcon, 25, onUnlikeItem),
        entry('不推荐此类', R.assetsImagesHomeGroupBuyingNotRecommendedIcon, 24, onUnlikeCategory),
      ],
      // Calls the callback stored on the chosen item, so the order of the items can change without
      // touching this line.
      onClickMenu: it => it.choose(),
    }).show(button.current!);
  return (
    <Pressable
      ref={button}
      accessibilityRole="button"
      accessibilityLabel="不感兴趣"
      style={[styles.close, style]}
      onPress={openMenu}
    >
      <Icon name={R.assetsImagesHomeGroupBuyingCloseIcon} size={14} />
    </Pressable>
  );
}

/**
 * The tag is 20 design pixels high, so `belowTag` starts at 27 to leave a gap under it. The
 * padding of `close` enlarges the touch area around the small icon. The title ends 30 from the
 * card's edge, 12 of padding plus 18 of margin, which keeps long names from running under that
 * icon.
 */
const styles = scaledStyles(() => ({
  header: { height: w(32), justifyContent: 'center', paddingLeft: w(12) },
  noHeader: { height: w(12) },
  content: { flexDirection: 'row', gap: w(12), paddingHorizontal: w(12), paddingBottom: w(12) },
  texts: { flex: 1, justifyContent: 'space-between' },
  title: { ...AppTheme.grey3316, marginRight: w(18) },
  offer: { gap: w(4) },
  progress: { ...AppTheme.grey9912, textAlign: 'right' },
  priceLine: { height: w(32), flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  close: { position: 'absolute', right: w(3), padding: w(9) },
  inCorner: { top: 0 },
  belowTag: { top: w(27) },
  menuText: { color: AppColors.black, fontSize: 12 },
}));
