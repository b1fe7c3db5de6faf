export type Lens = 'back' | 'front';

/** The device has no camera that looks this way. */
export class NoCameraError extends Error {}

/** One camera with the microphone, from its opening until it is disposed. `CameraPreview` has to show it. */
export interface Camera {
  /** Whether its picture is higher than wide. */
  readonly isUpright: boolean;
  initialize(): Promise<void>;
  /** Writes a JPEG. */
  takePicture(path: string): Promise<void>;
  /** Completes when the recorder runs. */
  startRecording(): Promise<void>;
  /** Completes when the film lies at `path`. */
  stopRecording(path: string): Promise<void>;
  /** At any time; a running recording is dropped. */
  dispose(): void;
}
