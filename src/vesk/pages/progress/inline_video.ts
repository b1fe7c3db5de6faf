import type { ReactNode } from 'react';

import { ChangeNotifier } from '@/platform/emitter';
import { VideoPlayerController } from '@/platform/media/video_player';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';

export interface InlineVideoSettings {
  url: string;
  customControls?: ReactNode;
  aspectRatio?: number;
  /** Called when playback starts, also after a pause. */
  onPlayStart?: () => void;
  /** Called for each change of the player during playback. */
  onPlaying?: () => void;
}

/** A video within a page. Its player exists from the first `play` until `release`, or until opening it fails. */
export class InlineVideo extends ChangeNotifier {
  state: 'closed' | 'opening' | 'open' | 'failed' = 'closed';
  controller: ControlledVideoController | null = null;

  /** Whether to start playback after opening; false if `pause` has been called meanwhile. */
  private isWanted = false;

  constructor(
    private readonly settings: InlineVideoSettings,
    private readonly page: object,
    private readonly isHidden: () => boolean,
  ) {
    super();
  }

  play() {
    this.isWanted = true;
    if (!this.controller) void this.open();
    else if (this.state === 'open' && !this.isHidden()) void this.controller.play();
  }

  pause() {
    this.isWanted = false;
    if (this.state === 'open') void this.controller?.pause();
  }

  release(state: 'closed' | 'failed' = 'closed') {
    this.pause();
    this.controller?.videoPlayerController.dispose();
    this.controller?.dispose();
    this.controller = null;
    this.setState(state);
  }

  private async open() {
    const { url, customControls, aspectRatio, onPlayStart, onPlaying } = this.settings;
    if (!url) return this.setState('failed');
    const player = new VideoPlayerController(url, this.page);
    const controller = new ControlledVideoController({
      videoPlayerController: player,
      customControls,
      aspectRatio,
    });
    this.controller = controller;
    this.setState('opening');
    let isPlaying = false;
    player.addListener(() => {
      const wasPlaying = isPlaying;
      ({ isPlaying } = player.value);
      if (!isPlaying) return;
      if (this.isHidden()) return this.pause();
      if (!wasPlaying) onPlayStart?.();
      onPlaying?.();
    });

    const isOpen = await player.initialize().then(
      () => true,
      () => false,
    );
    if (this.controller !== controller) return;
    if (!isOpen) return this.release('failed');
    this.setState('open');
    if (this.isWanted) this.play();
  }

  private setState(state: InlineVideo['state']) {
    this.state = state;
    this.notifyListeners();
  }
}
