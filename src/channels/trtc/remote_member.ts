import type { VideoPlayerController } from '@/platform/media/video_player';
import { rtc } from '@/platform/rtc/rtc';

import { playFilm } from './film';
import type { Peer } from './peer';
import type { Member } from './protocol';

/** Somebody else in the room: another app, or a member whom the server plays with files. */
export class RemoteMember {
  state: Member;
  peer: Peer | null = null;
  private film: VideoPlayerController | null = null;

  constructor(userId: string) {
    this.state = { userId, audio: false, video: false };
  }

  setAudible(isAudible: boolean) {
    const track = this.peer?.received.audio;
    if (track) rtc.setAudible(track, isAudible);
    const { audio } = this.state;
    const url = isAudible && typeof audio === 'string' ? audio : undefined;
    if (url === this.film?.url) return;
    this.film?.dispose();
    this.film = url ? playFilm(url, 'call') : null;
  }

  close() {
    this.setAudible(false);
    this.peer?.close();
    this.peer = null;
  }
}
