import type { Page } from 'playwright-core';

type Counting = typeof window & { films: HTMLVideoElement[] };

/** Call it before the app starts. It knows of all players, also of those that have no place on the page. */
export async function watchFilms(page: Page) {
  await page.addInitScript(`{
    const create = document.createElement.bind(document);
    window.films = [];
    document.createElement = (...args) => {
      const element = create(...args);
      if (args[0] === 'video') window.films.push(element);
      return element;
    };
  }`);
  /** The films of building sites that hold a source, each as its name and whether it plays. */
  return () =>
    page.evaluate(() =>
      (window as Counting).films
        .filter(it => it.src.includes('/sites/'))
        .map(it => `${/(\w+)\.mp4/.exec(it.src)?.[1]} ${it.paused ? 'still' : 'plays'}`)
        .join(', '),
    );
}
