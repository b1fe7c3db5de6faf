import { configSeed } from '../../seed/config';
import type { World } from '../../world';

/** The platform's configuration for its apps, and the logs that they send. */
export default function common({ openApi, store }: World) {
  const config = store.open('config', configSeed);

  openApi.any('common/open/config', () => config);

  openApi.post('common/open/log', call => {
    // Only checks that the log is valid JSON; `/_test/requests` shows its content.
    JSON.parse(call.text('dumpLog'));
  });
}
