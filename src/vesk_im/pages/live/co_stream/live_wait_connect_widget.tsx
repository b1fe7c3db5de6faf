/*
 * Shows a waiting user their place in the queue and lets them hide the sheet or give up the place.
 * The place is copied from the room into local state whenever the room notifies its listeners, and
 * the texts are derived from that copy. The sheet changes nothing in the room itself: leaving is
 * passed on to `onLeave`.
 */
import { BlurView } from 'expo-blur';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { GradientBorderButton } from '@/vesk_base/widgets/buttons/gradient_border_button';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';

import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { IconButton, LiveIMAvatarWidget } from '../live_parts';
import type { PubLiveVm } from '../room/pub_live_vm';

/** The user's place in the queue. It keeps its last value while the sheet closes after the user has left the queue. */
function usePlace(room: PubLiveVm) {
  // The user's position, counted from 1, and the length of the whole queue: `[2, 5]` reads as
  // second of five.
  const placeIn = (it: PubLiveVm) => [it.mySelfMettingPosition, it.waitingQueueUserIds.length] as const;
  const [place, setPlace] = useState(() => placeIn(room));
  // `addListener` returns the function that unsubscribes, which the effect hands back as its
  // cleanup. The check comes before the copy because the room's position no longer describes a
  // place once the user has left.
  useEffect(() => room.addListener(() => room.isSelfApplicationMetting && setPlace(placeIn(room))), [room]);
  return place;
}

interface Props {
  room: PubLiveVm;
  onLeave: () => void;
  /**
   * Hides the sheet and leaves the queue as it is, so the user keeps their place.
   */
  close: () => void;
}

/** The sheet for a user who is in the queue to co-stream. */
export function LiveWaitConnectWidget({ room, onLeave, close }: Props) {
  const [waitNum, allWaitNum] = usePlace(room);
  // The inset is added to both the height and the bottom padding. With an inset of 34, both grow
  // by 34, so the room for the content stays the same and the button clears the system bar.
  const { bottom } = useSafeAreaInsets();
  // Closes first, so the sheet is already on its way out when the queue changes.
  const leaveQueue = () => {
    close();
    onLeave();
  };
  // The first in the queue gets the hint to stay and no total, even if others wait behind. From
  // the second place on, the total appears.
  return (
    <View style={[styles.sheet, { height: w(348) + bottom, paddingBottom: w(24) + bottom }]}>
      <BlurView tint="dark" intensity={60} style={StyleSheet.absoluteFill} />
      <Text style={styles.title}>排队中</Text>
      <IconButton
        label="收起"
        icon={R.libAssetsLiveIcLiveClosed}
        size={24}
        style={styles.close}
        onPress={() => close()}
      />
      <View style={styles.people}>
        <LiveIMAvatarWidget userFaceUrl={imContext.faceUrl} size={w(64)} />
        <SvgaLoop path={R.assetsLiveIcPublicConnect} package="vesk_im" width={w(96)} height={w(40)} />
        <LiveIMAvatarWidget userFaceUrl={room.live?.anchor?.avatar} size={w(64)} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.place}>{`当前排在第${waitNum}位`}</Text>
        {waitNum > 1 && <Text style={styles.all}>{`共${allWaitNum}人排队`}</Text>}
        <Text style={[styles.hint, { color: imContext.primaryColor }]}>
          {waitNum === 1 ? '主播即将与您沟通，请不要离开直播间哦' : '离开直播间排序不会被取消呦~'}
        </Text>
      </View>
      <GradientBorderButton
        buttonText="取消排队"
        textColor={AppColors.white}
        textFont={sp(16)}
        width={w(327)}
        height={w(39)}
        backgroundColor="#262626"
        gradient={[AppColors.grey80, AppColors.grey80]}
        onTap={leaveQueue}
      />
    </View>
  );
}

/**
 * `texts` takes the height that is left over, so the button stays at the bottom whether or not the
 * total is shown.
 */
const styles = scaledStyles(() => ({
  sheet: {
    alignItems: 'center',
    paddingTop: w(16),
    overflow: 'hidden',
    borderTopLeftRadius: w(16),
    borderTopRightRadius: w(16),
    backgroundColor: '#111111CC',
  },
  title: { fontSize: sp(17), lineHeight: w(24), fontWeight: FontWeightExt.medium, color: AppColors.white },
  close: { position: 'absolute', top: w(16), right: w(16) },
  people: {
    width: w(255),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: w(36),
  },
  texts: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: w(8) },
  place: { fontSize: sp(18), fontWeight: FontWeightExt.medium, color: AppColors.white },
  all: { fontSize: sp(13), color: '#FFFFFF99' },
  hint: { fontSize: sp(13) },
}));
