import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { sp, w } from '@/platform/screen';

import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

/** Dims the page behind everything that has to do with comments. */
export const COMMENT_BARRIER = '#2222224C';

export const RingedAvatar = ({ url, size }: { url: string | null; size: number }) => (
  <View style={[styles.ring, { width: size, height: size, borderRadius: size / 2 }]}>
    {NetworkImageUtil.loadNetworkImage(url)}
  </View>
);

/** Of what is written into a comment's field. */
export const commentStyle = () => ({ fontSize: sp(14), color: AppColors.grey33 });

/** What stands around the text of a comment. */
export const CommentFrame = ({ children }: { children: ReactNode }) => (
  <View
    style={[
      styles.frame,
      {
        width: w(305),
        minHeight: w(36),
        marginVertical: w(12),
        borderRadius: w(18),
        paddingHorizontal: w(14),
        paddingVertical: w(8),
      },
    ]}
  >
    {children}
  </View>
);

export const SendButton = ({ isEnabled, onPress }: { isEnabled: boolean; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    disabled={!isEnabled}
    style={[styles.send, { width: w(54), height: w(60) }]}
    onPress={onPress}
  >
    <Text style={{ fontSize: sp(16), color: isEnabled ? AppColors.theme : AppColors.grey99 }}>发送</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  ring: { overflow: 'hidden', borderWidth: 0.5, borderColor: '#EFEFEF' },
  frame: { justifyContent: 'center', backgroundColor: AppColors.greyF7 },
  send: { alignItems: 'center', justifyContent: 'center' },
});
