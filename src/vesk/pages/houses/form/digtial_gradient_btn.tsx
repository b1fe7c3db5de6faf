import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { useTapGuard } from '@/vesk_base/widgets/buttons/use_tap_guard';

import { AppTheme } from '../../../res/theme/app_theme';

interface Props {
  title: string;
  /** A second line of text, smaller than the title. */
  content?: string;
  onTap: () => void;
}

export function DigtialGradientBtn({ title, content, onTap }: Props) {
  const { pressed, handlers } = useTapGuard({ onTap, enabled: true, avoidBatter: false });
  return (
    <Pressable accessibilityRole="button" {...handlers} style={styles.button}>
      <LinearGradient
        colors={['#36D9CD', '#28C6C6']}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={styles.lines}
      >
        <Text style={AppTheme.white16Med}>{title}</Text>
        {!!content && <Text style={AppTheme.white10}>{content}</Text>}
      </LinearGradient>
      {pressed && <View style={[StyleSheet.absoluteFill, styles.shade]} />}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  button: { height: w(44), borderRadius: w(6), overflow: 'hidden' },
  lines: { flex: 1, alignItems: 'center', justifyContent: 'space-evenly' },
  shade: { borderRadius: w(22), backgroundColor: '#0000001A', pointerEvents: 'none' },
}));
