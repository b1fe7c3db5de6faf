// The camera, the albums, the tools for pictures and the volume, with what they refuse.
import fs from 'node:fs';
import { dirname } from 'node:path';

import { Component } from 'react';
import { Platform } from 'react-native';

import { copyOf, lent, pathOf } from './disk';

const picture = () => copyOf('public/icon.png');
const isIos = Platform.OS === 'ios';

interface CameraProps {
  mode?: 'picture' | 'video';
  onCameraReady(): void;
}

const CAMERA_TIME = 20;
/** What an iPhone needs at most to set its camera up for films. */
const FILM_TIME = 700;

export class CameraView extends Component<CameraProps> {
  private film: {
    resolve(film: { uri: string }): void;
    reject(error: Error): void;
    hasData: boolean;
  } | null = null;
  private isReady = false;
  private isSetUpAt = 0;

  override componentDidMount() {
    this.begin();
  }
  /** Android's camera begins anew; an iPhone's changes without a word: ExpoCameraView.kt, CameraSessionManager.swift. */
  override componentDidUpdate({ mode }: CameraProps) {
    if (mode === this.props.mode) return;
    if (isIos) this.isSetUpAt = Date.now() + FILM_TIME;
    else this.begin();
  }
  override render() {
    return null;
  }
  async takePictureAsync() {
    if (!this.isReady) throw new Error('Camera is not ready yet');
    return { uri: picture() };
  }
  /** On iOS a task that changes threads before it films: CameraViewModule.swift:284, CameraVideoRecording.swift:26. */
  async recordAsync() {
    if (!this.isReady || this.props.mode !== 'video') throw new Error('Camera is not ready yet');
    if (Date.now() < this.isSetUpAt) throw new Error('An iPhone ends the app: no active connection');
    return new Promise((resolve, reject) => {
      // Whoever films already gets no answer.
      if (this.film) return;
      const film = { resolve, reject, hasData: isIos };
      const begin = () => (this.film = film);
      if (isIos) setTimeout(begin, 5);
      else begin();
      setTimeout(() => (film.hasData = true), CAMERA_TIME);
    });
  }
  /** Where no film runs it does nothing. Android keeps none without a picture: ExpoCameraView.kt, Finalize. */
  stopRecording() {
    const { film } = this;
    this.film = null;
    if (film?.hasData) film.resolve({ uri: copyOf('sandbox/media/videos/cases/study_cream.mp4') });
    else film?.reject(new Error('Recording was stopped before any data could be produced'));
  }

  private begin() {
    this.isReady = false;
    setTimeout(() => {
      this.isReady = true;
      this.props.onCameraReady();
    }, CAMERA_TIME);
  }
}

interface PickerOptions {
  mediaTypes?: string[];
  shouldDownloadFromNetwork?: boolean;
  preferredAssetRepresentationMode?: string;
}

export const UIImagePickerPreferredAssetRepresentationMode = { Compatible: 'compatible', Current: 'current' };

/** Whether its user closes a picker without a choice: ImagePickerResponse.kt, DocumentPickerResult.kt and the iPhones' own. */
export const picker = { isClosed: false };
const answer = (assets: object[]) =>
  picker.isClosed ? { canceled: true, assets: null } : { canceled: false, assets };
const chosen = (name = 'icon.png') =>
  answer([{ uri: picture(), fileName: name, name, width: 1024, height: 1024 }]);

/**
 * The user's films lie in iCloud alone, as most do: MediaHandler.swift:411-433. Photos come as the phone keeps them
 * unless something else is asked for: MediaHandler.swift:125-169.
 */
export async function launchImageLibraryAsync({ mediaTypes, ...options }: PickerOptions) {
  const isFilm = mediaTypes?.includes('videos');
  if (isIos && isFilm && !options.shouldDownloadFromNetwork)
    throw new Error('Failed to read the selected file');
  if (isFilm) return chosen('新家 #装修 100%.mp4');
  const isKept = isIos && options.preferredAssetRepresentationMode !== 'compatible';
  return chosen(isKept ? 'IMG_0001.HEIC' : undefined);
}
export const launchCameraAsync = async () => chosen();

/**
 * Android finds the end of a plain name alone. Whatever else comes counts as a document, which has no place among the photos:
 * AssetModernFactory.kt, MimeType.kt.
 */
export async function addToAlbum(id: string) {
  if (!isIos && !/\/[\w.()%-]+\.(jpe?g|png|webp)$/.test(id))
    throw new Error('Primary directory DCIM not allowed');
  return { id };
}

/** Android copies in `OnActivityResult`, on the thread that draws: DocumentPickerModule.kt. */
export async function getDocumentAsync({ copyToCacheDirectory = true } = {}) {
  if (isIos) return chosen('plan.pdf');
  if (copyToCacheDirectory) throw new Error('The app stands still until the file has come from its cloud');
  return answer([...lent.keys()].map(uri => ({ uri, name: 'plan.pdf' })));
}

class Held extends Set<object> {
  most = 0;

  override add(picture: object) {
    super.add(picture);
    this.most = Math.max(this.most, this.size);
    return this;
  }
}

/** The pictures that are held in memory until somebody releases them. */
export const openPictures = new Held();
/** What lies under the transparent parts of each JPEG. Android's own know no ground: ImageManipulatorModule.kt, saveAsync. */
export const grounds: ('white' | 'black')[] = [];
export const ImageManipulator = {
  manipulate() {
    const context = {
      resize: () => context,
      release: () => openPictures.delete(context),
      async renderAsync() {
        await null;
        const rendered = {
          width: 1024,
          height: 1024,
          release: () => openPictures.delete(rendered),
          async saveAsync() {
            grounds.push(isIos ? 'white' : 'black');
            return { uri: picture() };
          },
        };
        openPictures.add(rendered);
        return rendered;
      },
    };
    openPictures.add(context);
    return context;
  },
};

/** The app's own module for Android: modules/pictures/…/PicturesModule.kt. */
export const pictures = {
  /** The oldest phones leave it to the package. */
  isOld: false,
  async writeJpeg(_: object, path: string) {
    grounds.push('white');
    fs.mkdirSync(dirname(path), { recursive: true });
    fs.copyFileSync(pathOf(picture()), path);
  },
  async writeSmaller(path: string, target: string, quality: number, width: number, height: number) {
    if (pictures.isOld) return false;
    if (!fs.existsSync(path) || !(quality > 1 && width && height)) throw new Error('No such picture');
    const open = {};
    openPictures.add(open);
    await pictures.writeJpeg(open, target);
    openPictures.delete(open);
    return true;
  },
};

/** On Android a path is read as an address once too often: VideoCompressorClass.kt, start. */
export async function compressFilm(address: string) {
  if (!isIos && /[#?%]/.test(pathOf(address))) throw new Error('No such film');
  return picture();
}

/** A slider that is new holds 0 until the system has told it: VolumeManager.m:223. */
let isKnown = !isIos;
export const VolumeManager = {
  /** The phone's own, which an iPhone hides until it is told otherwise: VolumeManager.m, showVolumeUI. */
  showsDisplay: true,
  async getVolume() {
    const volume = isKnown ? 0.5 : 0;
    isKnown = true;
    return { volume };
  },
  async setVolume(_volume: number, { showUI }: { showUI: boolean }) {
    if (isIos) this.showsDisplay = showUI;
  },
  async showNativeVolumeUI({ enabled }: { enabled: boolean }) {
    this.showsDisplay = enabled;
  },
};
