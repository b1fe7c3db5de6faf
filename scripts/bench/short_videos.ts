import type { Measure } from '../bench';

const VIDEOS = 100;

interface Watched {
  /** All video elements that were created. Each one with a source uses a decoder, even outside the document. */
  players: WeakRef<HTMLVideoElement>[];
  mostAlive: number;
}

/** Counts the players that have a source. Runs in the page before the app does. */
const WATCH = `{
  const watched = (window.watched = { players: [], mostAlive: 0 });
  const create = document.createElement.bind(document);
  document.createElement = (...args) => {
    const element = create(...args);
    if (args[0] === 'video') watched.players.push(new WeakRef(element));
    return element;
  };
  setInterval(() => {
    const alive = watched.players.filter(it => it.deref()?.hasAttribute('src')).length;
    watched.mostAlive = Math.max(watched.mostAlive, alive);
  }, 10);
}`;

/** Swipes through a hundred videos and waits until each one plays. */
export const benchSwiping: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn();
  const { page } = phone;
  await page.addInitScript(WATCH);
  // The sandbox has only fifty videos, so the feed repeats them with new ids: page 5 is page 1 again.
  await page.route('**/app/case/v2/list*parentType*', async route => {
    const url = new URL(route.request().url());
    const wanted = Number(url.searchParams.get('page')) - 1;
    url.searchParams.set('page', String((wanted % 4) + 1));
    const response = await route.fetch({ url: url.href });
    const json = await response.json();
    for (const video of json.data.list) video.id += Math.floor(wanted / 4) * 100_000;
    await route.fulfill({ response, json });
  });
  const plays = (count: number) =>
    page.waitForFunction(least => {
      const { players } = (window as unknown as { watched: Watched }).watched;
      const alone = document.querySelectorAll('video').length === 1;
      return players.length >= least && alone && players.at(-1)!.deref()?.paused === false;
    }, count);
  const devTools = await page.context().newCDPSession(page);
  const heap = async () => {
    await devTools.send('HeapProfiler.collectGarbage');
    return (await devTools.send('Runtime.getHeapUsage')).usedSize / 1e6;
  };

  await phone.open('/commonVideoListPage');
  await phone.see(/^[1-9].*人正在浏览/);
  const made = () => page.evaluate(() => (window as unknown as { watched: Watched }).watched.players.length);
  const others = (await made()) - 1;
  const heapBefore = await heap();
  for (let count = 2; count <= VIDEOS; count++) {
    await phone.drag(620, 100);
    await plays(others + count);
  }
  const mostAlive = await page.evaluate(() => (window as unknown as { watched: Watched }).watched.mostAlive);
  return {
    'videos played': (await made()) - others,
    'players alive at a time': [mostAlive, 2],
    'growth of the heap, MB': [(await heap()) - heapBefore, 10],
  };
};
