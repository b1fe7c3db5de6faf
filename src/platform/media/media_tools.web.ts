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
  // JPEG has no transparency. Without this, a transparent floor plan would become black, like its lines.
  context.fillStyle = 'white';
  context.fillRect(0, 0, width, height);
  context.drawImage(picture, 0, 0, width, height);
  const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality });
  await files.take(URL.createObjectURL(jpeg), target);
}

/** Calls `look` with a video whose first frame has loaded. */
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
  // Browsers cannot compress videos, so the original is sent.
  compressVideo: readVideo,
  takeFirstFrame: (path, target) =>
    withVideo(path, video =>
      writeJpeg(video, { width: video.videoWidth, height: video.videoHeight }, 0.5, target),
    ),
};
