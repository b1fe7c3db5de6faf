import { type ReactNode, useContext } from 'react';
import { Pressable, processColor, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';

import { AppColors } from '../res/app_colors';
import { FontWeightExt } from '../res/font_weight_ext';
import { R } from '../res/r';
import { NavigatorUtils } from '../router/navigator_utils';
import { ImageUtil } from '../utils/image_util';
import { BusySpinner } from './buttons/busy_spinner';
import { type OnTap, usePress, working } from './buttons/use_press';
import { SurroundingsContext } from './scope';

interface VeskAppBarProps {
  title: string;
  /** Also determines whether the texts and icons are light or dark. */
  backgroundColor?: string;
  subtitle?: string;
  titleColor?: string;
  subtitleColor?: string;
  /** A text button on the right, instead of `actions`. */
  rightText?: string;
  onRightPressed?: OnTap;
  onTitleTap?: () => void;
  isBack?: boolean;
  actions?: ReactNode;
  /** Shown on the left if `isBack` is false and `showLeading` is true. */
  leading?: ReactNode;
  showLeading?: boolean;
  showTitleArrow?: boolean;
  titleArrow?: ReactNode;
  /** Replaces the default action of the back button. */
  onBack?: () => void;
}

const HEIGHT = 44;

/** The app bar of nearly all pages. */
export function VeskAppBar({
  title,
  backgroundColor = AppColors.white,
  subtitle = '',
  rightText = '',
  isBack = true,
  showLeading = false,
  onBack,
  ...props
}: VeskAppBarProps) {
  const insets = useSafeAreaInsets();
  const dark = isDark(backgroundColor);
  const titleColor = props.titleColor ?? (dark ? AppColors.white : AppColors.black11);
  const titleIcon = props.showTitleArrow && (props.titleArrow ?? <DownArrow />);
  const { onTitleTap } = props;

  return (
    <View style={{ backgroundColor, paddingTop: insets.top }}>
      <StatusBar barStyle={dark ? 'light-content' : 'dark-content'} />
      <View style={styles.toolbar}>
        <Pressable
          accessibilityRole={onTitleTap ? 'button' : 'header'}
          disabled={!title || !onTitleTap}
          onPress={onTitleTap}
          style={[
            styles.title,
            { marginHorizontal: w(isBack ? 48 : 16), alignItems: title ? 'center' : 'flex-start' },
          ]}
        >
          {title && subtitle ? (
            <View style={styles.twoLines}>
              <Title color={titleColor}>{title}</Title>
              <Text
                numberOfLines={1}
                style={{
                  color: props.subtitleColor ?? (dark ? AppColors.white : '#9DA2A6'),
                  fontSize: sp(10),
                }}
              >
                {subtitle}
              </Text>
            </View>
          ) : (
            <View style={styles.row}>
              <Title color={titleColor}>{title}</Title>
              {titleIcon}
            </View>
          )}
        </Pressable>
        <View style={styles.left}>
          {isBack ? (
            <BackButton
              color={dark ? AppColors.white : AppColors.black}
              pressedColor={dark ? AppColors.white : '#777777'}
              onBack={onBack}
            />
          ) : (
            showLeading && props.leading
          )}
        </View>
        <View style={styles.right}>
          {rightText ? (
            <RightButton
              text={rightText}
              color={dark ? AppColors.white : AppColors.theme}
              onPressed={props.onRightPressed}
            />
          ) : (
            props.actions
          )}
        </View>
      </View>
    </View>
  );
}

/** An app bar with a picture as its background. */
export function VeskBgAppBar({ title, bgImage }: { title: string; bgImage?: string }) {
  const insets = useSafeAreaInsets();
  const height = insets.top + w(HEIGHT);
  return (
    <View style={{ height, paddingTop: insets.top }}>
      <StatusBar barStyle="light-content" />
      <View style={StyleSheet.absoluteFill}>
        {ImageUtil.loadAssetImage(bgImage ?? R.libAssetsIcAppBarBg, {
          width: w(375),
          height,
          fit: 'fill',
          package: bgImage ? undefined : 'vesk_base',
        })}
      </View>
      <View accessibilityRole="header" style={[styles.title, styles.bgTitle]}>
        <View style={styles.oneLine}>
          <Title color={AppColors.white}>{title}</Title>
        </View>
      </View>
      <View style={[styles.toolbar, styles.left, { top: insets.top }]}>
        <BackButton color={AppColors.white} pressedColor={AppColors.white} />
      </View>
    </View>
  );
}

interface BackPressedProps {
  icon: string;
  width: number;
  height: number;
  color: string;
  pressedColor: string;
  onPressed: () => void;
  package?: string;
  /** The name for screen readers. */
  label?: string;
}

/** A back button whose icon changes its colour while it is pressed. */
export const VeskAppBarBackPressedWidget = ({
  icon,
  onPressed,
  color,
  pressedColor,
  label = '返回',
  ...image
}: BackPressedProps) => (
  <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={onPressed}>
    {({ pressed }) => ImageUtil.loadAssetImage(icon, { ...image, color: pressed ? pressedColor : color })}
  </Pressable>
);

function BackButton({
  onBack,
  ...colors
}: Pick<BackPressedProps, 'color' | 'pressedColor'> & { onBack?: () => void }) {
  const { route } = useContext(SurroundingsContext);
  const onPressed = () => {
    keyboard.dismiss();
    if (onBack) onBack();
    else void NavigatorUtils.maybePop(route ?? undefined);
  };
  return (
    <VeskAppBarBackPressedWidget
      icon={R.libAssetsIcBack}
      package="vesk_base"
      width={w(40)}
      height={w(40)}
      onPressed={onPressed}
      {...colors}
    />
  );
}

function RightButton(props: { text: string; color: string; onPressed?: OnTap }) {
  const { text, color, onPressed } = props;
  const { isWorking, tap } = usePress(() => onPressed?.());
  return (
    <Pressable accessibilityRole="button" {...working(isWorking)} onPress={tap} style={styles.rightText}>
      <Text style={{ color, fontSize: sp(16), opacity: isWorking ? 0 : 1 }}>{text}</Text>
      {isWorking && <BusySpinner size={w(18)} color={color} />}
    </Pressable>
  );
}

const Title = ({ color, children }: { color: string; children: string }) => (
  <Text
    numberOfLines={1}
    style={{ flexShrink: 1, color, fontSize: sp(16), fontWeight: FontWeightExt.medium }}
  >
    {children}
  </Text>
);

const DownArrow = () => (
  <View style={styles.downArrow}>
    {ImageUtil.loadAssetImage(R.libAssetsIcArrowDown, { width: w(14), height: w(44), package: 'vesk_base' })}
  </View>
);

/** Whether white text is more readable than black text on this colour. */
export function isDark(color: string) {
  const value = Number(processColor(color));
  const [red, green, blue] = [16, 8, 0].map(shift => {
    const share = ((value >>> shift) & 0xff) / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  }) as [number, number, number];
  return (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05) ** 2 <= 0.15;
}

const styles = scaledStyles(() => ({
  toolbar: { height: w(HEIGHT), justifyContent: 'center' },
  twoLines: { maxWidth: w(200), alignItems: 'center' },
  bgTitle: { marginHorizontal: w(48), alignItems: 'center' },
  oneLine: { maxWidth: w(200) },
  downArrow: { marginLeft: w(6), marginTop: w(4) },
  title: { flex: 1, justifyContent: 'center' },
  row: { maxWidth: w(200), flexDirection: 'row', alignItems: 'center' },
  left: { position: 'absolute', left: 0 },
  right: { position: 'absolute', right: 0, flexDirection: 'row', alignItems: 'center' },
  rightText: {
    minWidth: w(60),
    paddingHorizontal: w(15),
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
