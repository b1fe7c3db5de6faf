import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import * as native from 'react-native-webrtc';

import { appLife } from '../app/app_life';
import { followAbsence } from '../app/on_return';
import { cameraIsFree } from '../media/camera_turns';
import { constraintsOf, type Rtc, type TrackViewProps } from './rtc_types';

/** The classes of react-native-webrtc work like those of browsers, but have types of their own. */
const nativeTrack = (track: MediaStreamTrack) => track as unknown as native.MediaStreamTrack;

/**
 * One stream for each track. It lives as long as its track, even without a view: Android crashes if a stream is
 * released after its track.
 */
const streams = new Map<MediaStreamTrack, native.MediaStream>();

function streamOf(track: MediaStreamTrack) {
  const stream = streams.get(track) ?? new native.MediaStream([nativeTrack(track)]);
  streams.set(track, stream);
  return stream;
}

function TrackView({ track, isMirrored, isAbove }: TrackViewProps) {
  const stream = useMemo(() => streamOf(track), [track]);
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

  closeConnection(connection) {
    for (const { track } of connection.getReceivers()) {
      streams.get(track)?.release(false);
      streams.delete(track);
    }
    connection.close();
  },

  async capture(source) {
    const stream = await native.mediaDevices.getUserMedia(constraintsOf(source));
    const device = stream.getTracks()[0]!;
    const track = device as unknown as MediaStreamTrack;
    streams.set(track, stream);
    const isCamera = source !== 'microphone';
    // Switches the camera off in the background, where the user does not expect to be seen. iOS does that itself.
    const follow = (isAway: boolean) => isCamera && (track.enabled = !isAway);
    if (appLife.state === 'paused') follow(true);
    // Android does not resume a camera that something else has used meanwhile. Disabling and enabling its track
    // restarts it.
    const reopen = () => {
      if (!isCamera || !track.enabled) return;
      track.enabled = false;
      track.enabled = true;
    };
    const stops = [followAbsence(follow), cameraIsFree.listen(reopen)];
    return {
      track,
      stop() {
        for (const it of stops) it();
        streams.delete(track);
        device.stop();
        stream.release();
      },
    };
  },

  // Phones play every received sound unless its track is disabled.
  setAudible: (track, isAudible) => void (track.enabled = isAudible),

  TrackView,
};
