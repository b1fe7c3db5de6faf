import { Image, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';

export const LiveBackground = ({ image = R.libAssetsLiveLiveDetailBg }: { image?: string }) => (
  <View style={StyleSheet.absoluteFill}>
    {ImageUtil.loadAssetImage(image, {
      width: '100%',
      height: '100%',
      fit: 'fill',
      package: 'vesk_im',
    })}
  </View>
);

/** In pixels. Sharp enough for the page at the end of a live, which has the largest avatar. */
const FACE_WIDTH = 240;

/** Loads a smaller copy: an upload has up to 1920 × 2560 pixels, which Android would keep in memory for each avatar. */
const small = (url?: string | null) => url && ImageUtil.formatAndKeepRatioScaleByWidth2Webp(url, FACE_WIDTH);

/** A round avatar, or a grey placeholder if the user has none. */
export const LiveIMAvatarWidget = ({ userFaceUrl, size }: { userFaceUrl?: string | null; size: number }) => (
  <Image
    source={ImageUtil.getImageProvider(small(userFaceUrl), {
      holderImg: R.libAssetsLiveIconDefaultHead,
      package: 'vesk_im',
    })}
    style={[styles.face, { width: size, height: size, borderRadius: size / 2 }]}
  />
);

interface IconButtonProps {
  label: string;
  icon: string;
  /** In the units of the design, to be scaled with `w()`. */
  size: number;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

export const IconButton = ({ label, icon, size, style, onPress }: IconButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={w(8)}
    style={style}
    onPress={onPress}
  >
    <ImIcon name={icon} size={size} />
  </Pressable>
);

/** The white arrow at the top left of a dark page. Its image has a margin of 4 units. */
export const BackArrow = ({ onPress }: { onPress: () => void }) => (
  <IconButton
    label="返回"
    icon={R.libAssetsLiveIcVideoPlayBack}
    size={28}
    style={[styles.arrow, { top: useSafeAreaInsets().top + w(4) }]}
    onPress={onPress}
  />
);

const styles = scaledStyles(() => ({
  face: { backgroundColor: '#FFFFFF33' },
  arrow: { position: 'absolute', left: w(4), padding: w(8) },
}));
