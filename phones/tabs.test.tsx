import { create } from 'react-test-renderer';

import { ScaledTabView } from '@/vesk_base/widgets/tabs/scaled_tab_view';
import type { TabController } from '@/vesk_base/widgets/tabs/tab_controller';

import { until } from './until';

test('selects the tab of the page to which the user has swiped', async () => {
  let strip!: TabController;
  const renderTabBar = (controller: TabController) => {
    strip = controller;
    return null;
  };
  const page = create(
    <ScaledTabView length={3} initialIndex={0} renderTabBar={renderTabBar} renderPage={() => null} />,
  );
  await until(() => page.toJSON(), 'the pages');
  const tell = (name: string, nativeEvent: object) =>
    page.root.find(it => String(it.type) === 'RNCViewPager').props[name]({ nativeEvent });
  // A native Animated event handles the swipe's progress (AnimatedWithChildren.js); JavaScript gets only the result.
  tell('onPageScrollStateChanged', { pageScrollState: 'dragging' });
  tell('onPageSelected', { position: 1 });
  tell('onPageScrollStateChanged', { pageScrollState: 'idle' });
  expect(strip.index).toBe(1);
  page.unmount();
});
