import type { VideoPlayerController } from '@/platform/media/video_player';
import { rtc } from '@/platform/rtc/rtc';

import { loopVideo } from './loop_video';
import type { Peer } from './peer';
import type { Member } from './protocol';

/** Another member of the room: another app, or one that the server fakes with media files. */
export class RemoteMember {
  state: Member;
  peer: Peer | null = null;
  private fakedSound: VideoPlayerController | null = null;

  constructor(userId: string) {
    this.state = { userId, audio: false, video: false };
  }

  setAudible(isAudible: boolean) {
    const track = this.peer?.received.audio;
    if (track) rtc.setAudible(track, isAudible);
    const { audio } = this.state;
    const url = isAudible && typeof audio === 'string' ? audio : undefined;
    if (url === this.fakedSound?.url) return;
    this.fakedSound?.dispose();
    this.fakedSound = url ? loopVideo(url, 'call') : null;
  }

  close() {
    this.setAudible(false);
    this.peer?.close();
    this.peer = null;
  }
}
