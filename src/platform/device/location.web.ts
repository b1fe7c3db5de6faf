import type { Location } from './location_types';

const TIMEOUT = 15_000;

export const location: Location = {
  find: () =>
    new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(
        ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
        ({ message }) => reject(new Error(message)),
        { timeout: TIMEOUT },
      ),
    ),
  // Browsers do not report whether the location service is on. If it is off, `find` rejects.
  isServiceOn: async () => true,
  async openSettings() {},
};
