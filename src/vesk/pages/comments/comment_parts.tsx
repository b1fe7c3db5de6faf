import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { sp, w } from '@/platform/screen';

import { AppColors } from '@/vesk_base/res/app_colors';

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
  frame: { justifyContent: 'center', backgroundColor: AppColors.greyF7 },
  send: { alignItems: 'center', justifyContent: 'center' },
});
