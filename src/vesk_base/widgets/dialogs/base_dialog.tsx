/*
 * Draws a white box with a title, optional content and a row of one or two buttons. The cancel
 * button removes the dialog's route and then tells the caller, while the confirm button only runs
 * `onPressed`, so the caller has to close the dialog. Both go through `usePress`, whose working
 * flag makes a spinner stand in for the button's text.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import { FontWeightExt } from '../../res/font_weight_ext';
import { hLine, vGap, vLine } from '../../res/gaps';
import { NavigatorUtils } from '../../router/navigator_utils';
import { BusySpinner } from '../buttons/busy_spinner';
import { type OnTap, usePress, working } from '../buttons/use_press';
import { useRoute } from '../scope';

interface BaseDialogProps {
  /** Called by the confirm button, which does not close the dialog. */
  onPressed: OnTap;
  title?: string;
  /**
   * Goes into the style as it is, so it has to be scaled already, like the default `sp(16)`.
   */
  titleTextSize?: number;
  /** Shown below the title. */
  child?: ReactNode;
  /**
   * Leaves the title's view out. Without it, a missing `title` still draws an empty text.
   */
  hiddenTitle?: boolean;
  /** True hides the cancel button. */
  onlySureType?: boolean;
  /** Called after the cancel button has closed the dialog. */
  onCancel?: () => void;
  /**
   * Undefined gives the default 确定, so a caller can pass an optional text straight on. An empty
   * string stays empty.
   */
  determine?: string;
  cancel?: string;
  determineTextColor?: string;
  cancelTextColor?: string;
}

/** A dialog with a confirm and a cancel button, for use with `showDialog`. */
export function BaseDialog({
  onPressed,
  title,
  titleTextSize = sp(16),
  child,
  hiddenTitle = false,
  onlySureType = false,
  onCancel,
  determine = '确定',
  cancel = '取消',
  determineTextColor = AppColors.theme,
  cancelTextColor = AppColors.grey33,
}: BaseDialogProps) {
  const route = useRoute();
  const onCancelPressed = () => {
    // Passes no result, so a caller such as `askToConfirm` turns the missing answer into false.
    // The removal comes first, so `onCancel` already finds the dialog's route gone, and can open
    // another one.
    NavigatorUtils.removeRoute(route);
    onCancel?.();
  };

  return (
    <View style={styles.dialog}>
      {!hiddenTitle && (
        <Text
          accessibilityRole="header"
          style={[
            styles.title,
            { paddingHorizontal: w(15), fontSize: titleTextSize, fontWeight: FontWeightExt.medium },
          ]}
        >
          {title}
        </Text>
      )}
      {child && (
        <>
          {vGap(12)}
          <View style={styles.content}>{child}</View>
        </>
      )}
      {vGap(24)}
      {hLine(1, { color: '#F5F5F5' })}
      <View style={styles.buttons}>
        {!onlySureType && (
          <>
            <DialogButton text={cancel} color={cancelTextColor} onPress={onCancelPressed} />
            {vLine(1, '#F5F5F5', w(40))}
          </>
        )}
        <DialogButton text={determine} color={determineTextColor} isStrong onPress={onPressed} />
      </View>
    </View>
  );
}

interface DialogButtonProps {
  text: string;
  color: string;
  isStrong?: boolean;
  onPress: OnTap;
}

/**
 * Calls `usePress` for itself, so the cancel and the confirm button each follow their own
 * `onPress`. While it works, the text is transparent instead of removed, and so keeps its place in
 * the layout.
 */
function DialogButton({ text, color, isStrong, onPress }: DialogButtonProps) {
  const { isWorking, tap } = usePress(onPress);
  const fontWeight = isStrong ? FontWeightExt.medium : '400';
  return (
    <Pressable
      accessibilityRole="button"
      {...working(isWorking)}
      onPress={tap}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Text style={{ color, fontSize: sp(14), fontWeight, opacity: isWorking ? 0 : 1 }}>{text}</Text>
      {isWorking && <BusySpinner size={w(18)} color={color} />}
    </Pressable>
  );
}

/**
 * `content` is the part that may shrink when the dialog reaches `maxHeight`, so high content gives
 * way and the buttons stay visible. `overflow` clips the pressed colour of the buttons at the
 * round corners.
 */
const styles = scaledStyles(() => ({
  dialog: {
    width: w(260),
    paddingTop: w(24),
    borderRadius: w(12),
    maxHeight: '100%',
    overflow: 'hidden',
    alignItems: 'center',
    backgroundColor: AppColors.white,
  },
  title: { color: AppColors.black11, textAlign: 'center' },
  content: { flexShrink: 1 },
  buttons: { flexDirection: 'row', alignSelf: 'stretch' },
  button: { height: w(40), flex: 1, alignItems: 'center', justifyContent: 'center' },
  pressed: { backgroundColor: '#0000000D' },
}));
