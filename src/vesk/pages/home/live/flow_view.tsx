import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';

import { clamp } from '@/platform/clamp';
import { swallowClick } from '@/platform/input/swallow_click';
import { scaledStyles, screen, w } from '@/platform/screen';
import { safeArea } from '@/platform/view/safe_area';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { type OnTap, usePress } from '@/vesk_base/widgets/buttons/use_press';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { callWindow } from '@/vesk_im/pages/calls/call_window';
import { LiveStream } from '@/video_controls/live_stream';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { type Place, placeBeside } from './window_place';

interface Props {
  url: string;
  onTap: OnTap;
  onClose: () => void;
}

/** A live room in a small window that can be dragged, closed, and tapped to go back to the room. */
export function FlowView({ url, onTap, onClose }: Props) {
  const [width, height] = [w(87), w(116)];
  const top = safeArea.top;
  const [isRunning, setRunning] = useState(false);
  /** `grip` is the offset from the finger to the window's corner; null while the user is not dragging. */
  const [{ place, grip }, move] = useState<Record<'place' | 'grip', Place | null>>({
    place: null,
    grip: null,
  });
  const { tap } = usePress(onTap);
  const callBox = useSelector(callWindow, it => it.box);
  const isCallOpen = useSelector(VeskApplication.routeObserver, it => !!it.page?.outlastsPages);
  const own = place ?? { x: screen.width - width - w(16), y: w(180) + top };
  const { x, y } = grip ? own : placeBeside(own, { width, height }, callBox);

  const drag = Gesture.Pan()
    .runOnJS(true)
    // Uses screen coordinates, because those relative to the window change as the window moves with the finger.
    .onStart(({ absoluteX, absoluteY }) =>
      move({ place: { x, y }, grip: { x: x - absoluteX, y: y - absoluteY } }),
    )
    .onChange(({ absoluteX, absoluteY }) =>
      move(before => {
        const from = before.grip ?? { x: x - absoluteX, y: y - absoluteY };
        const to = { x: from.x + absoluteX, y: from.y + absoluteY };
        const room = { width: screen.width - width, height: screen.height - height };
        return { grip: from, place: { x: clamp(to.x, 0, room.width), y: clamp(to.y, top, room.height) } };
      }),
    )
    .onEnd(() => {
      move(before => ({ ...before, grip: null }));
      swallowClick();
    });

  // On the page of a call, the window would cover the user's own video.
  if (isCallOpen) return null;
  return (
    // No larger than the window: on Android, `GestureHandlerRootView` intercepts all touches within its bounds.
    <GestureHandlerRootView style={[styles.host, { width, height, left: x, top: y }]}>
      <GestureDetector gesture={drag}>
        <View collapsable={false} style={styles.window}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="返回直播间"
            style={StyleSheet.absoluteFill}
            onPress={tap}
          >
            <LinearGradient colors={['#7C8FA099', '#33333380']} style={styles.ground} />
            <View style={[styles.inset, styles.stream]}>
              <LiveStream url={url} place="window" onStarted={() => setRunning(true)} onStopped={onClose} />
            </View>
            {isRunning && (
              <View style={[styles.inset, styles.frame]}>
                {ImageUtil.loadAssetImage(R.assetsImagesHomeBgLiveDialog, {
                  width: '100%',
                  height: '100%',
                  fit: 'fill',
                })}
              </View>
            )}
          </Pressable>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="关闭直播小窗"
            hitSlop={w(6)}
            style={styles.close}
            onPress={onClose}
          >
            <Icon name={R.assetsImagesHomeIcLiveDialogCancelBlack} size={24} />
          </Pressable>
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

const styles = scaledStyles(() => ({
  host: { position: 'absolute' },
  window: { flex: 1, borderRadius: w(8.5), boxShadow: '0 4px 2px 1.5px #80808026' },
  ground: { ...StyleSheet.absoluteFill, borderRadius: w(8.5) },
  inset: { position: 'absolute', top: 0.5, right: 0.5, bottom: 0.5, left: 0.5 },
  stream: { overflow: 'hidden', borderRadius: w(8), backgroundColor: AppColors.black },
  frame: { pointerEvents: 'none' },
  close: { position: 'absolute', top: w(6), right: w(4) },
}));
