import type { ComponentType } from 'react';

export type Source = 'microphone' | 'frontCamera' | 'backCamera';

/** A microphone or a camera that is on until `stop`. */
export interface Capture {
  track: MediaStreamTrack;
  stop(): void;
  /** How loud a microphone is, from 0 to 1, where the system tells that outside of a connection. */
  level?(): number;
}

export interface TrackViewProps {
  track: MediaStreamTrack;
  isMirrored: boolean;
  /** The view lies over another one's picture. */
  isAbove: boolean;
}

/** Sound and pictures between two devices. */
export interface Rtc {
  /** A connection within one network: it asks no server for ways through routers. */
  createConnection(): RTCPeerConnection;
  /** Ends it, and with it all that it has received. */
  closeConnection(connection: RTCPeerConnection): void;
  /** Fails when the device is missing, taken or forbidden. */
  capture(source: Source): Promise<Capture>;
  /** Lets a received sound be heard, or silences it. */
  setAudible(track: MediaStreamTrack, isAudible: boolean): void;
  /** Fills its parent with a camera's picture. */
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
