import { Pressable, StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

const SIZE = 42;

/** Stands in the place of the controls when a video cannot be played. A press tries again. */
export const VideoErrorView = ({ onRetry }: { onRetry: () => void }) => (
  <View style={styles.place}>
    <Pressable accessibilityRole="button" accessibilityLabel="视频无法播放，重试" onPress={onRetry}>
      <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24">
        <Path
          fill="#FFFFFF"
          fillRule="evenodd"
          d="M12 2a10 10 0 1 0 0 20a10 10 0 0 0 0-20ZM11 7h2v6h-2ZM11 15h2v2h-2Z"
        />
      </Svg>
    </Pressable>
  </View>
);

const styles = StyleSheet.create({ place: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
