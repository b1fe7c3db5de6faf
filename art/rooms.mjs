// node art/rooms.mjs [pattern of names]: draws the sandbox's pictures of rooms and furniture. All take an hour.
import { mkdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { dirname, join } from 'node:path';
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads';

import sharp from 'sharp';

import { CASES } from './rooms/cases.mjs';
import { HOME } from './rooms/home.mjs';
import { furnish } from './rooms/rooms.mjs';
import { OBJECTS } from './rooms/studio.mjs';
import { develop, render } from './rooms/tracer.mjs';

const MEDIA = join(import.meta.dirname, '../sandbox/media');
/** Drawn larger than needed, so that edges come out smooth. */
const OVERSIZE = 1.2;
const SAMPLES = 12;

const PICTURES = [
  ...OBJECTS,
  ...[...CASES, ...HOME].map(it => ({
    ...it,
    scene: () => furnish(it.room, it.style, it.options),
    quality: 78,
  })),
];

async function draw({ name, size, scene, samples = SAMPLES, quality = 80, light, caption }) {
  const [width, height] = size.map(it => Math.round(it * OVERSIZE));
  const film = render(scene(), width, height, samples);
  const file = join(MEDIA, `${name}.webp`);
  mkdirSync(dirname(file), { recursive: true });
  await sharp(develop(film, light), { raw: { width, height, channels: 4 } })
    .resize(...size)
    .composite(caption ? [{ input: Buffer.from(caption) }] : [])
    .webp({ quality, effort: 6 })
    .toFile(file);
}

if (isMainThread) {
  const wanted = new RegExp(process.argv[2] ?? '');
  const names = PICTURES.map(it => it.name).filter(it => wanted.test(it));
  for (let i = 0; i < Math.min(availableParallelism(), names.length); i++) {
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
