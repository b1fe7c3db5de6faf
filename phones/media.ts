// Mocks the camera, the pickers, the photo library, image and video tools and the volume, with the errors that they
// throw.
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
/** The longest time in milliseconds that an iPhone needs to switch its camera to video. */
const FILM_TIME = 700;

export class CameraView extends Component<CameraProps> {
  private video: {
    resolve(video: { uri: string }): void;
    reject(error: Error): void;
    hasData: boolean;
  } | null = null;
  private isReady = false;
  private isSetUpAt = 0;

  override componentDidMount() {
    this.begin();
  }
  /**
   * Android restarts the camera and fires `onCameraReady`; iOS switches without an event: ExpoCameraView.kt,
   * CameraSessionManager.swift.
   */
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
  /** iOS starts recording asynchronously: CameraViewModule.swift:284, CameraVideoRecording.swift:26. */
  async recordAsync() {
    if (!this.isReady || this.props.mode !== 'video') throw new Error('Camera is not ready yet');
    if (Date.now() < this.isSetUpAt) throw new Error('An iPhone ends the app: no active connection');
    return new Promise((resolve, reject) => {
      // While a recording runs, a second call never settles.
      if (this.video) return;
      const video = { resolve, reject, hasData: isIos };
      const begin = () => (this.video = video);
      if (isIos) setTimeout(begin, 5);
      else begin();
      setTimeout(() => (video.hasData = true), CAMERA_TIME);
    });
  }
  /**
   * Does nothing without a recording. Android rejects a recording without a single frame: ExpoCameraView.kt, Finalize.
   */
  stopRecording() {
    const { video } = this;
    this.video = null;
    if (video?.hasData) video.resolve({ uri: copyOf('sandbox/media/videos/cases/study_cream.mp4') });
    else video?.reject(new Error('Recording was stopped before any data could be produced'));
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

/**
 * `isClosed` makes the user close pickers without a choice. The mocks then reply like expo-image-picker
 * (ImagePickerResponse.kt) and expo-document-picker (DocumentPickerResults.kt).
 */
export const picker = { isClosed: false };
const answer = (assets: object[]) =>
  picker.isClosed ? { canceled: true, assets: null } : { canceled: false, assets };
const chosen = (name = 'icon.png') =>
  answer([{ uri: picture(), fileName: name, name, width: 1024, height: 1024 }]);

/**
 * iOS cannot read a video that is only in iCloud unless it may download it (MediaHandler.swift:411-433), and returns
 * photos as HEIC unless a compatible format is requested (MediaHandler.swift:125-169).
 */
export async function launchImageLibraryAsync({ mediaTypes, ...options }: PickerOptions) {
  const isVideo = mediaTypes?.includes('videos');
  if (isIos && isVideo && !options.shouldDownloadFromNetwork)
    throw new Error('Failed to read the selected file');
  if (isVideo) return chosen('新家 #装修 100%.mp4');
  const isKept = isIos && options.preferredAssetRepresentationMode !== 'compatible';
  return chosen(isKept ? 'IMG_0001.HEIC' : undefined);
}
export const launchCameraAsync = async () => chosen();

/**
 * Android takes the type of a file from its extension, but finds none if the name has special characters. The file then
 * counts as a document, which the photo folder rejects: AssetModernFactory.kt, MimeType.kt.
 */
export async function addToAlbum(id: string) {
  if (!isIos && !/\/[\w.()%-]+\.(jpe?g|png|webp)$/.test(id))
    throw new Error('Primary directory DCIM not allowed');
  return { id };
}

/**
 * With `copyToCacheDirectory` Android copies the file on the UI thread, in `OnActivityResult`: DocumentPickerModule.kt.
 */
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

/** The images that are held in memory until they are released. */
export const openPictures = new Held();
/**
 * The colour that transparent areas get in each JPEG. Android's own encoder makes them black: ImageManipulatorModule.kt,
 * saveAsync.
 */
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

/** Mock of the app's own module for Android: modules/pictures/…/PicturesModule.kt. */
export const pictures = {
  /** On the oldest Android versions the module leaves the work to expo-image-manipulator. */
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

/** Android decodes a path as if it were a URL, and so fails at "#", "?" and "%": VideoCompressorClass.kt, start. */
export async function compressVideo(address: string) {
  if (!isIos && /[#?%]/.test(pathOf(address))) throw new Error('No such video');
  return picture();
}

/** iOS reads the volume from a slider, which is 0 until the system has updated it: VolumeManager.m:223. */
let isKnown = !isIos;
export const VolumeManager = {
  /**
   * Whether the system shows its volume indicator. `setVolume` with `showUI: false` hides it on iOS, until
   * `showNativeVolumeUI` is called: VolumeManager.m, showVolumeUI.
   */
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
