/*
 * Draws the top row of a live room from the state of its view model. The anchor and the
 * co-streamers share one pressable column, which differs only in the badge passed as its child: a
 * crown for the anchor, a sound and video status for the others. Pressing a person hands the
 * numeric user id to the app's own handler, while the exit button just calls `onBack`.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';
import { IconButton, LiveIMAvatarWidget } from '../live_parts';
import type { PubLiveAppBarUserInfo, PubLiveVm } from './pub_live_vm';
import { hostNameOf } from './public_live_arg';

/** The anchor, the co-streamers, the number of viewers, and the exit. */
export function PubLiveAppBarWidget({ room, onBack }: { room: PubLiveVm; onBack: () => void }) {
  // The value is not used, but the subscription is needed: the list below is read straight from
  // `room`, so without it a co-streamer who joins or switches off the sound would not be redrawn.
  useSelector(room, it => it.mettingUserChangeStatus);
  const viewers = useSelector(room, it => it.enterRoomNum);
  // Needs no subscription, because `live` stays the same for the life of the room. Without an
  // anchor the id is an empty text, and a press does nothing.
  const anchor = room.live?.anchor;
  return (
    <View style={styles.bar}>
      <View style={styles.people}>
        <Person
          userId={String(anchor?.id ?? '')}
          name={hostNameOf(room.live)}
          avatar={anchor?.avatar ?? null}
        >
          <View style={styles.crown}>
            <ImIcon name={R.libAssetsLiveIcLiveHostLogo} size={13} />
          </View>
        </Person>
        {room.mettingUserList.map((user, index) => (
          <Person key={user.userId ?? index} userId={user.userId} name={user.name} avatar={user.avatar}>
            <Status user={user} />
          </Person>
        ))}
      </View>
      <ImIcon name={R.libAssetsLiveLiveIcEnterNum} size={14} />
      <Text style={styles.viewers}>{viewers}</Text>
      <IconButton label="退出直播间" icon={R.libAssetsLiveLiveIcPubClose} size={32} onPress={onBack} />
    </View>
  );
}

function onPressUserDetailsPage(userId: string | null) {
  // Accepts plain digits or digits after `brask_`: "brask_42" and "42" both give "42". For other
  // ids there is no match, and the empty array leaves `id` undefined.
  const [, id] = /^(?:brask_)?(\d+)$/.exec(userId ?? '') ?? [];
  if (id) imContext.onUserAvatarClick?.(Number(id), { canSendMessage: false });
}

type PersonProps = Pick<PubLiveAppBarUserInfo, 'userId' | 'name' | 'avatar'> & { children: ReactNode };

/**
 * The badge and the name are positioned over this column, so a press on the badge also counts as a
 * press on the person.
 */
const Person = ({ userId, name, avatar, children }: PersonProps) => (
  <Pressable accessibilityRole="button" style={styles.person} onPress={() => onPressUserDetailsPage(userId)}>
    <LiveIMAvatarWidget userFaceUrl={avatar} size={w(32)} />
    {children}
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
  </Pressable>
);

/** Shows whether a co-streamer has switched off the sound, the video or both. */
function Status({ user: { isOpenAudio, isOpenVideo } }: { user: PubLiveAppBarUserInfo }) {
  if (isOpenAudio && isOpenVideo) return null;
  // Both being on has been ruled out above, so video on implies sound off. With both off, this
  // pair is computed but the tall badge below is shown instead.
  const [label, icon] = isOpenVideo
    ? ['声音已关闭', R.libAssetsLiveLiveIcNoAudio]
    : ['视频已关闭', R.libAssetsLiveLiveIcNoVideo];
  return isOpenAudio || isOpenVideo ? (
    <View accessibilityLabel={label} style={styles.status}>
      <ImIcon name={icon} size={10} />
    </View>
  ) : (
    <View accessibilityLabel="声音和视频已关闭" style={[styles.status, styles.tall]}>
      <ImIcon name={R.libAssetsLiveLiveIcNoAudioVideo} size={15} height={26} />
    </View>
  );
}

/**
 * With `box-none`, touches in the gaps between people reach the layers beneath, while the people
 * and the exit button still receive theirs. `tall` has to come after `status` in the style array
 * to override its height.
 */
const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    marginLeft: w(12),
    marginRight: w(4),
    pointerEvents: 'box-none',
  },
  people: { flex: 1, flexDirection: 'row', gap: w(10), marginRight: w(6), pointerEvents: 'box-none' },
  person: { width: w(48), height: w(48), flexShrink: 1, alignItems: 'center', justifyContent: 'center' },
  crown: { position: 'absolute', right: w(6), bottom: w(8) },
  name: {
    position: 'absolute',
    bottom: -w(6),
    // The name is wider than its column, so that five characters fit despite rounding, unless the column shrinks.
    left: -w(2),
    right: -w(2),
    maxWidth: w(52),
    textAlign: 'center',
    fontSize: sp(10),
    lineHeight: sp(13),
    color: AppColors.white,
  },
  status: {
    position: 'absolute',
    right: 0,
    bottom: w(8),
    width: w(15),
    height: w(15),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(7.5),
    backgroundColor: '#000000B3',
  },
  tall: { height: w(26) },
  viewers: { marginLeft: w(3), marginRight: w(5), fontSize: sp(14), color: AppColors.white },
}));
