import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type ViewStyle,
} from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { useRoute } from '@/vesk_base/widgets/scope';

const MAIN_GRADIENT = ['#36D9CD', '#28C6C6'] as const;
const LIGHT_GRADIENT = ['#36D9CD80', '#28C6C680'] as const;

interface TapProps extends Omit<PressableProps, 'onPress' | 'children'> {
  onTap: OnTap;
  children: ReactNode;
}

/** Returns a press handler that does nothing once the button's page or sheet is no longer on top. */
function useTopPress(onTap: OnTap) {
  const route = useRoute();
  return usePress(() => VeskApplication.routeObserver.top === route && onTap());
}

export function TapArea({ onTap, ...props }: TapProps) {
  const { tap } = useTopPress(onTap);
  return <Pressable accessibilityRole="button" {...props} onPress={tap} />;
}

interface Look {
  title: string;
  /** In design pixels. */
  fontSize?: number;
  style?: StyleProp<ViewStyle>;
}

interface FilledLook extends Look {
  /** True: the button looks disabled, but can be pressed. The action then tells the user what is missing. */
  looksDisabled?: boolean;
  colors?: readonly [string, string];
}

type Tapped<L> = L & Pick<TapProps, 'onTap'>;

/** The look of a filled button without its press handling, for a card that is one large button. */
export const ButtonFace = ({
  title,
  fontSize = 16,
  style,
  looksDisabled,
  colors = MAIN_GRADIENT,
}: FilledLook) => (
  <LinearGradient
    colors={looksDisabled ? LIGHT_GRADIENT : colors}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 1 }}
    style={[styles.face, style]}
  >
    <Text style={{ color: AppColors.white, fontSize: sp(fontSize) }}>{title}</Text>
  </LinearGradient>
);

export const FilledButton = ({ onTap, style, ...look }: Tapped<FilledLook>) => (
  <TapArea onTap={onTap} style={[styles.button, style]}>
    <ButtonFace {...look} style={StyleSheet.absoluteFill} />
  </TapArea>
);

export function HollowButton({ title, onTap, fontSize = 16, style }: Tapped<Look>) {
  const { isWorking, tap } = useTopPress(onTap);
  return (
    <Pressable
      accessibilityRole="button"
      {...working(isWorking)}
      style={[styles.button, styles.face, styles.hollow, style]}
      onPress={tap}
    >
      <Text style={{ color: AppColors.theme, fontSize: sp(fontSize), opacity: isWorking ? 0 : 1 }}>
        {title}
      </Text>
      {isWorking && <BusySpinner size={sp(fontSize * 1.3)} color={AppColors.theme} />}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  button: { height: w(44) },
  face: { alignItems: 'center', justifyContent: 'center', borderRadius: w(6) },
  hollow: { borderWidth: w(1), borderColor: AppColors.theme, backgroundColor: AppColors.white },
}));
