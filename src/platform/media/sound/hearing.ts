import { Platform } from 'react-native';

import { ChangeNotifier, type Unsubscribe } from '../../emitter';

/** Where a sound comes from: a call, the floating window above all pages, or a page. "silent" ones are never heard. */
export type Place = 'call' | 'window' | 'silent' | object;

interface Sound {
  place: Place;
  /** Called with whether the sound may be heard: at the start, and whenever that changes. */
  follow: (isHeard: boolean) => void;
  isHeard?: boolean;
  /** True for a recording, false for a playback. */
  isRecorded?: boolean;
}

/**
 * Decides which sound may be heard; everything that plays registers here. A call mutes all other sounds from its first
 * ring. Without a call the top page is heard, and while that plays nothing, the floating window.
 */
export class Hearing extends ChangeNotifier {
  private readonly sounds = new Set<Sound>();
  private uppermost: object = {};
  /** How many views of vendors' SDKs are open. They lie above all pages. */
  private vendorViews = 0;

  get isCalling() {
    return this.hasSound('call');
  }

  /** True if nothing plays, not even a muted sound. */
  get isQuiet() {
    return !this.sounds.size;
  }

  /**
   * While the app records on iOS, all videos have to pause. The whole app shares one audio session there, and
   * expo-video sets it whenever a video starts, stalls or resumes, even a muted one (VideoManager.swift). That would
   * cut the microphone off, and the end of the recording would stop a playing video.
   */
  get mustVideosPause() {
    return Platform.OS === 'ios' && [...this.sounds].some(it => it.isRecorded);
  }

  /** The page that the user sees. While a vendor's view is open, it is none of the app's pages. */
  get here(): object {
    return this.vendorViews ? this : this.uppermost;
  }

  isHeard(place: Place): boolean {
    if (place === 'silent') return false;
    if (place === 'call' || this.isCalling) return place === 'call';
    return place === 'window' ? !this.hasSound(this.here) : place === this.here;
  }

  /** Registers a playback until the returned function is called. */
  play(place: Place, follow: Sound['follow'] = () => {}): Unsubscribe {
    return this.add({ place, follow });
  }

  /** Registers a voice or video recording until the returned function is called. */
  record(): Unsubscribe {
    return this.add({ place: this.here, follow: () => {}, isRecorded: true });
  }

  private add(sound: Sound): Unsubscribe {
    this.sounds.add(sound);
    this.tell();
    return () => {
      if (this.sounds.delete(sound)) this.tell();
    };
  }

  /** Sets the top page. Not for dialogs, sheets and loading overlays: the page below them stays audible. */
  showPage(page: object) {
    if (page === this.uppermost) return;
    this.uppermost = page;
    this.tell();
  }

  /** Treats a vendor's view as the top page until its promise settles. */
  async below<T>(view: Promise<T>): Promise<T> {
    this.vendorViews++;
    this.tell();
    try {
      return await view;
    } finally {
      this.vendorViews--;
      this.tell();
    }
  }

  private hasSound(place: Place) {
    return [...this.sounds].some(it => it.place === place);
  }

  private tell() {
    for (const sound of this.sounds) {
      const isHeard = this.isHeard(sound.place);
      if (isHeard === sound.isHeard) continue;
      sound.isHeard = isHeard;
      sound.follow(isHeard);
    }
    this.notifyListeners();
  }
}

export const hearing = new Hearing();
