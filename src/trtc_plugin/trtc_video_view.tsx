/*
 * Renders the native video surface that the channel supplies, or a failure text when it has none,
 * and hands the surface's id to the parent once the surface exists.
 */
import type { ComponentType } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { trtcChannel } from './trtc_channel';

type Host = ComponentType<ViewProps & { onViewCreated(event: { nativeEvent: { viewId: number } }): void }>;

interface Props {
  userId: string;
  /** The view shows nothing until a stream is bound to this id. */
  onViewCreated?: (viewId: number) => void;
}

export function TrtcVideoView({ userId, onViewCreated }: Props) {
  // The cast adds `undefined` so that the compiler accepts the fallback branch below.
  const host = { View: trtcChannel.View as Host | undefined };
  return (
    <View testID={`video ${userId}`} style={styles.box}>
      {host.View ? (
        <host.View
          style={StyleSheet.absoluteFill}
          onViewCreated={event => onViewCreated?.(event.nativeEvent.viewId)}
        />
      ) : (
        <Text>界面创建失败</Text>
      )}
    </View>
  );
}

/**
 * `pointerEvents: 'none'` lets touches pass through the video to whatever lies beneath it.
 */
const styles = StyleSheet.create({
  box: {
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
