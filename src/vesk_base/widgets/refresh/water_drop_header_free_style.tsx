/*
 * Renders the pull-to-refresh header: a drop while the user pulls, then one of three children for
 * the running refresh, its success or its failure. The refresh status picks the view, while the
 * shape of the drop follows the shared `pull` value without rendering again. Once `isReady` is
 * set, the drop stops following and retracts, and the status changes to refreshing only after
 * that.
 */
import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import Animated, {
  useAnimatedProps,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';

import { useSelector } from '../provider_widget';
import { DROP_SIZE, dropPath, dropStretch } from './drop_shape';
import { HEADER_EXTENT, READY_TIME } from './refresh_flow';
import { type ListStart, useRefresher } from './refresher';

interface Props {
  /** Shown during the refresh. The next two are shown after a success and a failure. */
  refreshingChild: ReactNode;
  completedChild: ReactNode;
  failedChild: ReactNode;
  /** Shown inside of the drop. */
  idleIcon: ReactNode;
  waterDropColor: string;
}

const LABELS = { refreshing: '正在刷新', completed: '刷新完成', failed: '刷新失败' };

const AnimatedPath = Animated.createAnimatedComponent(Path);

/** A pull-to-refresh header with a drop that hangs from the edge of the list and stretches during the pull. */
export function WaterDropHeaderFreeStyle({ waterDropColor, idleIcon, ...results }: Props) {
  const { controller, isHorizontal } = useRefresher();
  const status = useSelector(controller, it => it.refreshStatus);
  // The list opens by `HEADER_EXTENT` during a refresh, so the header has exactly this size along
  // the scroll direction.
  const room = isHorizontal ? { width: HEADER_EXTENT, flex: 1 } : { height: HEADER_EXTENT };
  // Both states share one branch, so the drop stays mounted when the pull crosses the refresh
  // distance. It also leaves only states that have an entry in `LABELS`.
  if (status === 'idle' || status === 'canRefresh')
    return (
      <View aria-hidden style={room}>
        <WaterDrop color={waterDropColor} icon={idleIcon} />
      </View>
    );
  return (
    <View
      accessible
      accessibilityLabel={LABELS[status]}
      aria-live="polite"
      style={[room, { alignItems: 'center', justifyContent: 'center' }]}
    >
      {status === 'refreshing' && results.refreshingChild}
      {status === 'completed' && results.completedChild}
      {status === 'failed' && results.failedChild}
    </View>
  );
}

/** Positions the drop with its head at the edge and its tail towards the list. */
const HANGING: Record<ListStart, ViewStyle> = {
  top: { alignItems: 'center' },
  bottom: { alignItems: 'center', justifyContent: 'flex-end' },
  left: { justifyContent: 'center', marginLeft: (DROP_SIZE.height - DROP_SIZE.width) / 2 },
};
/**
 * The unturned tail points down. A turn by -90 degrees points it right, towards a horizontal list.
 * The icon turns along with the drop.
 */
const TURN: Record<ListStart, string> = { top: '0deg', bottom: '180deg', left: '-90deg' };
const ICON_MARGIN = 12;

function WaterDrop({ color, icon }: { color: string; icon: ReactNode }) {
  const { pull, isReady, start } = useRefresher();
  const drop = useSharedValue(0);
  const fade = useSharedValue(1);

  // Null means that the drop no longer follows the pull. Otherwise the list's own move to
  // `HEADER_EXTENT` would keep setting the stretch and cancel the retraction.
  useAnimatedReaction(
    () => (isReady.get() ? null : pull.get()),
    (distance, before) => {
      if (distance !== null) {
        drop.set(dropStretch(distance));
        fade.set(1);
      } else if (before !== null) {
        // Starts only on the change to null. `RefreshFlow` requests the refresh after the same
        // `READY_TIME`, so the drop has faded out by the time the refreshing child replaces it.
        drop.set(withTiming(0, { duration: READY_TIME }));
        fade.set(withTiming(0, { duration: READY_TIME }));
      }
    },
  );
  const shape = useAnimatedProps(() => ({ d: dropPath(drop.get()) }));
  const opacity = useAnimatedStyle(() => ({ opacity: fade.get() }));

  return (
    <Animated.View style={[{ flex: 1 }, HANGING[start], opacity]}>
      <View style={{ ...DROP_SIZE, transform: [{ rotate: TURN[start] }] }}>
        <Svg {...DROP_SIZE}>
          <AnimatedPath animatedProps={shape} fill={color} />
        </Svg>
        <View style={{ position: 'absolute', top: ICON_MARGIN, left: 0, right: 0, alignItems: 'center' }}>
          {icon}
        </View>
      </View>
    </Animated.View>
  );
}
