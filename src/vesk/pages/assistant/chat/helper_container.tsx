import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { R } from '../../../res/r';

/** Height of a step for each line of the assistant's text, in design pixels. */
const LINE_HEIGHT = 35;
const WIDTH = 248;
const FONT_SIZE = 16;

/** Estimates the number of lines of a Chinese text, whose characters are as wide as the font size. */
export function countLines(text: string, fontSize: number, width: number) {
  const perLine = Math.floor(width / fontSize);
  return text.split('\n').reduce((sum, it) => sum + Math.ceil(it.length / perLine), 0);
}

/** What the assistant says in a step, beside its avatar. `height` is the minimum, in design pixels. */
export const HelperContainer = ({ height, children }: { height: number; children: ReactNode }) => (
  <View style={[styles.row, { minHeight: w(height) }]}>
    <View style={styles.avatar}>
      {ImageUtil.loadAssetImage(R.assetsImagesWorkerForemanIcBuildHelper, { width: w(24), height: w(23) })}
    </View>
    <View style={styles.content}>
      <Text style={styles.name}>施工助手</Text>
      {children}
    </View>
  </View>
);

/** A message of the assistant. `spareLines` adds so many empty lines below it; a negative number removes space. */
export const HelperBubble = ({ text, spareLines }: { text: string; spareLines: number }) => (
  <HelperContainer height={LINE_HEIGHT * (countLines(text, FONT_SIZE, WIDTH) + spareLines)}>
    <View style={styles.bubble}>
      <Text style={styles.text}>{text}</Text>
    </View>
  </HelperContainer>
);

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', gap: w(12) },
  avatar: {
    width: w(36),
    height: w(36),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(6),
    backgroundColor: AppColors.white,
  },
  content: { width: w(WIDTH), alignItems: 'flex-start' },
  name: { color: AppColors.grey99, fontSize: sp(12), lineHeight: sp(17) },
  bubble: {
    minWidth: w(20),
    maxWidth: w(WIDTH),
    paddingHorizontal: w(12),
    paddingTop: w(4),
    paddingBottom: w(6),
    borderRadius: w(4),
    borderTopLeftRadius: 0,
    backgroundColor: AppColors.white,
  },
  text: { color: AppColors.black, fontSize: sp(FONT_SIZE), lineHeight: sp(FONT_SIZE * 1.4) },
}));
