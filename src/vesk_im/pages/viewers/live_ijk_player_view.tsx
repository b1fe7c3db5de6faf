import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { useRoute } from '@/vesk_base/widgets/scope';
import { LiveStream } from '@/video_controls/live_stream';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';

import { VideoPlayerInitializedEvent } from '../../event/live_event';

/** Milliseconds until the retry after a stream has broken off. */
const RETRY = 3000;

interface Props {
  url: string;
  /** The anchor shows an external source, which is in landscape: it is rotated, and shown below the status bar. */
  isExternalPlayUrl?: boolean;
}

/** The video of a public live room for its viewers. It fills its container and has no controls. */
export function LiveIjkPlayerView({ url, isExternalPlayUrl = false }: Props) {
  const route = useRoute();
  const [isBroken, setBroken] = useState(false);
  useEffect(() => {
    const timer = isBroken ? setTimeout(() => setBroken(false), RETRY) : undefined;
    return () => clearTimeout(timer);
  }, [isBroken]);
  const waiting = <MutantVideoLoadingWidget />;
  const stream = isBroken ? (
    waiting
  ) : (
    <LiveStream
      waiting={waiting}
      onStopped={() => setBroken(true)}
      url={url}
      place={route}
      fit={isExternalPlayUrl ? 'fill' : 'cover'}
      onPlaying={() => VeskApplication.eventBus.fire(new VideoPlayerInitializedEvent())}
    />
  );
  return (
    <View style={styles.ground}>
      {isExternalPlayUrl ? <CustomStreamView>{stream}</CustomStreamView> : stream}
    </View>
  );
}

/** Rotates its content by 90° clockwise. */
function CustomStreamView({ children }: { children: ReactNode }) {
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const onItsSide = { left: (width - height) / 2, top: (height - width) / 2, width: height, height: width };
  return (
    <View style={[styles.black, { paddingTop: useSafeAreaInsets().top + w(15) }]}>
      <View style={styles.black} onLayout={event => setSize(event.nativeEvent.layout)}>
        <View style={[styles.turned, onItsSide]}>{children}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, alignSelf: 'stretch', overflow: 'hidden', backgroundColor: '#607D8B' },
  black: { flex: 1, backgroundColor: AppColors.black },
  turned: { position: 'absolute', transform: [{ rotate: '90deg' }] },
});
