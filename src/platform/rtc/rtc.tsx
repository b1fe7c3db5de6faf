import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import * as native from 'react-native-webrtc';

import { appLife } from '../app/app_life';
import { constraintsOf, type Rtc, type TrackViewProps } from './rtc_types';

/** The package's classes have the standard's operations under types of their own. */
const nativeTrack = (track: MediaStreamTrack) => track as unknown as native.MediaStreamTrack;

/** The streams of the running devices. Android ends the app when a stream is released after its track. */
const captured = new Map<MediaStreamTrack, native.MediaStream>();

function TrackView({ track, isMirrored, isAbove }: TrackViewProps) {
  const own = useMemo(() => captured.get(track), [track]);
  const stream = useMemo(() => own ?? new native.MediaStream([nativeTrack(track)]), [own, track]);
  useEffect(() => (own ? undefined : () => stream.release(false)), [own, stream]);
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
    const device = stream.getTracks()[0]!;
    const track = device as unknown as MediaStreamTrack;
    captured.set(track, stream);
    const stopFollowing = appLife.listen(state => {
      // Android does not give a camera back that another app has had meanwhile.
      if (state !== 'resumed' || source === 'microphone' || !track.enabled) return;
      track.enabled = false;
      track.enabled = true;
    });
    return {
      track,
      stop() {
        stopFollowing();
        captured.delete(track);
        device.stop();
        stream.release();
      },
    };
  },

  // A phone plays whatever sound arrives, unless its track is switched off.
  setAudible: (track, isAudible) => void (track.enabled = isAudible),

  TrackView,
};
