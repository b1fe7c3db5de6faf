// node art/live_clips.mjs [clips]
// Renders the videos and covers of the sandbox's live rooms: people who talk in furnished rooms.
// Takes some minutes; rendered frames are cached in .cache/live.
import { execFileSync } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { isMainThread, parentPort, Worker } from 'node:worker_threads';

import sharp from 'sharp';

import { photograph } from './rooms/darkroom.mjs';
import { HOSTS, pose } from './rooms/host.mjs';
import { furnish } from './rooms/rooms.mjs';
import { site } from './rooms/site.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const cache = join(root, '.cache/live');
const media = join(root, 'sandbox/media/live');

const FRAME = { width: 324, height: 576 };
const FIGURE = { width: 288, height: 420 };
/** The animation of a person loops after this many frames; four loops make a clip. */
const POSES = 24;
const ROUNDS = 4;
const RATE = 10;
/** The scale of covers, and the larger one of clips, which fill a phone's whole screen. */
const SHARP = 1.5;
const FILMED = 5 / 3;

const ROOMS = {
  site: ['site'],
  cream: ['livingRoom', 'cream', { seed: 3 }],
  kitchen: ['kitchen', 'japandi', { seed: 5 }],
  french: ['livingRoom', 'french', { seed: 8, window: 'right' }],
  bedroom: ['bedroom', 'nordic', { seed: 4 }],
  tea: ['diningRoom', 'chinese', { seed: 6 }],
  study: ['study', 'modern', { seed: 7 }],
  bathroom: ['bathroom', 'wabi', { seed: 2 }],
  wardrobe: ['dressingRoom', 'luxury', { seed: 9 }],
  children: ['childrensRoom', 'sweet', { seed: 5 }],
  stone: ['tvWall', 'luxury', { seed: 3 }],
  dining: ['diningRoom', 'nordic', { seed: 2, round: true }],
};

/** The host and the room of each live clip. */
const CLIPS = {
  design_talk: ['designer', 'cream'],
  site_tour: ['foreman', 'site'],
  tile_choice: ['adviser', 'kitchen'],
};

/** The host and the room on the covers of the other lives. Those in `RECORDINGS` get a clip too. */
const COVERS = {
  french_home: ['architect', 'french'],
  soft_bedroom: ['stylist', 'bedroom'],
  tea_corner: ['joiner', 'tea'],
  desk_for_two: ['colourist', 'study'],
  dry_bathroom: ['engineer', 'bathroom'],
  wardrobe_plan: ['designer', 'wardrobe'],
  room_to_grow: ['adviser', 'children'],
  stone_wall: ['architect', 'stone'],
  round_table: ['colourist', 'dining'],
  water_and_power: ['engineer', 'site'],
  kitchen_fronts: ['joiner', 'kitchen'],
  quiet_colours: ['colourist', 'cream'],
  wooden_floor: ['joiner', 'french'],
  good_light: ['stylist', 'dining'],
  tiles_at_home: ['adviser', 'bathroom'],
  first_home: ['stylist', 'cream'],
  books_and_cats: ['designer', 'study'],
  last_look: ['foreman', 'stone'],
  childs_view: ['stylist', 'children'],
  walls_down: ['architect', 'site'],
  doors_and_drawers: ['joiner', 'wardrobe'],
  heat_below: ['engineer', 'tea'],
  bed_and_window: ['adviser', 'bedroom'],
  open_kitchen: ['architect', 'kitchen'],
};

/** The video that a simulated man sends in a call. He looks like the designer's avatar. */
const CALLS = { video_call: ['caller', 'study'] };

/** The covers for which a clip is rendered too: one for each host who has none in `CLIPS`. */
const RECORDINGS = ['french_home', 'soft_bedroom', 'tea_corner', 'desk_for_two', 'dry_bathroom'];

/** Mirrors or resizes the host, so that the pictures in `COVERS` differ. All others show the host unchanged. */
function lookOf(name) {
  const index = Object.keys({ ...CLIPS, ...COVERS }).indexOf(name);
  return name in COVERS ? { isMirrored: index % 2 > 0, size: [1, 0.9, 1.08][index % 3] } : {};
}

