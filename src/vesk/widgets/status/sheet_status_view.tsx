import type { ReactNode } from 'react';
import { Pressable, Text, type TextStyle, View } from 'react-native';

import { scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useRoute } from '@/vesk_base/widgets/scope';

import { R } from '../../res/r';

interface TitleBarProps {
  title: string;
  style: TextStyle;
  onClose: () => void;
}

/** The title of a sheet, with a close button. */
export const SheetTitleBar = ({ title, style, onClose }: TitleBarProps) => (
  <View style={styles.bar}>
    <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, style]}>
      {title}
    </Text>
    <Pressable accessibilityRole="button" accessibilityLabel="关闭" onPress={onClose}>
      {ImageUtil.loadAssetImage(R.assetsImagesCommonIcCloseBlack, { width: w(32), height: w(32) })}
    </Pressable>
  </View>
);

interface Props extends Omit<TitleBarProps, 'onClose'> {
  /** The sheet's height, from the bottom edge of the screen. */
  height: number;
  children: ReactNode;
  /** Whether a tap below the title closes the sheet too. */
  closesInside?: boolean;
}

/** Shows a status, such as an error, instead of a sheet's content. A tap on or above the title closes the sheet. */
export function SheetStatusView({ height, children, closesInside = true, ...title }: Props) {
  const route = useRoute();
  const close = () => NavigatorUtils.removeRoute(route);
  const radius = w(8);
  return (
    <View style={{ height: screen.height }}>
      <Pressable accessibilityLabel="关闭" style={styles.fill} onPress={close} />
      <View style={[styles.sheet, { height, borderTopLeftRadius: radius, borderTopRightRadius: radius }]}>
        <Pressable accessible={false} tabIndex={-1} onPress={close}>
          <SheetTitleBar {...title} onClose={close} />
        </Pressable>
        <Pressable
          accessible={false}
          tabIndex={-1}
          style={styles.fill}
          onPress={closesInside ? close : undefined}
        >
          {children}
        </Pressable>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  fill: { flex: 1 },
  sheet: { overflow: 'hidden', backgroundColor: AppColors.white },
  bar: {
    height: w(52),
    paddingLeft: w(48),
    paddingRight: w(16),
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 0.5,
    borderBottomColor: '#EBEBEB',
  },
  title: { flex: 1, textAlign: 'center' },
}));
