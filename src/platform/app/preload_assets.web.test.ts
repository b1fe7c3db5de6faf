/*
 * Checks which files are downloaded and in which order, by means of a mocked reader that records
 * each file it is asked for.
 */
import { registerAssets } from './assets';
import { readPackagedBytes } from './packaged_bytes';
import { preloadAssets } from './preload_assets';

jest.mock('./packaged_bytes', () => ({ readPackagedBytes: jest.fn() }));
const read = jest.mocked(readPackagedBytes);
const fetched = () => read.mock.calls.flat();

registerAssets('shop', { 'a.png': () => 1, 'b.png': () => 2 });
afterEach(() => {
  read.mockReset();
  // The code tests with `in`, so the property has to go; one set to undefined would still count.
  Reflect.deleteProperty(navigator, 'serviceWorker');
});

test('downloads only the urgent files if there is a service worker', async () => {
  Object.assign(navigator, { serviceWorker: {} });
  await preloadAssets([9]);
  expect(fetched()).toEqual([9]);
});

test('downloads all files if there is no service worker', async () => {
  await preloadAssets([9]);
  expect(fetched()).toEqual([9, 1, 2]);
});

test('stops without an error when a download fails', async () => {
  // The first of three downloads fails, so files 1 and 2 are not requested.
  read.mockRejectedValue(new TypeError('Failed to fetch'));
  await preloadAssets([9]);
  expect(fetched()).toEqual([9]);
});
