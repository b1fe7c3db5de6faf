import { FlashList } from '@shopify/flash-list';
import {
  cloneElement,
  type ReactElement,
  type ReactNode,
  useCallback,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedRef, useAnimatedStyle } from 'react-native-reanimated';

import { ExposureArea } from '@/exposure/exposure_area';
import { clamp } from '@/platform/clamp';

import { NetworkImageUtil } from '../../utils/network_image';
import type { RefreshController } from '../../view_model/refresh_controller';
import { BottomInset } from '../bottom_inset';
import { refreshViews } from '../refresh_views';
import { ListFooter } from './load_footer';
import { createPullGesture } from './pull_gesture';
import { HEADER_EXTENT } from './refresh_flow';
import { RefreshScrollView } from './refresh_scroll_view';
import { type ListStart, Refresher, RefresherContext } from './refresher';
import { useBrowserPull } from './use_browser_pull';

interface Props {
  controller: RefreshController;
  /** If it is missing, the list has no pull-to-refresh. */
  onRefresh?: () => unknown;
  /** If it is missing, the list does not load more at its end. */
  onLoading?: () => unknown;
  /** By default the app's own header. */
  header?: ReactNode;
  /** By default the app's own footer. Others have to be wrapped in a `LoadFooter`. */
  footer?: ReactNode;
  /** The distance to the end at which the list loads more automatically. */
  loadAhead?: number;
  /** True if the list reaches the bottom of the screen, and needs space for the home indicator at its end. */
  reachesBottom?: boolean;
  style?: StyleProp<ViewStyle>;
  /** One FlashList, FlatList, SectionList or ScrollView. */
  children: ReactElement<ScrollViewProps & { inverted?: boolean | null }>;
}

/** Must not be created on each render: a list remounts all its rows if it gets another function. */
const renderScrollComponent = (props: ScrollViewProps) => <RefreshScrollView {...props} />;

/** By default, FlashList keeps its first row in place, so that new rows above it would be outside of the screen. */
const FROM_THE_TOP = { maintainVisibleContentPosition: { disabled: true } };

/** Adds pull-to-refresh to a list, and loads more at its end. */
export function SmartRefresher({
  controller,
  onRefresh,
  onLoading,
  header = refreshViews.header({ isPrimaryColor: true }),
  footer = refreshViews.footer({}),
  loadAhead = 15,
  reachesBottom,
  style,
  children: list,
}: Props) {
  const start = list.props.horizontal ? 'left' : list.props.inverted ? 'bottom' : 'top';
  const listRef = useAnimatedRef<ScrollView>();
  const [refresher] = useState(() => new Refresher(controller, start, listRef));
  const { flow, pull } = refresher;
  const frame = useRef<View>(null);

  const refresh =
    onRefresh &&
    (() => {
      NetworkImageUtil.retryFailed();
      return onRefresh();
    });
  useEffect(() => flow.setTasks({ onRefresh: refresh, onLoading, loadAhead }));
  useEffect(() => flow.start(), [flow]);

  const canRefresh = !!onRefresh;
  const canLoad = !!onLoading;
  const gesture = useMemo(
    () => createPullGesture(refresher, { canRefresh, canLoad }),
    [refresher, canRefresh, canLoad],
  );
  useBrowserPull(frame, refresher, { canRefresh, canLoad });

  const contentStyle = useAnimatedStyle(() => shift(start, pull.get()));
  // The header moves with the list up to its own height, and then stops.
  const headerStyle = useAnimatedStyle(() => shift(start, clamp(pull.get(), 0, HEADER_EXTENT)));
  const rows = useKeptRows(list.props as Rows);
  const clip = useCallback(() => frame.current?.getBoundingClientRect(), []);
  const end = (
    <>
      {canLoad && footer}
      {reachesBottom && <BottomInset />}
    </>
  );
  const room = start === 'left' ? undefined : { flex: 1 };

  return (
    <RefresherContext value={refresher}>
      <GestureDetector gesture={gesture} touchAction="manipulation">
        <View ref={frame} collapsable={false} style={[{ overflow: 'hidden' }, room, style]}>
          {canRefresh && <Animated.View style={[BEFORE[start], headerStyle]}>{header}</Animated.View>}
          {canLoad && (
            <Animated.View aria-hidden style={[BEHIND[start], contentStyle]}>
              {footer}
            </Animated.View>
          )}
          <Animated.View style={[room, contentStyle]}>
            <ExposureArea clip={clip}>
              <ListFooter value={end}>
                {list.type === ScrollView ? (
                  <RefreshScrollView {...list.props} />
                ) : (
                  cloneElement(list, {
                    renderScrollComponent,
                    ...(list.type === FlashList && { ...FROM_THE_TOP, ...rows }),
                  } as object)
                )}
              </ListFooter>
            </ExposureArea>
          </Animated.View>
        </View>
      </GestureDetector>
    </RefresherContext>
  );
}

interface Rows {
  renderItem?: unknown;
  extraData?: unknown;
}

/**
 * FlashList renders all rows again if it gets another `renderItem`, which stutters if a page arrives during a swipe. If
 * the page sets `extraData`, this keeps the old function until `extraData` changes.
 */
function useKeptRows({ renderItem, extraData }: Rows): Rows {
  const { width, height } = useWindowDimensions();
  const [kept, keep] = useState({ renderItem, extraData, width, height });
  if (extraData === undefined) return {};
  if (kept.extraData === extraData && kept.width === width && kept.height === height)
    return { renderItem: kept.renderItem };
  keep({ renderItem, extraData, width, height });
  return { renderItem };
}

/** The style that moves a view away from the start of the list. */
function shift(start: ListStart, distance: number): ViewStyle {
  'worklet';
  if (start === 'left') return { transform: [{ translateX: distance }] };
  return { transform: [{ translateY: start === 'top' ? distance : -distance }] };
}

const across: ViewStyle = { position: 'absolute', left: 0, right: 0 };
const along: ViewStyle = { position: 'absolute', top: 0, bottom: 0 };

const BEFORE: Record<ListStart, ViewStyle> = {
  top: { ...across, bottom: '100%' },
  bottom: { ...across, top: '100%' },
  left: { ...along, right: '100%' },
};

const BEHIND: Record<ListStart, ViewStyle> = {
  top: BEFORE.bottom,
  bottom: BEFORE.top,
  left: { ...along, left: '100%' },
};
