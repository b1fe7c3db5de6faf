import { registerAssets } from './assets';
import { keepAtHand } from './keep_at_hand';
import { readPackagedBytes } from './packaged_bytes';

jest.mock('./packaged_bytes', () => ({ readPackagedBytes: jest.fn() }));
const read = jest.mocked(readPackagedBytes);
const fetched = () => read.mock.calls.flat();

registerAssets('shop', { 'a.png': () => 1, 'b.png': () => 2 });
afterEach(() => {
  read.mockReset();
  Reflect.deleteProperty(navigator, 'serviceWorker');
});

test('downloads only the urgent files if there is a service worker', async () => {
  Object.assign(navigator, { serviceWorker: {} });
  await keepAtHand([9]);
  expect(fetched()).toEqual([9]);
});

test('downloads all files if there is no service worker', async () => {
  await keepAtHand([9]);
  expect(fetched()).toEqual([9, 1, 2]);
});

test('stops without an error when a download fails', async () => {
  read.mockRejectedValue(new TypeError('Failed to fetch'));
  await keepAtHand([9]);
  expect(fetched()).toEqual([9]);
});
