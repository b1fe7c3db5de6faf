import type { OpenMicrophone } from './microphone_types';

/** Runs on the browser's audio thread, and hands over some forty milliseconds at a time. */
const COLLECTOR = `registerProcessor('collector', class extends AudioWorkletProcessor {
  samples = [];
  process([[channel = []]]) {
    this.samples.push(...channel);
    if (this.samples.length >= 2048) this.port.postMessage(Float32Array.from(this.samples.splice(0)));
    return true;
  }
});`;

export const openMicrophone: OpenMicrophone = async onSamples => {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } });
  const context = new AudioContext();
  const script = URL.createObjectURL(new Blob([COLLECTOR], { type: 'text/javascript' }));
  let isOpen = true;
  const close = () => {
    isOpen = false;
    for (const track of stream.getTracks()) track.stop();
    void context.close();
  };
  try {
    await context.audioWorklet.addModule(script);
    const collector = new AudioWorkletNode(context, 'collector');
    collector.port.onmessage = event => isOpen && onSamples(event.data as Float32Array);
    // It puts out silence; some browsers run nothing that leads to no speaker.
    context.createMediaStreamSource(stream).connect(collector).connect(context.destination);
    void context.resume().catch(() => {});
    return { sampleRate: context.sampleRate, close };
  } catch (error) {
    close();
    throw error;
  } finally {
    URL.revokeObjectURL(script);
  }
};
