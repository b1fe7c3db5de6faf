/*
 * Chooses between two ways to show a live. While the user co-streams, `Streams` draws the shared
 * screen and each camera as separate views; otherwise a single player shows the stream behind
 * `getPlayUrl()`, or nothing while `isShowLiveView` is false. Both branches read the same screen
 * model, and the change of `isConnecting` swaps one whole tree for the other, so the player and
 * the separate streams are not mounted together.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, screen as display, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { TrtcViewEntity } from '../../../entity/live/trtc_view_entity';
import { R } from '../../../res/r';
import { PublicStreamViewUtil } from '../../../utils/live/public_stream_view_util';
import { IconButton } from '../live_parts';
import type { PubLivePlayScreenVm } from './pub_live_play_screen_vm';
import { gridOf, playerHeight } from './stream_layout';

interface Props {
  screen: PubLivePlayScreenVm;
}

/** Lays out the videos of a room. */
export function PublicLiveContentView({ screen }: Props) {
  // The value itself is unused. The subscription renders this component again whenever the count
  // changes, and `Streams` with it, which reads the camera list and the shared screen without
  // selectors of its own. A change to those fields shows only after such a render.
  useSelector(screen, it => it.refreshCount);
  const isConnecting = useSelector(screen.pubLiveVm, it => it.isConnecting);
  const { top } = useSafeAreaInsets();
  if (isConnecting) return <Streams screen={screen} />;
  if (!screen.isShowLiveView) return null;
  const isExternalPlayUrl = !!screen.externalPlayUrl;
  return (
    <View
      style={[styles.across, { top: top + w(96), height: playerHeight(screen.shareType, display.width) }]}
    >
      {PublicStreamViewUtil.instance.createVisitorPlayerView(screen.getPlayUrl(), { isExternalPlayUrl })}
    </View>
  );
}

/**
 * Tries three layouts in order: the shared screen filling the page, then one enlarged camera, then
 * the grid. If `isNeedFullScreen` is set but no screen is shared, the first case is skipped and
 * the flag stays set.
 */
function Streams({ screen }: Props) {
  const { pubLiveVm: room, streamEntityList: cameras, subStream } = screen;
  const isFillHorizontal = useSelector(room, it => it.isNeedFullScreen);
  const isFrontCamera = useSelector(room, it => it.isFrontCamera);
  // Holds the entity itself, not a user id, because the check below compares by identity. The
  // choice is lost when co-streaming ends, as this component then unmounts.
  const [filling, setFilling] = useState<TrtcViewEntity | null>(null);
  const { top, bottom } = useSafeAreaInsets();
  // Only the full-screen layout passes true for the rotation; enlarged cameras and grid cells stay
  // upright.
  const viewOf = (stream: TrtcViewEntity, isSubStreamRoteTo90 = false) =>
    PublicStreamViewUtil.instance.newCreateStreamView(stream, { isFrontCamera, isSubStreamRoteTo90 });

  // Separate keys remount the videos when the layout changes: a stream is attached and rotated only on mount.
  if (isFillHorizontal && subStream) {
    // Shared by two buttons, at the top right and the bottom left, which differ only in icon and
    // position.
    const shrink = { label: '退出全屏', size: 32, onPress: () => room.set({ isNeedFullScreen: false }) };
    return (
      <View key="screen" style={[StyleSheet.absoluteFill, styles.black]}>
        {viewOf(subStream, true)}
        <IconButton
          {...shrink}
          icon={R.libAssetsLiveLiveCancelUp}
          style={[styles.corner, { top: top + w(12) }]}
        />
        <IconButton
          {...shrink}
          icon={R.libAssetsLiveLiveShouqiNormal}
          style={[styles.leftCorner, { bottom: bottom + w(16) }]}
        />
      </View>
    );
  }
  // If the enlarged camera leaves the list, the grid returns by itself, although `filling` still
  // holds the old entity.
  if (filling && cameras.includes(filling))
    return (
      <View key="camera" style={[StyleSheet.absoluteFill, styles.black]}>
        {viewOf(filling)}
        <IconButton
          label="缩小画面"
          icon={R.libAssetsLiveIcLiveFrameScale}
          size={18}
          style={[styles.corner, { top: top + w(66 + 12) }]}
          onPress={() => setFilling(null)}
        />
      </View>
    );

  // The anchor's camera alone is as wide as a shared screen: `gridOf` returns 16:9 for a single camera.
  const { columns, ratio } = gridOf(cameras.length, !!subStream);
  // The shared screen takes a full row and the cameras wrap below it. Three cameras beside a
  // shared screen get 3 columns of 33.33% in one row; without it they get 2 columns of 50%, so the
  // third starts a second row.
  return (
    <View key="split" style={[styles.across, styles.grid, { top: top + w(66) }]}>
      {subStream && (
        <Cell label="全屏" columns={1} ratio={16 / 9} onExpand={() => room.set({ isNeedFullScreen: true })}>
          {viewOf(subStream)}
        </Cell>
      )}
      {cameras.map(it => (
        <Cell
          key={it.userId}
          label="放大画面"
          columns={columns}
          ratio={ratio}
          onExpand={() => setFilling(it)}
        >
          {viewOf(it)}
        </Cell>
      ))}
    </View>
  );
}

interface CellProps {
  label: string;
  columns: number;
  ratio: number;
  onExpand: () => void;
  children: ReactNode;
}

/**
 * The width is rounded down to two decimals so that a row still fits: for 3 columns, 10000 / 3 is
 * cut to 3333, giving 33.33%, and three cells take 99.99%. Rounding up would push the last cell
 * into the next row. The height follows from `aspectRatio`. The button comes after the video, so
 * it is drawn on top.
 */
const Cell = ({ label, columns, ratio, onExpand, children }: CellProps) => (
  <View style={[styles.black, { width: `${Math.floor(1e4 / columns) / 100}%`, aspectRatio: ratio }]}>
    <View style={StyleSheet.absoluteFill}>{children}</View>
    <IconButton
      label={label}
      icon={R.libAssetsLiveIcLiveFrameExpand}
      size={18}
      style={styles.corner}
      onPress={onExpand}
    />
  </View>
);

/**
 * The `top` of `corner` suits a grid cell; the full-page layouts override it to add the safe
 * area's inset.
 */
const styles = scaledStyles(() => ({
  across: { position: 'absolute', left: 0, right: 0 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  black: { backgroundColor: AppColors.black },
  corner: {
    position: 'absolute',
    top: w(12),
    right: w(12),
    borderRadius: w(4),
    backgroundColor: '#0000004D',
  },
  leftCorner: { position: 'absolute', left: w(16), borderRadius: w(4), backgroundColor: '#0000004D' },
}));
