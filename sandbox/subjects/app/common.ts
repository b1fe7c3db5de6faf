import { configSeed } from '../../seed/config';
import type { World } from '../../world';

/** What the platform configures for all its apps. */
export default function common({ openApi, store }: World) {
  const config = store.open('config', configSeed);

  openApi.any('common/open/config', () => config);

  openApi.post('common/open/log', call => {
    // The log of requests keeps it; here it only has to be readable.
    JSON.parse(call.text('dumpLog'));
  });
}
