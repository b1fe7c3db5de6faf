/** The colours of a progress bar. */
export class VideoProgressColors {
  readonly playedColor: string = '#FF0000B2';
  readonly bufferedColor: string = '#1E1EC833';
  readonly handleColor: string = '#C8C8C8';
  readonly backgroundColor: string = '#C8C8C87F';

  constructor(colors: Partial<VideoProgressColors> = {}) {
    // Runs after the field initialisers, so given colours win; a key explicitly set to `undefined`
    // overwrites its default.
    Object.assign(this, colors);
  }
}
