export interface Microphone {
  /** Samples a second; the hardware decides. */
  readonly sampleRate: number;
  /** Completes when others can be heard again. */
  close(): void | Promise<void>;
}

/** Hands on what the microphone hears, in one channel from -1 to 1. Fails when it is refused, missing or busy. */
export type OpenMicrophone = (onSamples: (samples: Float32Array) => void) => Promise<Microphone>;
