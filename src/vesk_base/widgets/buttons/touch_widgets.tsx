import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';

import { AppColors } from '../../res/app_colors';
import { ImageUtil } from '../../utils/image_util';
import { type OnTap, usePress, working } from './use_press';

/** Milliseconds that the view looks pressed after the release, so that a quick tap is visible. */
const RELEASE = 50;

interface TouchProps {
  onTap: OnTap;
  /** The name for screen readers. Not needed if the view contains text. */
  accessibilityLabel?: string;
}

function Touch({ look, ...props }: TouchProps & { look: (pressed: boolean) => ReactNode }) {
  const [pressed, setPressed] = useState(false);
  const { isWorking, tap } = usePress(props.onTap);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={props.accessibilityLabel}
      {...working(isWorking)}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setTimeout(() => setPressed(false), RELEASE)}
      onPress={tap}
    >
      {look(pressed || isWorking)}
    </Pressable>
  );
}

interface TouchWidgetProps extends TouchProps {
  children: ReactNode;
  /** The opacity of the black overlay while pressed. */
  opacity?: number;
  pressedColor?: string;
  borderRadius?: number;
}

/** Darkens its content while it is pressed. */
export function TouchWidget({
  children,
  opacity = 0.1,
  pressedColor = black(opacity),
  borderRadius,
  ...touch
}: TouchWidgetProps) {
  return (
    <Touch
      {...touch}
      look={pressed => (
        <>
          {children}
          {pressed && (
            <View
              style={[
                StyleSheet.absoluteFill,
                styles.overlay,
                { borderRadius, backgroundColor: pressedColor },
              ]}
            />
          )}
        </>
      )}
    />
  );
}

interface IconProps extends TouchProps {
  accessibilityLabel: string;
  image: string;
  width: number;
  height: number;
  package?: string;
}

interface TouchBtnWidgetProps extends IconProps {
  /** The opacity of the black with which the pressed icon is tinted. */
  opacity?: number;
  pressedColor?: string;
  bgColor?: string;
  /** Shown below the icon. */
  children?: ReactNode;
}

/** An icon button whose icon is tinted while it is pressed. */
export function TouchBtnWidget({
  image,
  width,
  height,
  package: packageName,
  opacity = 0.1,
  pressedColor = black(opacity),
  bgColor,
  children,
  ...touch
}: TouchBtnWidgetProps) {
  return (
    <Touch
      {...touch}
      look={pressed => (
        <View style={[styles.button, { backgroundColor: bgColor }]}>
          {ImageUtil.loadAssetImage(image, {
            width,
            height,
            color: pressed ? pressedColor : undefined,
            package: packageName,
          })}
          {children}
        </View>
      )}
    />
  );
}

interface TouchIconWidgetProps extends IconProps {
  pressedColor: string;
  enabledColor: string;
  disabledColor: string;
  /** Only changes the colour. A disabled icon still calls `onTap`, for example to explain why it is disabled. */
  enabled: boolean;
}

/** An icon button with a colour for each state. */
export function TouchIconWidget({
  image,
  width,
  height,
  package: packageName,
  pressedColor,
  enabledColor,
  disabledColor,
  enabled,
  ...touch
}: TouchIconWidgetProps) {
  const color = (pressed: boolean) => {
    if (!enabled) return disabledColor;
    return pressed ? pressedColor : enabledColor;
  };
  return (
    <Touch
      {...touch}
      look={pressed =>
        ImageUtil.loadAssetImage(image, { width, height, color: color(pressed), package: packageName })
      }
    />
  );
}

interface ItemTapWidgetProps extends TouchProps {
  children: ReactNode;
  normalColor?: string;
  pressedColor?: string;
  topLeftRadius?: number;
  topRightRadius?: number;
  bottomLeftRadius?: number;
  bottomRightRadius?: number;
}

/** A list row that changes its background while it is pressed. */
export function ItemTapWidget({
  children,
  normalColor = AppColors.white,
  pressedColor = AppColors.greyEE,
  topLeftRadius,
  topRightRadius,
  bottomLeftRadius,
  bottomRightRadius,
  ...touch
}: ItemTapWidgetProps) {
  const corners: ViewStyle = {
    borderTopLeftRadius: topLeftRadius,
    borderTopRightRadius: topRightRadius,
    borderBottomLeftRadius: bottomLeftRadius,
    borderBottomRightRadius: bottomRightRadius,
  };
  return (
    <Touch
      {...touch}
      look={pressed => (
        <View style={[corners, { backgroundColor: pressed ? pressedColor : normalColor }]}>{children}</View>
      )}
    />
  );
}

const black = (opacity: number) => `rgba(0, 0, 0, ${opacity})`;

const styles = StyleSheet.create({
  overlay: { pointerEvents: 'none' },
  // `pointerEvents`: tinting replaces the icon's views, and browsers fire no click if the pressed element is removed.
  button: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
