import type { ComponentProps } from 'react';
import { Dimensions, Image, StyleSheet, Text } from 'react-native';
import { create } from 'react-test-renderer';

import { LoginPrivacyWidget } from '@/vesk/pages/login/login_privacy_widget';
import { LiveChatRow } from '@/vesk_im/pages/live/chat/live_chat_row';

import { boxOf, layOut } from './layout/measures';
import { until } from './until';

const liveRow = { row: { notice: { kind: 'applied', name: '安娜' } }, chat: {} };

const setWidth = (width: number) => {
  const window = { ...Dimensions.get('window'), width };
  Dimensions.set({ window, screen: window });
};

test('rescales a mounted message when a foldable phone is opened', async () => {
  const page = create(<LiveChatRow {...(liveRow as unknown as ComponentProps<typeof LiveChatRow>)} />);
  await until(() => page.toJSON(), 'the row');
  const size = () => StyleSheet.flatten(page.root.findAllByType(Text)[0]!.props.style).fontSize!;
  const folded = size();
  setWidth(750);
  await until(() => size() === 2 * folded, 'larger letters');
  setWidth(375);
  page.unmount();
});

test('keeps a checkbox beside its text when scaled lengths are fractions, as on most Android phones', async () => {
  setWidth(360);
  const page = create(<LoginPrivacyWidget agreed={false} onAgreeChanged={() => {}} />);
  await until(() => page.toJSON(), 'the line');
  layOut(page);
  const [box, text] = [Image, Text].map(it => boxOf(page.root.findAllByType(it)[0]!));
  expect(text!.x).toBeGreaterThan(box!.x);
  setWidth(375);
  page.unmount();
});
