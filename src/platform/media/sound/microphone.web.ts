import type { OpenMicrophone } from './microphone_types';

/** Runs on the browser's audio thread, and posts the samples of some 40 milliseconds at a time. */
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
    // The node outputs silence. It is connected to the speaker because some browsers run no node that is not.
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
