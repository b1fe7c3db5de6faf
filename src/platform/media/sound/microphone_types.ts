export interface Microphone {
  /** Samples per second, as the hardware has chosen. */
  readonly sampleRate: number;
  /** Resolves when other sounds can play again. */
  close(): void | Promise<void>;
}

/**
 * Opens the microphone and passes its samples on: one channel, from -1 to 1. Rejects if the microphone is refused,
 * missing or busy.
 */
export type OpenMicrophone = (onSamples: (samples: Float32Array) => void) => Promise<Microphone>;
