import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { h, scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { DecorationLiveViewModel } from './decoration_live_view_model';
import { PAD_SIZE, PanTiltPad } from './pan_tilt_pad';
import type { PushToTalk } from './push_to_talk';
import { TalkButton } from './talk_views';

/** Screens wider than this (width / height) get a smaller `PanTiltPad`. */
const WIDE = 0.625;
const SHRUNK = 0.75;

interface Props {
  model: DecorationLiveViewModel;
  talk: PushToTalk;
  deviceNo: string | null;
  /** True while the camera is online and its stream plays. */
  isLive: boolean;
  onAlbum: () => void;
}

/** The controls below the picture. */
export function ContentArea({ model, talk, deviceNo, isLive, onAlbum }: Props) {
  const { bottom, left, right } = useSafeAreaInsets();
  return (
    <View style={[styles.area, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}>
      {!model.isMainCamera && (
        <LinearGradient colors={['#FDFDFD', AppColors.greyF7]} style={StyleSheet.absoluteFill} />
      )}
      <View style={styles.header}>
        <Text numberOfLines={1} style={styles.number}>
          {deviceNo ? `设备编号：${deviceNo}` : ''}
        </Text>
        <Pressable accessibilityRole="button" onPress={onAlbum} style={styles.album}>
          <Text style={styles.albumText}>相册</Text>
        </Pressable>
      </View>
      {isLive && (
        <>
          <Steering model={model} />
          <Text style={styles.note}>*按住说话即可和现场工人沟通</Text>
          <TalkButton talk={talk} />
        </>
      )}
    </View>
  );
}

/** Arrows to turn the camera. The gaps around them shrink on a short screen. */
function Steering({ model }: { model: DecorationLiveViewModel }) {
  const isWideScreen = screen.width / screen.height > WIDE;
  const gap = (height: number) => <View style={[styles.gap, { height }]} />;
  return (
    <View style={[styles.steering, isWideScreen && styles.centred]}>
      {isWideScreen && gap(w(5))}
      {model.isMainCamera ? (
        gap(w(68))
      ) : (
        <>
          {!isWideScreen && gap(h(54))}
          <Text style={styles.note}>摄像头暂不支持调整方向</Text>
          {!isWideScreen && gap(h(18))}
        </>
      )}
      <PanTiltPad model={model} style={isWideScreen && styles.shrunk} />
    </View>
  );
}

const styles = scaledStyles(() => ({
  area: { flex: 1, backgroundColor: AppColors.greyF7 },
  header: {
    height: w(60),
    marginHorizontal: w(16),
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: AppColors.greyEE,
  },
  number: { flex: 1, color: AppColors.grey33, fontSize: sp(13) },
  album: {
    width: w(66),
    height: w(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: w(1),
    borderColor: AppColors.greyEE,
    backgroundColor: AppColors.white,
    boxShadow: [{ offsetX: 0, offsetY: w(2), blurRadius: w(6), color: '#0000000D' }],
  },
  albumText: { color: AppColors.black11, fontSize: sp(13) },
  steering: { flex: 1, alignItems: 'center', paddingBottom: w(8) },
  centred: { justifyContent: 'center' },
  gap: { flexShrink: 1 },
  shrunk: { marginVertical: w((-PAD_SIZE * (1 - SHRUNK)) / 2), transform: [{ scale: SHRUNK }] },
  note: { color: AppColors.grey99, fontSize: 12, textAlign: 'center' },
}));
