import { Image } from 'expo-image';
import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';

import { clamp } from '@/platform/clamp';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { files } from '@/platform/storage/files';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import { Global } from '../../../config/global';
import { TapArea } from '../buttons';

const PHOTO = { width: 200, height: 140, least: 40 };

interface Editable {
  /** Lets the user change the answer. If omitted, the answer has no link for this. */
  editTap?: () => void;
}

export const EditLink = ({ onTap }: { onTap: () => void }) => (
  <TapArea onTap={onTap} hitSlop={w(8)} style={styles.link}>
    <Text style={styles.linkText}>点击修改</Text>
  </TapArea>
);

/** The user's answer in a step, beside the user's avatar. */
export const HostContainer = ({
  editTap,
  style,
  children,
}: Editable & { style: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[styles.row, style]}>
    <View style={styles.content}>
      {children}
      {editTap && <EditLink onTap={editTap} />}
    </View>
    <View style={styles.avatar}>
      {NetworkImageUtil.loadNetworkImage(Global.getLocalUserAccount()?.avatar, {
        useOriginImg: false,
        scaleType: ScaleType.scaleByWidth,
        targetWidth: 180,
      })}
    </View>
  </View>
);

/** With `forceHeight`, in design pixels, the text has at most two lines, and the answer a minimum height. */
export function TextAnswer({
  text,
  editTap,
  forceHeight,
}: Editable & { text: string; forceHeight?: number }) {
  // Keeps the space of a removed link, so that the conversation does not jump.
  const [hadLink] = useState(!!editTap);
  const room = forceHeight
    ? { minHeight: w(forceHeight * 1.1) }
    : { paddingBottom: w(16) + (hadLink && !editTap ? styles.link.height : 0) };
  return (
    <HostContainer editTap={editTap} style={room}>
      <View style={styles.bubble}>
        <Text numberOfLines={forceHeight ? 2 : undefined} style={styles.text}>
          {text}
        </Text>
      </View>
    </HostContainer>
  );
}

export function PhotoAnswer({ path, editTap }: Editable & { path: string }) {
  const [address, setAddress] = useState<string>();
  const [ratio, setRatio] = useState(1);
  useEffect(() => {
    files.addressOf(path).then(setAddress, error => LogUtil.e(error));
  }, [path]);
  const fit = (length: number, most: number) => w(clamp(length, PHOTO.least, most));
  const size = {
    width: fit(PHOTO.height * ratio, PHOTO.width),
    height: fit(PHOTO.width / ratio, PHOTO.height),
  };
  return (
    <HostContainer editTap={editTap} style={styles.photoRow}>
      <Image
        source={address}
        accessibilityLabel="现场图片"
        style={[styles.photo, size]}
        onLoad={({ source }) => setRatio(source.width / source.height || 1)}
      />
    </HostContainer>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', justifyContent: 'flex-end', gap: w(12), marginBottom: w(12) },
  content: { width: w(248), alignItems: 'flex-end' },
  avatar: { width: w(36), height: w(36), overflow: 'hidden', borderRadius: w(6) },
  bubble: {
    minWidth: w(20),
    maxWidth: w(248),
    paddingHorizontal: w(12),
    paddingVertical: w(8),
    borderRadius: w(8),
    borderTopRightRadius: 0,
    backgroundColor: AppColors.theme,
  },
  text: { color: AppColors.white, fontSize: sp(16), lineHeight: sp(16 * 1.4) },
  link: { height: w(24), paddingTop: w(6) },
  linkText: { color: AppColors.theme, fontSize: sp(13), lineHeight: sp(18) },
  photoRow: { height: w(170) },
  photo: { marginBottom: w(6), borderRadius: w(8) },
}));
