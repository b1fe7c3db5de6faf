/*
 * Checks that a tap still changes the page after a swipe that ended where it began. The pager and
 * the animation library are replaced by stubs, and the test calls the pager's callbacks itself.
 */
import { act, render } from '@testing-library/react';
import type { TabViewProps } from 'react-native-tab-view';

import { ScaledTabView } from './scaled_tab_view';
import type { TabController } from './tab_controller';

type Pages = TabViewProps<{ key: string }>;

jest.mock('react-native-reanimated', () => ({
  Easing: {},
  // Accepts writes and ignores them, so no animation runs.
  makeMutable: () => ({ set: () => {} }),
  withTiming: () => {},
}));

let pages: Pages;
jest.mock('react-native-tab-view', () => ({
  TabView: (props: Pages) => {
    // Keeps the props of the latest render, so that the test can call the callbacks and read the
    // current index.
    pages = props;
    return props.renderTabBar!({ position: { addListener: () => '', removeListener: () => {} } } as never);
  },
}));

test('changes the page on a tap after a swipe that did not lead to another page', () => {
  let strip!: TabController;
  const renderTabBar = (controller: TabController) => {
    strip = controller;
    return null;
  };
  render(<ScaledTabView length={3} initialIndex={0} renderTabBar={renderTabBar} renderPage={() => null} />);
  // No index change follows, so the swipe stays on page 0.
  act(() => pages.onSwipeStart!());
  act(() => strip.animateTo(2));
  expect(pages.navigationState.index).toBe(2);
});
