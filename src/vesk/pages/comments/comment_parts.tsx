import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '@/vesk_base/res/app_colors';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

/** Dims the page behind the sheets for comments. */
export const COMMENT_BARRIER = '#2222224C';

export const RingedAvatar = ({ url, size }: { url: string | null; size: number }) => (
  <View style={[styles.ring, { width: size, height: size, borderRadius: size / 2 }]}>
    {NetworkImageUtil.loadNetworkImage(url, {
      useOriginImg: false,
      scaleType: ScaleType.scaleByWidth,
      targetWidth: 180,
    })}
  </View>
);

/** For the text in a comment's input field. */
export const commentStyle = () => ({ fontSize: sp(14), color: AppColors.grey33 });

/** The frame of a comment's input field. */
export const CommentFrame = ({ children }: { children: ReactNode }) => (
  <View style={styles.frame}>{children}</View>
);

export const SendButton = ({ isEnabled, onPress }: { isEnabled: boolean; onPress: () => void }) => (
  <Pressable accessibilityRole="button" disabled={!isEnabled} style={styles.send} onPress={onPress}>
    <Text style={[styles.sendText, isEnabled && styles.enabled]}>发送</Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  ring: { overflow: 'hidden', borderWidth: 0.5, borderColor: '#EFEFEF' },
  frame: {
    justifyContent: 'center',
    width: w(305),
    minHeight: w(36),
    marginVertical: w(12),
    paddingHorizontal: w(14),
    paddingVertical: w(8),
    borderRadius: w(18),
    backgroundColor: AppColors.greyF7,
  },
  send: { alignItems: 'center', justifyContent: 'center', width: w(54), height: w(60) },
  sendText: { fontSize: sp(16), color: AppColors.grey99 },
  enabled: { color: AppColors.theme },
}));
