import { Platform } from 'react-native';

import { ChangeNotifier, type Unsubscribe } from '../../emitter';

/** Where a sound comes from: a talk with others, a page, or the small window above all pages. */
export type Place = 'call' | 'window' | 'silent' | object;

interface Sound {
  place: Place;
  /** Hears at once, and whenever it changes, whether the sound may be heard. */
  follow: (isHeard: boolean) => void;
  isHeard?: boolean;
  /** It is the user's own voice. */
  isRecorded?: boolean;
}

/**
 * Decides who may be heard. A talk silences all else, from its first ring. Without one it is the uppermost page, and
 * while that plays nothing, the floating window. Whatever sounds asks here.
 */
export class Hearing extends ChangeNotifier {
  private readonly sounds = new Set<Sound>();
  private uppermost: object = {};
  /** Those that are open; they lie above all pages. */
  private vendorViews = 0;

  get isCalling() {
    return this.hasSound('call');
  }

  /** Nothing plays, not even silently. */
  get isQuiet() {
    return !this.sounds.size;
  }

  /**
   * An iPhone has one sound for the whole app. Each video that begins, stalls or goes on sets it for itself, also a silent one
   * (expo-video's VideoManager.swift), and takes the microphone from a recording. The end of that stops whatever plays.
   */
  get areVideosResting() {
    return Platform.OS === 'ios' && [...this.sounds].some(it => it.isRecorded);
  }

  /** Where the user is. */
  get here(): object {
    return this.vendorViews ? this : this.uppermost;
  }

  isHeard(place: Place): boolean {
    if (place === 'silent') return false;
    if (place === 'call' || this.isCalling) return place === 'call';
    return place === 'window' ? !this.hasSound(this.here) : place === this.here;
  }

  /** From now until the returned function is called something plays there. */
  play(place: Place, follow: Sound['follow'] = () => {}): Unsubscribe {
    return this.add({ place, follow });
  }

  /** From now until the returned function is called the microphone belongs to a recording. */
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

  /** Another page is uppermost. Dialogs, sheets and loading layers are no pages: what lies below them goes on. */
  showPage(page: object) {
    if (page === this.uppermost) return;
    this.uppermost = page;
    this.tell();
  }

  /** A vendor's own view counts as a page for as long as it is open. */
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
