let context: AudioContext | undefined;

/** A soft tone. A browser keeps it back until the user has touched the page. */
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
