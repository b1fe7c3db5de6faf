import { SvgaController } from './svga_controller';
import type { SvgaMovie } from './svga_movie';

const movieOf = (path: string): SvgaMovie => ({
  width: path.length,
  height: 1,
  fps: 10,
  frameCount: 5,
  sprites: [],
});
const answers = new Map<string, (bytes: ArrayBuffer | null) => void>();

jest.mock('./svga_movie', () => ({
  decodeSvga: (bytes: Uint8Array) => movieOf(String.fromCharCode(...bytes)),
}));

let controller: SvgaController;

beforeEach(() => {
  jest.useFakeTimers();
  controller = new SvgaController();
  globalThis.fetch = jest.fn(
    address =>
      new Promise(resolve =>
        answers.set(address as string, bytes =>
          resolve({ ok: bytes !== null, arrayBuffer: async () => bytes } as Response),
        ),
      ),
  );
});
afterEach(() => {
  controller.dispose();
  jest.useRealTimers();
});

async function answer(address: string, { ok = true } = {}) {
  answers.get(address)!(ok ? Uint8Array.from(address, it => it.charCodeAt(0)).buffer : null);
  await jest.advanceTimersByTimeAsync(0);
}

async function load(address = 'http://a') {
  const loaded = controller.load(address);
  await answer(address);
  await loaded;
}

test('`play` runs once and stops on the last frame', async () => {
  await load();
  const completed = jest.fn();
  controller.completed.listen(completed);
  controller.play();
  jest.advanceTimersByTime(250);
  expect(controller.frame).toBe(2);
  jest.advanceTimersByTime(1000);
  expect(controller.frame).toBe(4);
  expect(completed).toHaveBeenCalledTimes(1);
  expect(jest.getTimerCount()).toBe(0);
});

test('`loop` runs until `stop` is called', async () => {
  await load();
  controller.loop();
  jest.advanceTimersByTime(5200);
  expect(controller.frame).toBe(2);
  controller.stop();
  jest.advanceTimersByTime(1000);
  expect(controller.frame).toBe(2);
});

test('drops the stale result of an earlier `load`, and of one before `clear`', async () => {
  const first = controller.load('http://first');
  const second = controller.load('http://2');
  await answer('http://2');
  await answer('http://first');
  await Promise.all([first, second]);
  expect(controller.movie?.width).toBe('http://2'.length);

  const third = controller.load('http://3');
  controller.clear();
  await answer('http://3');
  await third;
  expect(controller.movie).toBeNull();
});

test('a file that cannot be loaded leaves the view empty', async () => {
  const loaded = controller.load('http://gone');
  await answer('http://gone', { ok: false });
  await loaded;
  controller.loop();
  expect(controller.movie).toBeNull();
});
