import type { ComponentType } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { MissingFarEndError } from '@/platform/native/channel';

import { trtcChannel } from './trtc_channel';

type Host = ComponentType<ViewProps & { onViewCreated(event: { nativeEvent: { viewId: number } }): void }>;

function findHost() {
  try {
    return trtcChannel.View as Host | undefined;
  } catch (error) {
    if (error instanceof MissingFarEndError) return undefined;
    throw error;
  }
}

interface Props {
  userId: string;
  /** The view shows nothing until a stream is bound to this id. */
  onViewCreated?: (viewId: number) => void;
}

export function TrtcVideoView({ userId, onViewCreated }: Props) {
  const host = { View: findHost() };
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

const styles = StyleSheet.create({
  box: {
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
