import type { AudioMode } from './audio_mode_types';

/** A browser has no earpiece, and lets every page play. */
export const audioMode: AudioMode = {
  async lead() {},
  async play() {},
  async rest() {},
  onTelephone: () => () => {},
};
