let context: AudioContext | undefined;

/** A soft tone. Browsers stay silent until the user has interacted with the page. */
export const tone = {
  start() {
    if (!context) {
      context = new AudioContext();
      const source = new OscillatorNode(context, { frequency: 220 });
      source.connect(new GainNode(context, { gain: 0.05 })).connect(context.destination);
      source.start();
    }
    void context.resume();
  },
  stop: () => void context?.suspend(),
};
