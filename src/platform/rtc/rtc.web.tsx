import { useLayoutEffect, useRef } from 'react';

import { LogUtil } from '../log_util';
import { constraintsOf, type Rtc, type TrackViewProps } from './rtc_types';

const speakers = new WeakMap<MediaStreamTrack, HTMLAudioElement>();

function TrackView({ track, isMirrored }: TrackViewProps) {
  const video = useRef<HTMLVideoElement>(null);
  useLayoutEffect(() => {
    const element = video.current!;
    element.srcObject = new MediaStream([track]);
    return () => void (element.srcObject = null);
  }, [track]);
  return <video ref={video} autoPlay muted playsInline style={isMirrored ? MIRRORED : PICTURE} />;
}

function openMeter(stream: MediaStream) {
  const context = new AudioContext();
  const analyser = context.createAnalyser();
  const samples = new Float32Array((analyser.fftSize = 16384));
  context.createMediaStreamSource(stream).connect(analyser);
  return {
    read() {
      analyser.getFloatTimeDomainData(samples);
      return samples.reduce((most, it) => Math.max(most, Math.abs(it)), 0);
    },
    close: () => void context.close(),
  };
}

export const rtc: Rtc = {
  createConnection: () => new RTCPeerConnection({ iceServers: [] }),

  closeConnection: connection => connection.close(),

  async capture(source) {
    const stream = await navigator.mediaDevices.getUserMedia(constraintsOf(source));
    const track = stream.getTracks()[0]!;
    let meter: ReturnType<typeof openMeter> | undefined;
    return {
      track,
      level: () => (meter ??= openMeter(stream)).read(),
      stop() {
        track.stop();
        meter?.close();
      },
    };
  },

  setAudible(track, isAudible) {
    const speaker = speakers.get(track) ?? new Audio();
    speakers.set(track, speaker);
    if (isAudible === !!speaker.srcObject) return;
    speaker.srcObject = isAudible ? new MediaStream([track]) : null;
    // `play` rejects if the track is muted again before its sound has started.
    if (isAudible) speaker.play().catch(error => LogUtil.v(error));
  },

  TrackView,
};

const PICTURE = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;
const MIRRORED = { ...PICTURE, transform: 'scaleX(-1)' };
