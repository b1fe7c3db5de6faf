import { BlurView } from 'expo-blur';
import type { Ref } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { ImIcon } from '../../../widgets/im_icon';

interface Props {
  label: string;
  icon: string;
  /** A count, at the top right corner. */
  badge?: string;
  onPress: () => void;
  ref?: Ref<View>;
}

/** One of the small buttons at the bottom of a live or a replay. */
export const BarButton = ({ label, icon, badge, onPress, ref }: Props) => (
  <Pressable
    ref={ref}
    accessibilityRole="button"
    accessibilityLabel={label}
    style={styles.button}
    onPress={onPress}
  >
    <ImIcon name={icon} size={26} />
    {badge !== undefined && (
      <View style={styles.corner}>
        <BlurView tint="dark" intensity={50} style={styles.badge}>
          <Text style={styles.count}>{badge}</Text>
        </BlurView>
      </View>
    )}
  </Pressable>
);

const styles = scaledStyles(() => ({
  button: {
    width: w(42),
    height: w(37),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(14),
    backgroundColor: '#0000003D',
  },
  // Wider than the button, so that a long count stays on one line.
  corner: {
    position: 'absolute',
    top: -w(8),
    right: -w(2),
    width: w(96),
    alignItems: 'flex-end',
    pointerEvents: 'none',
  },
  badge: {
    overflow: 'hidden',
    borderRadius: w(5),
    borderBottomLeftRadius: w(2),
  },
  count: {
    paddingHorizontal: w(4),
    backgroundColor: '#4D4D4D99',
    fontSize: sp(11),
    lineHeight: sp(14),
    color: AppColors.white,
  },
}));
