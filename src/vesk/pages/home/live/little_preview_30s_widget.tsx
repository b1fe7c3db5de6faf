import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ValueNotifier } from '@/platform/emitter';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { LiveStream } from '@/video_controls/live_stream';
import { useIsSeen } from './use_is_seen';

const DURATION = 30_000;

interface Props {
  url: string;
  /** Whether previews may play. All previews of the page share it; 30 seconds of playback set it to false. */
  enabled: ValueNotifier<boolean>;
}

/** Plays 30 seconds of a live stream over its cover, without sound and only while it is visible. */
export function LittlePreview30sWidget({ url, enabled }: Props) {
  const view = useRef<View>(null);
  const isSeen = useIsSeen(
    view,
    useSelector(enabled, it => it.value),
  );
  return (
    <View ref={view} collapsable={false} style={[StyleSheet.absoluteFill, styles.frame]}>
      {isSeen && <Preview url={url} onOver={() => (enabled.value = false)} />}
    </View>
  );
}

function Preview({ url, onOver }: { url: string; onOver: () => void }) {
  const [hasPicture, setHasPicture] = useState(false);
  const over = useRef(onOver);
  useEffect(() => {
    if (!hasPicture) return;
    const timer = setTimeout(() => over.current(), DURATION);
    return () => clearTimeout(timer);
  }, [hasPicture]);
  return <LiveStream url={url} place="silent" onStarted={() => setHasPicture(true)} />;
}

const styles = StyleSheet.create({ frame: { pointerEvents: 'none' } });
