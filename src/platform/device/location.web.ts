import type { Location } from './location_types';

const PATIENCE = 15_000;

export const location: Location = {
  find: () =>
    new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(
        ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
        ({ message }) => reject(new Error(message)),
        { timeout: PATIENCE },
      ),
    ),
  // A page is not told of the switch; without it `find` fails.
  isServiceOn: async () => true,
  async openSettings() {},
};
