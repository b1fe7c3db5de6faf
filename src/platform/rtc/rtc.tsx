import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import * as native from 'react-native-webrtc';

import { constraintsOf, type Rtc, type TrackViewProps } from './rtc_types';

/** The package's classes have the standard's operations under types of their own. */
const nativeTrack = (track: MediaStreamTrack) => track as unknown as native.MediaStreamTrack;

function TrackView({ track, isMirrored, isAbove }: TrackViewProps) {
  const stream = useMemo(() => new native.MediaStream([nativeTrack(track)]), [track]);
  useEffect(() => () => stream.release(false), [stream]);
  return (
    <native.RTCView
      streamURL={stream.toURL()}
      mirror={isMirrored}
      objectFit="cover"
      zOrder={Number(isAbove)}
      style={StyleSheet.absoluteFill}
    />
  );
}

export const rtc: Rtc = {
  createConnection: () => new native.RTCPeerConnection({ iceServers: [] }) as unknown as RTCPeerConnection,

  async capture(source) {
    const stream = await native.mediaDevices.getUserMedia(constraintsOf(source));
    const track = stream.getTracks()[0]!;
    return {
      track: track as unknown as MediaStreamTrack,
      stop() {
        track.stop();
        stream.release();
      },
    };
  },

  // A phone plays whatever sound arrives, unless its track is switched off.
  setAudible: (track, isAudible) => void (track.enabled = isAudible),

  TrackView,
};
