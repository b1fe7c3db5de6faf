import type { AudioMode } from './audio_mode_types';

/** Browsers have neither an earpiece nor an audio session that pages share. */
export const audioMode: AudioMode = {
  async lead() {},
  async play() {},
  async rest() {},
  onTelephone: () => () => {},
};
