import { openExample } from './open_example';

/** In development builds the address `#/route` opens a page directly. */
export async function openDevAddress() {
  const path = decodeURIComponent(location.hash.slice(1));
  if (path) await openExample(path);
}
