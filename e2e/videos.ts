import type { Page } from 'playwright-core';

type Counting = typeof window & { films: HTMLVideoElement[] };

/** Records all video elements, also those outside the document. Call this before the app starts. */
export async function watchVideos(page: Page) {
  await page.addInitScript(`{
    const create = document.createElement.bind(document);
    window.films = [];
    document.createElement = (...args) => {
      const element = create(...args);
      if (args[0] === 'video') window.films.push(element);
      return element;
    };
  }`);
  /** The loaded videos of building sites, each as its name and whether it plays. */
  return () =>
    page.evaluate(() =>
      (window as Counting).films
        .filter(it => it.src.includes('/sites/'))
        .map(it => `${/(\w+)\.mp4/.exec(it.src)?.[1]} ${it.paused ? 'still' : 'plays'}`)
        .join(', '),
    );
}
