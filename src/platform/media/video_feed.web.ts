/**
 * Loaders for formats that browsers cannot play themselves. Their libraries are large and seldom needed, so they are
 * imported on demand.
 */
const FEEDERS: Record<string, typeof feedFlv> = { flv: feedFlv, m3u8: feedHls };

type Fail = (description: string) => void;

/** Loads a video into an element until the returned function is called. */
export function feedVideo(element: HTMLVideoElement, url: string, onError: Fail): () => void {
  const feeder = FEEDERS[/\.(\w+)$/.exec(new URL(url, location.href).pathname)?.[1] ?? ''];
  if (!feeder) {
    return feedDirectly(element, url);
  }

  let isEnded = false;
  let end: (() => void) | undefined;
  feeder(element, url, onError).then(
    it => {
      end = it;
      if (isEnded) end();
    },
    error => onError(String(error)),
  );
  return () => {
    isEnded = true;
    end?.();
  };
}

function feedDirectly(element: HTMLVideoElement, url: string) {
  element.src = url;
  return () => {
    element.removeAttribute('src');
    element.load();
  };
}

async function feedFlv(element: HTMLVideoElement, url: string, onError: Fail) {
  const { default: mpegts } = await import('mpegts.js');
  mpegts.LoggingControl.enableAll = false;
  // A live stream has no end, so data that was played has to be removed from the buffer.
  const player = mpegts.createPlayer({ type: 'flv', isLive: true, url }, { autoCleanupSourceBuffer: true });
  player.on(mpegts.Events.ERROR, (type: string, detail: string) => onError(`${type}: ${detail}`));
  player.attachMediaElement(element);
  player.load();
  return () => player.destroy();
}

async function feedHls(element: HTMLVideoElement, url: string, onError: Fail) {
  const { default: Hls } = await import('hls.js');
  // Browsers without Media Source Extensions, such as Safari on iPhones, play HLS themselves.
  if (!Hls.isSupported()) return feedDirectly(element, url);
  const player = new Hls();
  player.on(Hls.Events.ERROR, (_, { fatal, details }) => fatal && onError(details));
  player.loadSource(url);
  player.attachMedia(element);
  return () => player.destroy();
}