/** The pictures to render, by file: [kind, arguments, width, height, samples]. */
const jobs = new Map();
const room = name => ask(`room-${name}`, ['room', ROOMS[name], 300, 450, 8]);
const stage = name => ask(`stage-${name}`, ['room', ROOMS[name], 500, 750, 8]);
const host = (name, time) => ask(`${name}-${time.toFixed(3)}`, ['host', [name, time], 400, 584, 6]);
/** A large picture of the host: the first frame for hosts in `CLIPS`, and different moments for the others. */
const portrait = name => {
  const isFilmed = Object.values(CLIPS).some(([who]) => who === name);
  const time = isFilmed ? 0 : (Object.keys(HOSTS).indexOf(name) * 0.27) % 1;
  return ask(`${name}-large`, ['host', [name, time], 384, 560, 8]);
};

function ask(name, job) {
  const file = join(cache, `${name}.png`);
  if (!existsSync(file)) jobs.set(file, job);
  return file;
}

async function draw(file, [kind, args, width, height, samples]) {
  const isHost = kind === 'host';
  const scene = isHost ? pose(...args) : args[0] === 'site' ? site() : furnish(...args);
  const light = isHost ? { target: 0.22, contrast: 1.1 } : {};
  const bytes = photograph(scene, width, height, { samples, light });
  await sharp(bytes, { raw: { width, height, channels: 4 } })
    .png()
    .toFile(file);
}

async function drawAll() {
  const waiting = [...jobs];
  let done = 0;
  const work = async () => {
    const worker = new Worker(fileURLToPath(import.meta.url));
    for (let job = waiting.shift(); job; job = waiting.shift()) {
      worker.postMessage(job);
      await once(worker, 'message');
      if (++done % 10 === 0) console.log(`${done} of ${jobs.size}`);
    }
    await worker.terminate();
  };
  await Promise.all(Array.from({ length: Number(process.env.WORKERS) || availableParallelism() }, work));
}

/** Places a host in front of a slightly blurred room. `drift` from -1 to 1 is the position of the moving camera. */
async function compose(place, person, drift, { scale = 1, isMirrored = false, size = 1 } = {}) {
  const { width, height } = FRAME;
  const [wide, tall] = [380 * scale, 570 * scale];
  const behind = sharp(place)
    .removeAlpha()
    .resize(Math.round(wide * 1.06), Math.round(tall * 1.06))
    .blur(1.5 * scale);
  const crop = {
    left: Math.round((wide * 1.06 - width * scale) * (0.5 + drift * 0.3)),
    top: Math.round((tall * 1.06 - height * scale) * 0.5),
    width: width * scale,
    height: height * scale,
  };
  const [figureWidth, figureHeight] = [FIGURE.width, FIGURE.height].map(it => Math.round(it * scale * size));
  // Stretches the figure by 2 percent and crops the surplus, so that the host reaches the lower edge.
  const figure = await sharp(person)
    .flop(isMirrored)
    .resize(figureWidth, Math.round(figureHeight * 1.02), { fit: 'fill' })
    .extract({ left: 0, top: 0, width: figureWidth, height: Math.min(figureHeight, 420 * scale) })
    .toBuffer();
  return sharp(await behind.extract(crop).toBuffer())
    .composite([
      {
        input: figure,
        left: Math.round((width * scale - figureWidth) / 2 - drift * 5 * scale),
        top: height * scale - Math.min(figureHeight, 420 * scale),
      },
    ])
    .removeAlpha();
}

async function cover(name, who, where, look) {
  const picture = await compose(room(where), portrait(who), 0, { ...look, scale: SHARP });
  const { width, height } = FRAME;
  await sharp(await picture.png().toBuffer())
    .extract({
      left: 0,
      top: Math.round(height * SHARP * 0.13),
      width: width * SHARP,
      height: width * SHARP * (4 / 3),
    })
    .webp({ quality: 78 })
    .toFile(join(media, `${name}.webp`));
}

