import { clamp } from '../../clamp';

/** Samples per second: enough for speech, and a minute takes less than 2 MB. */
export const VOICE_RATE = 16_000;

const HEADER = 44;
/** Sounds that are this many decibels quieter than the loudest possible one have the level 0. */
const RANGE = 50;

/** The root mean square of clear speech, to which quieter voices are amplified, and the maximum amplification. */
const CLEAR = 0.1;
const MOST_GAIN = 8;
/** This share of a recording, its loudest part, does not count as speech: a finger may knock on the phone. */
const KNOCKS = 0.1;

const powerOf = (samples: Float32Array) =>
  samples.reduce((sum, it) => sum + it * it, 0) / (samples.length || 1);

/**
 * Returns the factor by which to amplify a recording. iOS records without voice processing (AudioStream.swift), and so
 * far more quietly than other systems.
 */
function gainOf(chunks: readonly Float32Array[]) {
  const powers = chunks.map(powerOf).sort((a, b) => a - b);
  const loudest = Math.sqrt(powers[Math.floor(powers.length * (1 - KNOCKS))] ?? 0);
  return clamp(CLEAR / (loudest || 1), 1, MOST_GAIN);
}

/** Makes a WAV file with one 16-bit channel. Samples at a higher rate are reduced to `VOICE_RATE`. */
export function toWav(chunks: readonly Float32Array[], heardRate: number) {
  const heard = new Float32Array(chunks.reduce((sum, it) => sum + it.length, 0));
  chunks.reduce((place, it) => (heard.set(it, place), place + it.length), 0);
  const rate = Math.min(heardRate, VOICE_RATE);
  const step = heardRate / rate;
  const count = Math.floor(heard.length / step);
  const gain = gainOf(chunks);

  const bytes = new Uint8Array(HEADER + 2 * count);
  const view = new DataView(bytes.buffer);
  const name = (place: number, text: string) =>
    [...text].forEach((it, at) => (bytes[place + at] = it.charCodeAt(0)));
  name(0, 'RIFF');
  view.setUint32(4, bytes.length - 8, true);
  name(8, 'WAVEfmt ');
  view.setUint32(16, 16, true); // size of the format chunk
  view.setUint16(20, 1, true); // PCM
  view.setUint16(22, 1, true); // channels
  view.setUint32(24, rate, true);
  view.setUint32(28, 2 * rate, true); // bytes per second
  view.setUint16(32, 2, true); // bytes per sample
  view.setUint16(34, 16, true); // bits per sample
  name(36, 'data');
  view.setUint32(40, 2 * count, true);

  for (let index = 0; index < count; index++) {
    const from = Math.floor(index * step);
    const to = Math.min(Math.floor((index + 1) * step), heard.length);
    let sum = 0;
    for (let at = from; at < to; at++) sum += heard[at]!;
    const sample = clamp((gain * sum) / (to - from), -1, 1);
    view.setInt16(HEADER + 2 * index, Math.round(sample * 0x7fff), true);
  }
  return { bytes, seconds: count / rate };
}

/** The perceived loudness, from 0 to just below 1. */
export function levelOf(samples: Float32Array) {
  return clamp(1 + (10 * Math.log10(powerOf(samples))) / RANGE, 0, 0.99);
}
