/*
 * Streams a download of the requested number of megabytes by sending one shared buffer again and
 * again, so memory use does not grow with the size.
 */
import { Readable } from 'node:stream';

import type { World } from '../../world';

const MEGABYTE = Buffer.alloc(1 << 20, 'Terravo ');

/** Generates files of any size, for tests of long downloads: "/storage/large/200" has 200 MB. */
export default function largeFiles({ neighbour }: World) {
  neighbour.get<{ Params: { megabytes: string } }>('/storage/large/:megabytes', (request, reply) => {
    const count = Number(request.params.megabytes);
    // A stream does not tell its length, so it is set here: 3 gives 3 × 1048576 = 3145728 bytes.
    return reply
      .type('application/octet-stream')
      .header('content-length', count * MEGABYTE.length)
      .send(Readable.from(repeat(count), { objectMode: false }));
  });
}

function* repeat(count: number) {
  for (let index = 0; index < count; index++) yield MEGABYTE;
}
