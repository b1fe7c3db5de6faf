import { Pressable, StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { AppColors } from '@/vesk_base/res/app_colors';

interface Props {
  onRetry: () => void;
  size?: number;
  color?: string;
}

/** Replaces the controls when a video fails to load; a tap retries. */
export const VideoErrorView = ({ onRetry, size = 42, color = AppColors.white }: Props) => (
  <View style={styles.place}>
    <Pressable accessibilityRole="button" accessibilityLabel="视频无法播放，重试" onPress={onRetry}>
      <Svg width={size} height={size} viewBox="0 0 24 24">
        <Path
          fill={color}
          fillRule="evenodd"
          d="M12 2a10 10 0 1 0 0 20a10 10 0 0 0 0-20ZM11 7h2v6h-2ZM11 15h2v2h-2Z"
        />
      </Svg>
    </Pressable>
  </View>
);

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
});
