import { create } from 'react-test-renderer';

import { ScaledTabView } from '@/vesk_base/widgets/tabs/scaled_tab_view';
import type { TabController } from '@/vesk_base/widgets/tabs/tab_controller';

import { until } from './until';

test('the strip of tabs goes along with a swipe of the pages', async () => {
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
  // The way of the finger stays with the native views (AnimatedWithChildren.js); only what comes of it is told.
  tell('onPageScrollStateChanged', { pageScrollState: 'dragging' });
  tell('onPageSelected', { position: 1 });
  tell('onPageScrollStateChanged', { pageScrollState: 'idle' });
  expect(strip.index).toBe(1);
  page.unmount();
});
