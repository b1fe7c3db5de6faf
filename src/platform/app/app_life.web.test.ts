import { appLife } from './app_life.web';

const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** Waits until the history has changed and the app has returned to its top entry. */
const calm = () => pause(1200);

let presses: number;
let stop: () => void;

beforeEach(() => {
  presses = 0;
  stop = appLife.listenToBack(() => presses++);
});
afterEach(() => stop());

test('reports every press of the back button, also quick ones, and stays in the app', async () => {
  const length = history.length;
  for (const count of [1, 3, 2]) {
    presses = 0;
    for (let press = 0; press < count; press++) {
      history.back();
      await pause(20);
    }
    await calm();
    expect(presses).toBe(count);
  }
  expect(history.length).toBe(length);
});

test('ignores the forward button', async () => {
  history.back();
  await pause(50);
  history.forward();
  await calm();
  expect(presses).toBe(1);
});

test('does not take a typed URL for a press of the back button', async () => {
  location.hash = '#/elsewhere';
  await calm();
  history.back();
  await calm();
  expect([presses, location.hash]).toEqual([1, '#/elsewhere']);
});
