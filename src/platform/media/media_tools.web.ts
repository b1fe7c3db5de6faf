import { files, openFile } from '../storage/files.web';
import type { MediaTools, Size } from './media_tools_types';
import { shrunk } from './shrunk';

export async function writeJpeg(
  picture: CanvasImageSource,
  { width, height }: Size,
  quality: number,
  target: string,
) {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d')!;
  // A JPEG knows no transparency: a plan's black lines would lie on black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, width, height);
  context.drawImage(picture, 0, 0, width, height);
  const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality });
  await files.take(URL.createObjectURL(jpeg), target);
}

/** Lets `look` see a film that shows its first picture. */
async function withVideo<T>(path: string, look: (video: HTMLVideoElement) => T | Promise<T>): Promise<T> {
  const video = document.createElement('video');
  video.muted = true;
  video.preload = 'auto';
  video.src = await files.addressOf(path);
  try {
    await new Promise((resolve, reject) => {
      video.onloadeddata = resolve;
      video.onerror = () => reject(new Error(video.error?.message));
    });
    return await look(video);
  } finally {
    URL.revokeObjectURL(video.src);
  }
}

const readVideo: MediaTools['readVideo'] = path =>
  withVideo(path, async ({ videoWidth, videoHeight, duration }) => ({
    path,
    width: videoWidth,
    height: videoHeight,
    fileSize: (await openFile(path)).size,
    duration: duration * 1000,
  }));

export const mediaTools: MediaTools = {
  async compressPicture(path, target, quality, least) {
    const picture = await createImageBitmap(await openFile(path));
    await writeJpeg(picture, shrunk(picture, least), quality, target);
    picture.close();
  },
  readVideo,
  // A browser has no tool for it; the film goes out as it is.
  compressVideo: readVideo,
  takeFirstFrame: (path, target) =>
    withVideo(path, video =>
      writeJpeg(video, { width: video.videoWidth, height: video.videoHeight }, 0.5, target),
    ),
};
