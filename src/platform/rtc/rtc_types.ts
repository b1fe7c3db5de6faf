import type { ComponentType } from 'react';

export type Source = 'microphone' | 'frontCamera' | 'backCamera';

/** A microphone or a camera that is on until `stop`. */
export interface Capture {
  track: MediaStreamTrack;
  stop(): void;
  /** The level of a microphone, from 0 to 1. Missing on phones, which measure it only within a connection. */
  level?(): number;
}

export interface TrackViewProps {
  track: MediaStreamTrack;
  isMirrored: boolean;
  /** True if the view lies on top of another video. */
  isAbove: boolean;
}

/** Sound and video between two devices, through WebRTC. */
export interface Rtc {
  /** Creates a connection within a local network: without ICE servers it finds no way through routers. */
  createConnection(): RTCPeerConnection;
  /** Closes a connection and releases the tracks that it has received. */
  closeConnection(connection: RTCPeerConnection): void;
  /** Opens a camera or the microphone. Rejects if it is missing, busy or not permitted. */
  capture(source: Source): Promise<Capture>;
  /** Plays a received sound, or mutes it. */
  setAudible(track: MediaStreamTrack, isAudible: boolean): void;
  /** Shows a video track. Fills its parent. */
  TrackView: ComponentType<TrackViewProps>;
}

export const constraintsOf = (source: Source) =>
  source === 'microphone'
    ? { audio: true }
    : {
        video: {
          facingMode: source === 'frontCamera' ? 'user' : 'environment',
          width: 640,
          height: 480,
          frameRate: 15,
        },
      };
