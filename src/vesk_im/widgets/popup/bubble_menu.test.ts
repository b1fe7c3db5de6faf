/*
 * Checks, by the entries of the shared overlay, that a menu shown twice and then closed by the
 * back action leaves nothing open.
 */
import type { View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';

import { createBubbleMenu } from './bubble_menu';

it('opens only one menu for two calls, and calls `onDismiss` each time it closes', () => {
  // Answers at once with a fixed position and size, so no view has to be rendered.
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
