// node art/rooms.mjs [pattern of names]: renders the sandbox's pictures of rooms and furniture. All take half an hour.
import { mkdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { dirname, join } from 'node:path';
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads';

import sharp from 'sharp';

import { CASES } from './rooms/cases.mjs';
import { photograph } from './rooms/darkroom.mjs';
import { HOME } from './rooms/home.mjs';
import { furnish } from './rooms/rooms.mjs';
import { OBJECTS } from './rooms/studio.mjs';

const MEDIA = join(import.meta.dirname, '../sandbox/media');
/** Thin mouldings need more samples and a higher resolution for the light than smooth walls. */
const EXPOSURES = { french: { samples: 18, share: 0.8 } };
const PICTURES = [
  ...OBJECTS,
  ...[...CASES, ...HOME].map(it => ({
    ...it,
    scene: () => furnish(it.room, it.style, it.options),
    ...(EXPOSURES[it.style] ?? { samples: 10, share: 1 / 2 }),
    quality: 78,
  })),
];

async function draw({ name, size, scene, samples, share, quality, light, caption }) {
  const [width, height] = size;
  const file = join(MEDIA, `${name}.webp`);
  mkdirSync(dirname(file), { recursive: true });
  await sharp(photograph(scene(), width, height, { samples, share, light }), {
    raw: { width, height, channels: 4 },
  })
    .composite(caption ? [{ input: Buffer.from(caption) }] : [])
    .webp({ quality, effort: 6 })
    .toFile(file);
}

if (isMainThread) {
  const wanted = new RegExp(process.argv[2] ?? '');
  const names = PICTURES.map(it => it.name).filter(it => wanted.test(it));
  const workers = Number(process.env.WORKERS) || availableParallelism();
  for (let i = 0; i < Math.min(workers, names.length); i++) {
    const worker = new Worker(import.meta.filename, { workerData: names.shift() });
    worker.on('message', name => {
      console.log(name);
      worker.postMessage(names.shift() ?? null);
    });
  }
} else {
  const next = async name => {
    if (!name) return parentPort.close();
    await draw(PICTURES.find(it => it.name === name));
    parentPort.postMessage(name);
  };
  parentPort.on('message', next);
  await next(workerData);
}
