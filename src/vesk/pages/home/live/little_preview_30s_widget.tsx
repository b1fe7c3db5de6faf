import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ValueNotifier } from '@/platform/emitter';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { LiveStream } from '@/video_controls/live_stream';
import { useIsSeen } from './use_is_seen';

const DURATION = 30_000;

interface Props {
  url: string;
  /** Shared by all previews of the page; after half a minute it becomes false. */
  enabled: ValueNotifier<boolean>;
}

/** Plays the beginning of a live over its cover, without sound, while it can be seen. */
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
