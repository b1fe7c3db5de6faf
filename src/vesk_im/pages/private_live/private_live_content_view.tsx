import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { ConnectAllScreenEvent } from '../../event/live_event';
import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { CreateViewType, LiveViewUtil } from '../../utils/live/live_view_util';
import { IconButton } from '../live/live_parts';
import { MarkingLayer, SCREEN_SHAPE } from './marking_layer';
import type { PrivateRoom } from './private_room';

/** The shared screen and the cameras of a private room. */
export function PrivateLiveContentView({ room }: { room: PrivateRoom }) {
  const { chat, isHostMainStream, isHostSubStream, isLocalSteam } = room;
  const isFrontCamera = useSelector(chat, it => it.isFrontCamera);
  const isMarking = useSelector(chat, it => it.isOpenRemark);
  const { top, bottom } = useSafeAreaInsets();

  const setFullScreen = (isFullScreen: boolean) => room.changeScreen(new ConnectAllScreenEvent(isFullScreen));

  const views = LiveViewUtil.instance;
  const hostId = room.arg.hostTencentId ?? '';
  const otherId = room.people.videoConnectedUserId;
  const screen = (isSubStreamRoteTo90: boolean) =>
    views.createStreamView(hostId, CreateViewType.hostScreenViewType, { isSubStreamRoteTo90 });
  const host = isHostMainStream && views.createStreamView(hostId, CreateViewType.hostView);
  const own =
    isLocalSteam && views.createStreamView(imContext.tid ?? '', CreateViewType.userView, { isFrontCamera });
  const other = !!otherId && views.createStreamView(otherId, CreateViewType.otherView);

  // Separate keys remount the videos when the layout changes: a stream is attached and rotated only on mount.
  if (room.isFullScreen) {
    const shrink = { label: '退出全屏', size: 32, onPress: () => setFullScreen(false) };
    return (
      <View key="screen" style={StyleSheet.absoluteFill}>
        {screen(true)}
        <MarkingLayer room={room} isTurned />
        <IconButton
          {...shrink}
          icon={R.libAssetsLiveLiveCancelUp}
          style={[styles.button, styles.exit, { top: top + w(12) }]}
        />
        <View style={[styles.tools, { bottom: bottom + w(16) }]}>
          <IconButton
            label={isMarking ? '关闭标记' : '开启标记'}
            icon={isMarking ? R.libAssetsLiveLiveMarkingCancel : R.libAssetsLiveLiveRemarkPointAllScreen}
            size={32}
            style={styles.button}
            onPress={() => chat.set({ isOpenRemark: !isMarking })}
          />
          <IconButton {...shrink} icon={R.libAssetsLiveLiveShouqiNormal} style={styles.button} />
        </View>
      </View>
    );
  }

  const alone = !isHostSubStream && (host ? !own && !other && host : own);
  if (alone)
    return (
      <View key="camera" style={StyleSheet.absoluteFill}>
        {alone}
      </View>
    );

  return (
    <View key="split" style={[styles.split, { top: top + w(60) }]}>
      {isHostSubStream && (
        <View testID="shared screen" style={styles.screen}>
          <View style={StyleSheet.absoluteFill}>{screen(false)}</View>
          <MarkingLayer room={room} />
          <IconButton
            label="全屏"
            icon={R.libAssetsLiveLiveQuanpingNormal}
            size={32}
            style={[styles.button, styles.expand]}
            onPress={() => setFullScreen(true)}
          />
        </View>
      )}
      <View style={styles.tiles}>
        <View style={styles.tile}>{host || other}</View>
        <View style={styles.tile}>{own || (host && other)}</View>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  split: { position: 'absolute', left: 0, right: 0 },
  screen: { aspectRatio: SCREEN_SHAPE },
  tiles: { flexDirection: 'row', height: w((375 / 2) * (4 / 3)) },
  tile: { flex: 1 },
  // Dark background: floor plans are white, and so are the icons.
  button: { borderRadius: w(16), backgroundColor: '#00000066' },
  expand: { position: 'absolute', right: w(8), bottom: w(8) },
  exit: { position: 'absolute', right: w(12) },
  tools: { position: 'absolute', left: w(16), gap: w(10) },
}));
