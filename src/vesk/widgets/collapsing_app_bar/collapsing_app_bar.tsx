import { createContext, type ReactElement, type ReactNode, useContext } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { StatusBar } from '@/platform/view/status_bar';

import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import {
  backgroundOpacity,
  backgroundTop,
  collapsedBy,
  type Extents,
  type HeaderCollapseMode,
  pictureProgress,
  toolbarOpacity,
} from './collapse';

interface Props {
  /** A `FlexibleHeaderBackground`. */
  flexibleSpace: ReactNode;
  expandedHeight: number;
  /** Includes the status bar. */
  toolbarHeight: number;
  /** The content of the collapsed bar, below the status bar. */
  customWidget: ReactNode;
  /** The picture behind the collapsed bar, a file of the base package. */
  customBgIcon: string;
  /** Set by a `SmartRefresher` around the bar. */
  renderScrollComponent?: (props: ScrollViewProps) => ReactElement;
  /** The scrolling content below the bar. */
  children: ReactNode;
}

const fastOutSlowIn = Easing.bezierFn(0.4, 0, 0.2, 1);

const HeaderContext = createContext<(Extents & { scrolled: SharedValue<number> }) | null>(null);

/** A scroll view whose header shrinks to a bar that stays at the top. */
export function CollapsingAppBar({
  flexibleSpace,
  expandedHeight,
  toolbarHeight,
  renderScrollComponent = props => <ScrollView {...props} />,
  children,
  ...toolbar
}: Props) {
  const scrolled = useSharedValue(0);
  const extents = { minExtent: toolbarHeight, maxExtent: Math.max(expandedHeight, toolbarHeight) };
  return (
    <HeaderContext value={{ ...extents, scrolled }}>
      <View style={styles.page}>
        <StatusBar barStyle="dark-content" />
        <CollapsingToolbar {...toolbar} />
        {renderScrollComponent({
          scrollEventThrottle: 16,
          onScroll: event => scrolled.set(event.nativeEvent.contentOffset.y),
          children: (
            <>
              <View accessibilityRole="header" style={[styles.header, { height: extents.maxExtent }]}>
                {flexibleSpace}
              </View>
              {children}
            </>
          ),
        })}
      </View>
    </HeaderContext>
  );
}

function useHeader() {
  const header = useContext(HeaderContext);
  if (!header) throw new Error('This view belongs into a CollapsingAppBar');
  return header;
}

/** The layers of the collapsed bar, which fade in over the header. */
function CollapsingToolbar({ customWidget, customBgIcon }: Pick<Props, 'customWidget' | 'customBgIcon'>) {
  const { scrolled, minExtent, maxExtent } = useHeader();
  const { top } = useSafeAreaInsets();
  const bar = useAnimatedStyle(() => {
    const isCollapsed = scrolled.get() >= maxExtent - minExtent;
    return { backgroundColor: isCollapsed ? AppColors.white : 'transparent' };
  });
  const picture = useAnimatedStyle(() => {
    const opacity = toolbarOpacity(scrolled.get(), { minExtent, maxExtent });
    return { opacity: fastOutSlowIn(pictureProgress(opacity)) };
  });
  const content = useAnimatedStyle(() => {
    const opacity = 1 - toolbarOpacity(scrolled.get(), { minExtent, maxExtent });
    // While the bar is invisible, touches have to reach the header below it.
    return { opacity, pointerEvents: opacity === 0 ? 'none' : 'auto' };
  });

  return (
    <Animated.View style={[styles.toolbar, { height: minExtent }, bar]}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.picture, picture]}>
        {ImageUtil.loadAssetImage(customBgIcon, {
          width: '100%',
          height: '100%',
          fit: 'cover',
          package: 'vesk_base',
        })}
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, { top }, content]}>{customWidget}</Animated.View>
    </Animated.View>
  );
}

/** The content of the expanded bar. */
export function FlexibleHeaderBackground(props: { background: ReactNode; collapseMode: HeaderCollapseMode }) {
  const { scrolled, minExtent, maxExtent } = useHeader();
  const { collapseMode, background } = props;
  const style = useAnimatedStyle(() => {
    const extents = { minExtent, maxExtent };
    const at = scrolled.get();
    // Compensates for the scroll view, which has already moved this view.
    const translateY = backgroundTop(at, extents, collapseMode) + collapsedBy(at, extents);
    return { opacity: backgroundOpacity(at, extents), transform: [{ translateY }] };
  });
  return <Animated.View style={[{ height: maxExtent }, style]}>{background}</Animated.View>;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { overflow: 'hidden', backgroundColor: AppColors.white },
  // First in the tree, so that screen readers read it before the header below it.
  toolbar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  picture: { pointerEvents: 'none' },
});
