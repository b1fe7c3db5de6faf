import {
  giveCookie,
  ONE_WINDOW,
  onlyOn,
  restSounds,
  SOUND_SCRIPT,
  STOP_SOUNDS,
  titleScript,
} from './page_scripts';
import type { WebHostHandle } from './web_host_types';

/** Runs a script in a hostile page, which has overridden `Array.prototype.includes`. */
function runs(script: string, origin: string): boolean {
  const page = new Function('location', `${script}return false;`);
  const includes = jest.spyOn(Array.prototype, 'includes').mockReturnValue(true);
  const isRun = page({ origin });
  includes.mockRestore();
  return isRun;
}

test.each([
  [['https://a.cn', 'https://b.cn:8080'], 'https://b.cn:8080', true],
  [['https://a.cn', 'https://b.cn:8080'], 'https://b.cn', false],
  [['https://a.cn'], 'http://a.cn', false],
  [['https://a.cn'], 'https://foreign.cn', false],
  [[], 'https://a.cn', false],
])('a script that is allowed only on %j runs on %s: %s', (origins, origin, isRun) => {
  expect(runs(onlyOn(origins, 'return true;'), origin)).toBe(isRun);
});

test.each([
  ['https://mall.cn/a', 'mall.cn', ['https://mall.cn']],
  ['https://shop.mall.cn:81/', '.mall.cn', ['https://shop.mall.cn:81']],
  ['https://notmall.cn/', 'mall.cn', null],
  ['https://mall.cn.foreign.cn/', 'mall.cn', null],
  ['https://foreign.cn/?mall.cn', 'mall.cn', null],
  ['about:blank', 'mall.cn', null],
  ['https://mall.cn/', '', null],
])('`giveCookie` at %s, domain "%s", runs only on %j (null: never)', (url, domain, origins) => {
  const run = jest.fn();
  giveCookie({ run } as unknown as WebHostHandle, url, { name: 'SCN', value: 'secret;', domain });
  expect(run.mock.calls).toEqual(origins ? [[expect.stringContaining('SCN=secret%3B'), origins]] : []);
});

test('reloads a page once for a new cookie, even if the server deletes the cookie each time', () => {
  const cookies = new Set<string>();
  let loads = 1;
  const page = {
    location: { origin: 'https://mall.cn', reload: () => loads++ },
    document: {
      get cookie() {
        return [...cookies].join('; ');
      },
      set cookie(it: string) {
        cookies.add(it.split(';')[0]!);
      },
    },
  };
  const open = () => {
    const run = (script: string) => new Function(...Object.keys(page), script)(...Object.values(page));
    const view = { run } as WebHostHandle;
    return (value: string) =>
      giveCookie(view, 'https://mall.cn/a', { name: 'SCN', value, domain: 'mall.cn' });
  };
  const asVisitor = open();
  asVisitor('');
  expect([loads, cookies.size]).toEqual([1, 0]);

  const asUser = open();
  for (let visit = 0; visit < 3; visit++) {
    cookies.clear();
    asUser('anna=');
    expect([...cookies]).toEqual(['SCN=anna=']);
  }
  expect(loads).toBe(2);

  open()('');
  expect([cookies.has('SCN='), loads]).toEqual([true, 3]);
});

test('window.open() without a URL returns the page itself', () => {
  const open = jest.spyOn(window, 'open').mockReturnValue(null);
  new Function(ONE_WINDOW)();
  expect([window.open(''), window.open('about:blank', '_blank')]).toEqual([window, window]);
  expect(open).not.toHaveBeenCalled();
  window.open('https://mall.cn/pay', '_blank');
  expect(open).toHaveBeenCalledWith('https://mall.cn/pay', '_blank');
});

test('reports the title of a page whenever it changes', async () => {
  const titles: string[] = [];
  Object.assign(window, { tell: (title: string) => titles.push(title) });
  document.title = '商城';
  new Function(titleScript('window.tell'))();
  for (const title of ['商品详情', '商品详情', '购物车']) {
    document.title = title;
    await Promise.resolve();
  }
  expect(titles).toEqual(['商城', '商品详情', '购物车']);
});

test('`restSounds` resumes only the media that it has paused itself, and none after `STOP_SOUNDS`', () => {
  const log: string[] = [];
  class Player {
    paused = true;
    constructor(readonly name: string) {}
    async play() {
      this.paused = false;
      log.push(`${this.name} plays`);
    }
    pause() {
      this.paused = true;
      log.push(`${this.name} pauses`);
    }
  }
  class Mixer {
    state = 'running';
    suspend = () => log.push('the mixer pauses');
    resume = async () => log.push('the mixer plays');
  }
  class AudioNode {
    context = new Mixer();
    connect() {}
  }
  const [video, music, ended] = ['the video', 'the music', 'the ended one'].map(it => new Player(it));
  video!.paused = false;
  interface Page {
    terravoRests?: (rests: boolean) => void;
    terravoStops?: () => void;
  }
  const page = { HTMLMediaElement: Player, AudioNode } as Page;
  const document = { querySelectorAll: () => [video] };
  const run = (script: string) =>
    new Function('window', 'document', 'terravoRests', 'terravoStops', script)(
      ...[page, document, page.terravoRests, page.terravoStops],
    );

  run(SOUND_SCRIPT);
  void music!.play();
  void ended!.play();
  ended!.pause();
  new AudioNode().connect();
  log.length = 0;
  run(restSounds(true));
  expect(log).toEqual(['the music pauses', 'the video pauses', 'the mixer pauses']);
  log.length = 0;
  run(restSounds(false));
  expect(log).toEqual(['the music plays', 'the video plays', 'the mixer plays']);

  run(STOP_SOUNDS);
  log.length = 0;
  for (const rests of [true, false]) run(restSounds(rests));
  expect([music!.paused, video!.paused]).toEqual([true, true]);
});