/** The host's head on a light background. */
async function avatar(who) {
  await sharp(portrait(who))
    .extract({ left: 82, top: 4, width: 220, height: 220 })
    .flatten({ background: '#DCEBEA' })
    .webp({ quality: 80 })
    .toFile(join(media, `host_${who}.webp`));
}

/** Soft chords as background music; each fades out before the next. */
const MUSIC = [
  [261.6, 329.6, 392],
  [220, 261.6, 329.6],
  [174.6, 220, 349.2],
  [196, 246.9, 392],
]
  .flatMap((chord, bar) =>
    chord.map((tone, at) => {
      const from = bar * 2.4 + at * 0.3;
      return `0.09*gte(t,${from})*lt(t,${bar * 2.4 + 2.4})*sin(2*PI*${tone}*t)*exp(-2*(t-${from}))*min(1,(t-${from})*60)`;
    }),
  )
  .join('+');

async function clip(name, who, where) {
  const look = { ...lookOf(name), scale: FILMED };
  const count = POSES * ROUNDS;
  const frames = [];
  for (let at = 0; at < count; at++) {
    const drift = Math.sin((at / count) * 2 * Math.PI);
    const picture = await compose(stage(where), host(who, (at % POSES) / POSES), drift, look);
    frames.push(await picture.raw().toBuffer());
  }
  const file = extension => join(media, `${name}.${extension}`);
  const ffmpeg = (args, input) =>
    execFileSync('ffmpeg', ['-v', 'error', '-y', ...args], { input, maxBuffer: 1 << 28 });
  const seconds = count / RATE;
  ffmpeg(
    [
      ...[
        '-f',
        'rawvideo',
        '-pix_fmt',
        'rgb24',
        '-s',
        `${FRAME.width * FILMED}x${FRAME.height * FILMED}`,
        '-r',
        RATE,
        '-i',
        '-',
      ],
      ...['-f', 'lavfi', '-i', `aevalsrc='${MUSIC}':s=48000:d=${seconds}`],
      // A keyframe every 2.4 seconds, where the HLS stream is split into segments.
      ...[
        '-c:v',
        'libx264',
        '-profile:v',
        'baseline',
        '-pix_fmt',
        'yuv420p',
        '-preset',
        'veryslow',
        '-crf',
        27,
      ],
      ...['-g', 24, '-keyint_min', 24, '-sc_threshold', 0, '-c:a', 'aac', '-b:a', '32k', '-ac', 1],
      ...['-t', seconds, '-movflags', '+faststart', file('mp4')],
    ].map(String),
    Buffer.concat(frames),
  );
  if (!(name in CLIPS)) return;
  ffmpeg(['-i', file('mp4'), '-c', 'copy', '-flvflags', 'no_duration_filesize', file('flv')]);
  const pieces = ['-f', 'hls', '-hls_time', '2.4', '-hls_list_size', '0', '-hls_flags', 'single_file'];
  const packed = ['-hls_segment_type', 'fmp4', '-hls_segment_filename', file('m4s')];
  ffmpeg(['-i', file('mp4'), '-c', 'copy', ...pieces, ...packed, file('m3u8')]);
}

async function main() {
  mkdirSync(cache, { recursive: true });
  mkdirSync(media, { recursive: true });
  const covers = process.argv[2] === 'clips' ? [] : Object.entries({ ...CLIPS, ...COVERS });
  for (const [, [who, where]] of covers) {
    room(where);
    portrait(who);
  }
  const filmed = Object.entries({ ...CLIPS, ...COVERS, ...CALLS }).filter(
    ([name]) => !(name in COVERS) || RECORDINGS.includes(name),
  );
  for (const [, [who, where]] of filmed) {
    stage(where);
    for (let at = 0; at < POSES; at++) host(who, at / POSES);
  }
  await drawAll();
  for (const [name, it] of covers) await cover(name, ...it, lookOf(name));
  for (const who of new Set(covers.map(([, [it]]) => it))) await avatar(who);
  for (const [name, it] of filmed) await clip(name, ...it);
}

if (isMainThread) await main();
else parentPort.on('message', async job => parentPort.postMessage(await draw(...job)));
