import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated';

import { AppColors } from '../../res/app_colors';

const [WIDTH, HEIGHT, MARGIN] = [51, 31, 2];
const COLORS = ['#E9E9EA', AppColors.theme];

interface Props {
  /** The name for screen readers. */
  label: string;
  value: boolean;
  onChange: () => void;
}

/** A switch that looks like the one of iOS on all platforms. */
export function ToggleSwitch({ label, value, onChange }: Props) {
  const share = useDerivedValue(() => withTiming(value ? 1 : 0, { duration: 180 }));
  const track = useAnimatedStyle(() => ({ backgroundColor: interpolateColor(share.get(), [0, 1], COLORS) }));
  const thumb = useAnimatedStyle(() => ({ transform: [{ translateX: share.get() * (WIDTH - HEIGHT) }] }));
  return (
    <Pressable
      accessibilityRole="switch"
      aria-label={label}
      aria-checked={value}
      hitSlop={8}
      onPress={onChange}
    >
      <Animated.View style={[styles.track, track]}>
        <Animated.View style={[styles.thumb, thumb]} />
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  track: { width: WIDTH, height: HEIGHT, padding: MARGIN, borderRadius: HEIGHT / 2 },
  thumb: {
    width: HEIGHT - 2 * MARGIN,
    height: HEIGHT - 2 * MARGIN,
    borderRadius: HEIGHT / 2,
    backgroundColor: AppColors.white,
    boxShadow: '0 2px 4px #00000026',
  },
});
