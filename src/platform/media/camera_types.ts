export type Lens = 'back' | 'front';

/** The device has no camera that faces this way. */
export class NoCameraError extends Error {}

/** A camera with its microphone, open until `dispose`. Needs a mounted `CameraPreview`. */
export interface Camera {
  /** Whether photos and videos are in portrait format. */
  readonly isUpright: boolean;
  initialize(): Promise<void>;
  /** Writes a JPEG. */
  takePicture(path: string): Promise<void>;
  /** Resolves when the recording has started. */
  startRecording(): Promise<void>;
  /** Resolves when the video is at `path`. */
  stopRecording(path: string): Promise<void>;
  /** May be called at any time, and discards a running recording. */
  dispose(): void;
}
