/*
 * Runs the shared location utility against a mocked `location.find` and records what reaches its
 * listener.
 */
import { location } from '@/platform/device/location';

import { GdLocationUtils } from './gd_location_utils';

const place = { latitude: 31.2, longitude: 121.5 };
const utils = GdLocationUtils.instance;

test('reports the location or the error to the listener, and nothing after `endLocation`', async () => {
  const find = jest.spyOn(location, 'find').mockResolvedValue(place);
  const listener = jest.fn();
  utils.listenerLocation(listener);
  await utils.statLocation();
  find.mockRejectedValueOnce(new Error('no satellite'));
  await utils.statLocation();

  // This is run 3, and `endLocation` raises the counter to 4 while the search is pending, so the
  // late place is dropped.
  const late = utils.statLocation();
  utils.endLocation();
  await late;
  expect(listener.mock.calls).toEqual([[place], [{ errorCode: 'no satellite' }]]);

  const next = jest.fn();
  utils.listenerLocation(next);
  await utils.statLocation();
  expect(next).toHaveBeenCalledWith(place);
});
