import { AccessibilityInfo, StyleSheet, Text, View } from 'react-native';

import { keyboard } from '@/platform/input/keyboard';
import { overlay } from '@/platform/view/overlay_host';

import { AppColors } from '../res/app_colors';
import { R } from '../res/r';
import { DateUtil } from './date_util';
import { ImageUtil } from './image_util';

export interface ToastOptions {
  /** Shows the toast in the middle of the screen, for pages with text in its usual place. */
  isInMiddle?: boolean;
  backgroundColor?: string;
  duration?: number;
  fontSize?: number;
  radius?: number;
  textColor?: string;
  /** Error toasts wait until this one has gone. */
  isImportant?: boolean;
}

/** Milliseconds in which the same text is not shown again. */
const REPEAT_WINDOW = 2000;

/** Short messages above everything else; a new one replaces the last. */
export class ToastUtil {
  private static lastToastText?: string;
  private static lastToastTime = 0;
  private static importantUntil = 0;
  private static waitingError?: ReturnType<typeof setTimeout>;
  private static dismiss = () => {};

  static show(text?: string | null, options?: ToastOptions) {
    ToastUtil.open(text, null, options);
  }

  static showPositiveToast(text?: string | null, options?: ToastOptions) {
    ToastUtil.open(text, R.libAssetsToastIcToastSuccess, options);
  }

  static showNegativeToast(text?: string | null, options?: ToastOptions) {
    ToastUtil.open(text, R.libAssetsToastIcToastFailed, options);
  }

  private static open(text: string | null | undefined, icon: string | null, options: ToastOptions = {}) {
    if (!text) return;
    const { duration = 2000, isImportant = false, ...look } = options;
    const now = DateUtil.getNowDateMs();
    if (text === ToastUtil.lastToastText && now - ToastUtil.lastToastTime < REPEAT_WINDOW) return;
    if (icon === R.libAssetsToastIcToastFailed && now < ToastUtil.importantUntil) {
      clearTimeout(ToastUtil.waitingError);
      const retry = () => ToastUtil.open(text, icon, options);
      ToastUtil.waitingError = setTimeout(retry, ToastUtil.importantUntil - now);
      return;
    }
    ToastUtil.lastToastText = text;
    ToastUtil.lastToastTime = now;
    // A toast that replaces an important one counts as important too, or a waiting error would cut it short.
    ToastUtil.importantUntil = isImportant || now < ToastUtil.importantUntil ? now + duration : 0;

    ToastUtil.dismiss();
    const remove = overlay.insert(() => <Toast text={text} icon={icon} {...look} />);
    const timer = setTimeout(remove, duration);
    ToastUtil.dismiss = () => {
      clearTimeout(timer);
      remove();
    };
    // For phones only: browsers read out the view itself, because of its role.
    AccessibilityInfo.announceForAccessibility(text);
  }
}

function Toast({
  text,
  icon,
  backgroundColor = '#00000080',
  fontSize = 12,
  radius = 8,
  textColor = AppColors.white,
  isInMiddle = false,
}: Omit<ToastOptions, 'duration' | 'isImportant'> & { text: string; icon: string | null }) {
  return (
    <View style={[styles.place, isInMiddle && styles.middle, { marginBottom: keyboard.height }]}>
      <View accessibilityRole="alert" style={[styles.box, { backgroundColor, borderRadius: radius }]}>
        {icon && ImageUtil.loadAssetImage(icon, { width: 16, height: 16, package: 'vesk_base' })}
        <Text style={[styles.text, { color: textColor, fontSize }]}>{text}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    padding: 50,
    // Above the tab bar and the pages' own bottom bars.
    paddingBottom: 80,
    pointerEvents: 'none',
  },
  middle: { justifyContent: 'center' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 20,
    paddingVertical: 16,
  },
  text: { flexShrink: 1, paddingBottom: 1 },
});
