/*
 * Builds the default header and footer of lists and registers them in `refreshViews`, from which
 * `SmartRefresher` takes them when a page passes none. The header only hands icons and colours to
 * the water drop, which picks one by refresh status. The footer gets its load status from
 * `LoadFooter` and turns it into an icon and a text. A tap on a failed footer goes back to the
 * controller of the surrounding refresher.
 */
import { useContext } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import type { LoadStatus } from '../../view_model/refresh_controller';
import { type LoadMoreOptions, refreshViews } from '../refresh_views';
import { FooterPlace, LoadFooter } from './load_footer';
import { RefreshHeaderWidget } from './refresh_header_widget';
import { RefreshIcon } from './refresh_icon';
import { useRefresher } from './refresher';
import { WaterDropHeaderFreeStyle } from './water_drop_header_free_style';

const PRIMARY = AppColors.theme;
const WHITE = AppColors.white;
const FAILED = '#9E9E9E';
const FOOTER = AppColors.grey99;

/** Creates the app's default header and footer for lists. */
export class VeskSmartRefresher {
  static refreshWidget({ isPrimaryColor = true } = {}) {
    // The icon lies on the drop, so it takes the opposite colour: white on a primary drop, primary
    // on a white one.
    const [color, iconColor] = isPrimaryColor ? [PRIMARY, WHITE] : [WHITE, PRIMARY];
    return (
      <WaterDropHeaderFreeStyle
        waterDropColor={color}
        idleIcon={<RefreshIcon name="arrows" size={15} color={iconColor} />}
        refreshingChild={<RefreshHeaderWidget isPrimaryColor={isPrimaryColor} />}
        completedChild={<RefreshIcon name="check" size={24} color={color} />}
        failedChild={
          <View style={styles.failure}>
            <RefreshIcon name="cross" size={w(16)} color={FAILED} />
            <Text style={styles.failureText}>刷新失败</Text>
          </View>
        }
      />
    );
  }

  static loadWidget({ loadStyle = 'showWhenLoading', ...texts }: LoadMoreOptions = {}) {
    return (
      <LoadFooter loadStyle={loadStyle}>{status => <LoadState status={status} {...texts} />}</LoadFooter>
    );
  }
}

/** Replaces the placeholders in `refreshViews`. */
export function installRefreshViews() {
  // `SmartRefresher` reads these entries while it renders, so this has to run before the first
  // list that relies on the defaults. The two methods are stored without their class and must not
  // use `this`.
  refreshViews.busy = ({ size }) => <RefreshHeaderWidget isPrimaryColor size={size} />;
  refreshViews.header = VeskSmartRefresher.refreshWidget;
  refreshViews.footer = VeskSmartRefresher.loadWidget;
}

/**
 * `loading` has no entry because it shows a spinner instead, and `noMore` shows its text alone.
 */
const ICONS = { idle: 'arrowUp', canLoading: 'arrows', failed: 'error' } as const;

function LoadState({
  status,
  loadingText = '加载中...',
  noDataText = '暂时没有更多数据',
  idleText = '上拉加载',
  canLoadingText = '上拉加载',
  failedText = '加载失败',
}: LoadMoreOptions & { status: LoadStatus }) {
  const { controller, isHorizontal } = useRefresher();
  // `SmartRefresher` renders the footer twice: as the end of the list, and behind the list for the
  // pull. Only the copy in the list may become a button.
  const canRetry = useContext(FooterPlace) === 'list' && status === 'failed';
  const text = {
    idle: idleText,
    canLoading: canLoadingText,
    loading: loadingText,
    noMore: noDataText,
    failed: failedText,
  }[status];

  return (
    <Pressable
      accessibilityRole={canRetry ? 'button' : 'none'}
      disabled={!canRetry}
      aria-live="polite"
      style={{
        flex: 1,
        flexDirection: isHorizontal ? 'column' : 'row',
        alignItems: 'center',
        justifyContent: 'center',
        gap: isHorizontal ? w(6) : w(16),
      }}
      onPress={() => controller.requestLoading()}
    >
      {status === 'loading' && <ActivityIndicator size={w(18)} color={FOOTER} />}
      {status in ICONS && (
        <RefreshIcon name={ICONS[status as keyof typeof ICONS]} size={w(18)} color={FOOTER} />
      )}
      <Text style={styles.footerText}>{text}</Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  failure: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  failureText: { color: FAILED, fontSize: 14 },
  footerText: { color: FOOTER, fontSize: sp(12) },
}));
