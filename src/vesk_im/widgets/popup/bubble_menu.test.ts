import type { View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';

import { createBubbleMenu } from './bubble_menu';

it('shows once however often it is opened, and tells once of each end', () => {
  const anchor = { measureInWindow: answer => answer(100, 300, 80, 40) } as View;
  const onDismiss = jest.fn();
  const menu = createBubbleMenu({ items: [{ title: '删除', userInfo: 1 }], onClickMenu() {}, onDismiss });
  menu.show(anchor);
  menu.show(anchor);
  expect(overlay.entries).toHaveLength(1);
  overlay.handleBack();
  menu.dismiss();
  expect(overlay.entries).toHaveLength(0);
  expect(onDismiss).toHaveBeenCalledTimes(2);
});
