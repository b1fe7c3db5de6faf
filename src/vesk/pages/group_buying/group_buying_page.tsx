/*
 * Draws the group-buying page: a title bar over a background picture, then two tabs with a list
 * each. Every list reports its scroll offset through its own shared value, created in `Body`.
 * `GroupBuyingOpacityWidget` reads both offsets and the tab position, and fades the lower
 * background picture to match. These values change on the UI thread or in scroll handlers, so
 * scrolling does not render the page again.
 */
import { Pressable, Text, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { clamp } from '@/platform/clamp';
import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R as BaseR } from '@/vesk_base/res/r';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ScaledTabBar } from '@/vesk_base/widgets/tabs/scaled_tab_bar';
import { ScaledTabView } from '@/vesk_base/widgets/tabs/scaled_tab_view';

import { R } from '../../res/r';
import { GroupBuyingMyBuyingList, RecommendList } from './group_buying_lists';

/**
 * The order matters: `renderPage` gives index 0 the recommendations and any other index the user's
 * own orders, and the fading background also assumes exactly two tabs.
 */
const TABS = ['推荐', '我的拼'];
/**
 * In design pixels, so each use goes through `w`. The upper picture spans the inset, the title and
 * the tabs: with an inset of 47 and a scale of 1, 47 + 44 + 48 = 139.
 */
const [TITLE_HEIGHT, TABS_HEIGHT, FADE_DISTANCE] = [44, 48, 154];

/** Group buys with a deadline: those on offer, and the user's own. */
export class GroupBuyingPage extends BaseScaffoldState {
  override get bgColor() {
    return AppColors.greyF7;
  }

  /**
   * The arrow function keeps `this` bound to the page when the back button calls it later.
   */
  override buildBody() {
    return <Body onBack={() => this.close()} />;
  }
}

function Body({ onBack }: { onBack: () => void }) {
  const { top, bottom } = useSafeAreaInsets();
  // One offset per tab, so that each list's position is still known after the user has switched to
  // the other tab.
  const recommended = useSharedValue(0);
  const mine = useSharedValue(0);
  // Base for both label styles, so the selected tab differs from the other only in its weight.
  const label = { fontSize: sp(16), color: AppColors.white };
  // Later siblings are painted over earlier ones, so the background comes first and the fading
  // picture comes before the tab bar. The back button is positioned absolutely, which keeps the
  // title centred on the full width.
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
      <StatusBar barStyle="light-content" />
      <View style={styles.background}>
        {ImageUtil.loadAssetImage(R.assetsImagesMineGroupBuyingBgTop, {
          width: '100%',
          height: top + w(TITLE_HEIGHT + TABS_HEIGHT),
          fit: 'fill',
        })}
      </View>
      <View style={styles.titleBar}>
        <Text accessibilityRole="header" style={styles.title}>
          限时拼购
        </Text>
        <Pressable accessibilityRole="button" accessibilityLabel="返回" style={styles.back} onPress={onBack}>
          {ImageUtil.loadAssetImage(BaseR.libAssetsIcBack, {
            width: w(40),
            height: w(40),
            color: AppColors.white,
            package: 'vesk_base',
          })}
        </Pressable>
      </View>
      <ScaledTabView
        length={TABS.length}
        initialIndex={0}
        renderTabBar={controller => (
          <>
            <GroupBuyingOpacityWidget position={controller.position} first={recommended} second={mine} />
            <View style={styles.tabBar}>
              <ScaledTabBar
                controller={controller}
                labels={TABS}
                labelStyle={{ ...label, fontWeight: '600' }}
                unselectedLabelStyle={label}
                labelPadding={styles.tab}
                indicator={<View style={styles.indicator} />}
              />
            </View>
          </>
        )}
        renderPage={index =>
          index === 0 ? <RecommendList offset={recommended} /> : <GroupBuyingMyBuyingList offset={mine} />
        }
      />
    </View>
  );
}

/** The position between the two tabs, and the scroll position of each tab's list. */
type OpacityProps = Record<'position' | 'first' | 'second', SharedValue<number>>;

/** The coloured background below the tabs; it fades as the visible list scrolls up. */
function GroupBuyingOpacityWidget({ position, first, second }: OpacityProps) {
  // Computed outside the animated style, whose function runs on the UI thread and captures just
  // the resulting number.
  const distance = w(FADE_DISTANCE);
  const fading = useAnimatedStyle(() => {
    // Halfway through a swipe the second list takes over: at position 0.4 the first offset counts,
    // at 0.5 the second.
    const offset = position.get() < 0.5 ? first.get() : second.get();
    // With a distance of 154, an offset of 77 gives 0.5. An offset of 200 would give about -0.3
    // and a bounce to -20 about 1.13, so both are clamped to the valid range.
    return { opacity: clamp(1 - offset / distance, 0, 1) };
  });
  return (
    <Animated.View style={[styles.fading, fading]}>
      {ImageUtil.loadAssetImage(R.assetsImagesMineGroupBuyingBgBottom, {
        width: '100%',
        height: distance,
        fit: 'fill',
      })}
    </Animated.View>
  );
}

/**
 * `fading` starts right where the tab bar's 48 design pixels end. It takes no touches, so that the
 * picture cannot swallow taps or drags meant for a list.
 */
const styles = scaledStyles(() => ({
  page: { flex: 1 },
  background: { position: 'absolute', top: 0, left: 0, right: 0 },
  fading: { position: 'absolute', top: w(TABS_HEIGHT), left: 0, right: 0, pointerEvents: 'none' },
  titleBar: { height: w(TITLE_HEIGHT), alignItems: 'center', justifyContent: 'center' },
  title: { color: AppColors.white, fontSize: sp(20) },
  back: { position: 'absolute', left: 0, width: w(90), height: w(TITLE_HEIGHT), justifyContent: 'center' },
  tabBar: { height: w(TABS_HEIGHT), justifyContent: 'center' },
  tab: { height: w(32), paddingHorizontal: w(16) },
  indicator: { width: sp(16), height: w(3), borderRadius: w(2), backgroundColor: AppColors.white },
}));
