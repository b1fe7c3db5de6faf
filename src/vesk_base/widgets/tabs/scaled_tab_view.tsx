import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Platform } from 'react-native';
import { TabView } from 'react-native-tab-view';

import { screen } from '@/platform/screen';

import { TabController } from './tab_controller';
import { TAB_PAGES } from './tab_pages_style';

interface Props {
  /** The number of tabs. Must not change after mounting, like `initialIndex`. */
  length: number;
  initialIndex: number;
  /** Renders the tab bar above the pages, usually a `ScaledTabBar`. */
  renderTabBar: (controller: TabController) => ReactNode;
  /** Renders a page. It is mounted when it first becomes visible, and stays mounted. */
  renderPage: (index: number) => ReactNode;
  swipeEnabled?: boolean;
  /** Called when another tab is selected: after a tap, or halfway through a swipe. */
  onTabChange?: (index: number) => void;
}

/** Whether the position during a swipe is known. On phones, the native pager only reports the selected page. */
const reportsPosition = Platform.OS === 'web';

/** Swipeable pages with a tab bar that follows them. */
export function ScaledTabView({
  length,
  initialIndex,
  renderTabBar,
  renderPage,
  swipeEnabled = true,
  onTabChange,
}: Props) {
  const [controller] = useState(() => new TabController(length, initialIndex));
  const [index, setIndex] = useState(initialIndex);
  const [routes] = useState(() => Array.from({ length }, (_, it) => ({ key: String(it) })));
  const isSwiped = useRef(false);
  const isFollowing = useRef(false);

  // Changes the page after a tap on the tab bar. Also resets `isSwiped`: after a swipe beyond the first or last page,
  // which moves nothing, no other event does that.
  useEffect(
    () =>
      controller.addListener(() => {
        if (isFollowing.current) return;
        isSwiped.current = false;
        setIndex(controller.index);
      }),
    [controller],
  );

  useEffect(() => controller.addListener(() => onTabChange?.(controller.index)), [controller, onTabChange]);

  return (
    <TabView
      lazy
      swipeEnabled={swipeEnabled}
      style={TAB_PAGES}
      initialLayout={{ width: screen.width }}
      navigationState={{ index, routes }}
      onIndexChange={to => {
        setIndex(to);
        if (!reportsPosition) controller.animateTo(to);
      }}
      onSwipeStart={() => (isSwiped.current = true)}
      renderScene={({ route }) => renderPage(Number(route.key))}
      renderTabBar={({ position }) => (
        <>
          {reportsPosition && (
            <Follower
              position={position as Animated.Value}
              onMove={place => {
                if (!isSwiped.current) return;
                isFollowing.current = true;
                controller.follow(place);
                isFollowing.current = false;
                if (Number.isInteger(place)) isSwiped.current = false;
              }}
            />
          )}
          {renderTabBar(controller)}
        </>
      )}
    />
  );
}

function Follower({ position, onMove }: { position: Animated.Value; onMove: (place: number) => void }) {
  const move = useRef(onMove);
  useEffect(() => {
    const listener = position.addListener(({ value }) => move.current(value));
    return () => position.removeListener(listener);
  }, [position]);
  // An empty view that uses `position`: an `Animated.Value` without a view is not updated, and calls no listeners.
  return <Animated.View style={{ position: 'absolute', opacity: position }} />;
}
