/*
 * Opens a small menu above a button, where a co-streamer switches their video, sound and camera.
 * `useMoreMenu` measures the button, works out the place and opens the menu through an `OwnPopup`,
 * which ignores a second opening. A choice is written to the room's view model, from which the
 * labels and icons are drawn, and then passed to `followSwitch`, which applies it to the stream.
 */
import { type RefObject, useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { Barrier, openPopup, type PopupFrameProps } from '@/vesk_base/widgets/dialogs/popups';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { IMLianMaiMoreEvent, IMLianMaiMoreType } from '../../../event/live_event';
import { R } from '../../../res/r';
import { TrtcUtil } from '../../../utils/rtc/trtc_util';
import { ImIcon } from '../../../widgets/im_icon';
import { OwnPopup } from './own_popup';
import type { PubLivePlayScreenVm } from './pub_live_play_screen_vm';

/**
 * In design units, before scaling by `w`. The place of the menu and the size of its items both
 * depend on it, so they can't drift apart.
 */
const ITEM = { width: 76, height: 74 };

/**
 * The field of the room's view model that each kind of switch sets.
 */
const SWITCHES = {
  [IMLianMaiMoreType.TYPE_VIEDO]: 'isOpenVideo',
  [IMLianMaiMoreType.TYPE_AUDIO]: 'isOpenAuido',
  [IMLianMaiMoreType.TYPE_CAMERA]: 'isFrontCamera',
} as const;

/** Returns a function that opens the co-streamer's menu above a button. The menu closes when the button unmounts. */
export function useMoreMenu(anchor: RefObject<View | null>, live: PubLivePlayScreenVm) {
  // The initializer runs once, so every opening and the cleanup below share the same popup.
  const [popup] = useState(() => new OwnPopup());
  useEffect(() => () => popup.close(), [popup]);
  return () =>
    anchor.current?.measureInWindow((x, y, width) => {
      // Centres the menu on the button but keeps it on screen. With a scale of 1 and a width of
      // 375, `last` is 299: a button at x 320, 40 wide, gives 302, so the menu moves to 287. At x
      // 10 the result of -8 becomes 0.
      const centred = Math.max(x + (width - w(ITEM.width)) / 2, 0);
      const last = screen.width - w(ITEM.width);
      // Three items and a gap of 14 make 236, so a button at y 600 puts the top at 364.
      const place = { left: centred >= last ? last - w(12) : centred, top: y - w(3 * ITEM.height + 14) };
      void popup.show(() =>
        openPopup(
          'menu',
          () => <MorePopupWindowWidget live={live} place={place} />,
          { barrierColor: 'transparent' },
          { transition: 'fadeIn', transitionDuration: 200 },
          Frame,
        ),
      );
    });
}

/**
 * Fills the window without centring its child, so the measured window coordinates can be used as
 * they are. The barrier is transparent but still takes presses.
 */
const Frame = ({ barrierColor, onBarrierPress, children }: PopupFrameProps) => (
  <View style={StyleSheet.absoluteFill}>
    <Barrier color={barrierColor} onPress={onBarrierPress} />
    {children}
  </View>
);

interface Props {
  live: PubLivePlayScreenVm;
  place: { left: number; top: number };
}

function MorePopupWindowWidget({ live, place }: Props) {
  const room = live.pubLiveVm;
  const hasVideo = useSelector(room, it => it.isOpenVideo);
  const hasSound = useSelector(room, it => it.isOpenAuido);
  // Sets the flag even when the user is not co-streaming, in which case `followSwitch` returns at
  // once.
  const turn = (type: IMLianMaiMoreType, value: boolean) => {
    room.set({ [SWITCHES[type]]: value });
    live.followSwitch(new IMLianMaiMoreEvent(type, value));
  };
  const turnVideo = async () => {
    // Permission is needed only to turn the video on. If it is refused, the switch stays as it
    // was.
    if (hasVideo || (await TrtcUtil.requestTrtcPermission())) turn(IMLianMaiMoreType.TYPE_VIEDO, !hasVideo);
  };
  // The camera can be flipped only while the video is on. Otherwise its item shows the off icon
  // and a press does nothing.
  return (
    <View role="menu" style={[styles.menu, place]}>
      <Item
        label={hasVideo ? '关闭视频' : '开启视频'}
        icon={hasVideo ? R.libAssetsLiveLiveVideoOnNormal : R.libAssetsLiveLiveVideoOffNormal}
        onPress={() => void turnVideo()}
      />
      <Item
        label={hasSound ? '关闭声音' : '开启声音'}
        icon={hasSound ? R.libAssetsLiveLiveAudioOnNormal : R.libAssetsLiveLiveAudioOffNormal}
        onPress={() => turn(IMLianMaiMoreType.TYPE_AUDIO, !hasSound)}
      />
      <Item
        label="翻转相机"
        icon={hasVideo ? R.libAssetsLiveLiveCameraOnNormal : R.libAssetsLiveLiveCameraOffNormal}
        onPress={() => hasVideo && turn(IMLianMaiMoreType.TYPE_CAMERA, !room.isFrontCamera)}
      />
    </View>
  );
}

const Item = ({ label, icon, onPress }: { label: string; icon: string; onPress: () => void }) => (
  <Pressable role="menuitem" style={styles.item} onPress={onPress}>
    <ImIcon name={icon} size={32} />
    <Text style={styles.label}>{label}</Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  menu: { position: 'absolute', borderRadius: w(8), backgroundColor: '#0000004D' },
  item: {
    width: w(ITEM.width),
    height: w(ITEM.height),
    alignItems: 'center',
    justifyContent: 'center',
    gap: w(4),
  },
  label: { fontSize: sp(11), color: AppColors.white },
}));
