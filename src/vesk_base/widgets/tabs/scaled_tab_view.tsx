import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Platform } from 'react-native';
import { TabView } from 'react-native-tab-view';

import { screen } from '@/platform/screen';

import { TabController } from './tab_controller';
import { TAB_PAGES } from './tab_pages_style';

interface Props {
  /** Neither this nor `initialIndex` may change later. */
  length: number;
  initialIndex: number;
  /** The strip above the pages, a `ScaledTabBar` as a rule. */
  renderTabBar: (controller: TabController) => ReactNode;
  /** A page is made when it first shows, and stays. */
  renderPage: (index: number) => ReactNode;
  swipeEnabled?: boolean;
  /** Another tab is selected, by a tap or halfway through a swipe. */
  onTabChange?: (index: number) => void;
}

/** Whether the place of the finger can be heard. Phones keep it to their own views and tell only which page was chosen. */
const isHeard = Platform.OS === 'web';

/** Pages to swipe between, with a strip of tabs that goes along. */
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

  // A tap on the strip moves the pages; it runs by itself meanwhile. It also ends a swipe: one beyond the first or
  // the last page moves nothing, so nothing else tells that it is over.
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
        if (!isHeard) controller.animateTo(to);
      }}
      onSwipeStart={() => (isSwiped.current = true)}
      renderScene={({ route }) => renderPage(Number(route.key))}
      renderTabBar={({ position }) => (
        <>
          {isHeard && (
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
  // A value moves only when a view depends on it.
  return <Animated.View style={{ position: 'absolute', opacity: position }} />;
}
