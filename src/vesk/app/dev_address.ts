import { Linking } from 'react-native';

import { openExample, pushExample } from './open_example';

const SCHEME = 'terravo://';

const routeOf = (link: string | null) =>
  link?.startsWith(SCHEME) ? decodeURIComponent(link.slice(SCHEME.length)) : '';

/** In development builds the link `terravo://<route>` opens a page directly, as in `terravo://myOrderPage`. */
export async function openDevAddress() {
  Linking.addEventListener('url', ({ url }) => routeOf(url) && void pushExample(routeOf(url)));
  const path = routeOf(await Linking.getInitialURL());
  if (path) await openExample(path);
}
