import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Unsubscribe } from '../emitter';
import { files } from '../storage/files';
import { type Camera, type Lens, NoCameraError } from './camera_types';
import { writeJpeg } from './media_tools.web';
import { hearing } from './sound/hearing';

const QUALITY = 0.9;
/** In order of preference: formats that phones can play come first. */
const VIDEO_TYPES = [
  'video/mp4;codecs=avc1.42E01E,mp4a.40.2',
  'video/mp4;codecs=avc1.42E01E,opus',
  'video/mp4',
];

const isMissing = (error: unknown) => (error as DOMException).name === 'NotFoundError';

async function openStream(lens: Lens) {
  const isUpright = window.innerHeight >= window.innerWidth;
  const [width, height] = isUpright ? [720, 1280] : [1280, 720];
  // A computer's camera has no facing mode: the browser then uses it for both lenses.
  const video = { facingMode: lens === 'back' ? 'environment' : 'user', width, height };
  const open = (audio: boolean) => navigator.mediaDevices.getUserMedia({ video, audio });
  try {
    return await open(true).catch(error => (isMissing(error) ? open(false) : Promise.reject(error)));
  } catch (error) {
    throw isMissing(error) ? new NoCameraError() : error;
  }
}

export class CameraController implements Camera {
  readonly element = Object.assign(document.createElement('video'), { muted: true, playsInline: true });
  private stream: MediaStream | null = null;
  private recording: { recorder: MediaRecorder; blob: Promise<Blob> } | null = null;
  private endSilence: Unsubscribe | null = null;
  private isDisposed = false;

  constructor(readonly lens: Lens) {}

  get isUpright() {
    return this.element.videoHeight >= this.element.videoWidth;
  }

  async initialize() {
    this.stream = await openStream(this.lens);
    if (this.isDisposed) return this.dispose();
    this.element.srcObject = this.stream;
    await this.element.play();
  }

  takePicture(path: string) {
    const { videoWidth: width, videoHeight: height } = this.element;
    return writeJpeg(this.element, { width, height }, QUALITY, path);
  }

  async startRecording() {
    // Mutes the floating live window, or its sound would be in the video.
    this.endSilence ??= hearing.record();
    const mimeType = VIDEO_TYPES.find(it => MediaRecorder.isTypeSupported(it));
    const recorder = new MediaRecorder(this.stream!, { mimeType });
    const parts: Blob[] = [];
    recorder.ondataavailable = ({ data }) => parts.push(data);
    const blob = new Promise<Blob>(resolve => (recorder.onstop = () => resolve(new Blob(parts))));
    recorder.start();
    this.recording = { recorder, blob };
  }

  async stopRecording(path: string) {
    const { recorder, blob } = this.recording!;
    this.recording = null;
    recorder.stop();
    await files.take(URL.createObjectURL(await blob), path);
  }

  dispose() {
    this.isDisposed = true;
    this.endSilence?.();
    this.recording?.recorder.stop();
    for (const track of this.stream?.getTracks() ?? []) track.stop();
  }
}

export function CameraPreview({ camera }: { camera: CameraController }) {
  const frame = useRef<View>(null);
  useLayoutEffect(() => {
    const { element, lens } = camera;
    const transform = lens === 'front' ? 'scaleX(-1)' : '';
    Object.assign(element.style, { width: '100%', height: '100%', objectFit: 'contain', transform });
    (frame.current as unknown as HTMLElement).append(element);
    return () => element.remove();
  }, [camera]);
  return <View ref={frame} style={StyleSheet.absoluteFill} />;
}
