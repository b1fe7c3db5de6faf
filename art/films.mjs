// node art/films.mjs [pattern of names]: makes the short videos from the rendered rooms. Each video keeps its own
// music.
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const MEDIA = join(import.meta.dirname, '../sandbox/media');
const RATE = 15;
/** Seconds of the transition from one room to the next. */
const FADE = 0.6;
/** Rooms are enlarged by this factor before cropping; otherwise a slow camera move jumps from pixel to pixel. */
const FINE = 4;

const FILMS = {
  site_visit: {
    size: [640, 360],
    seconds: 25,
    rooms: [
      'living_room_nordic_wide',
      'dining_room_japandi_wide',
      'kitchen_modern_wide',
      'bedroom_french_wide',
    ],
  },
  living_room: { size: [360, 640], seconds: 10, rooms: ['living_room_cream', 'bedroom_japandi'] },
  corner: { size: [360, 360], seconds: 6, rooms: ['study_japandi_wide'] },
};

/** A case's short video starts with its cover and goes on to another room of the same style. */
const CASES = {
  bathroom_french_wide: 'kitchen_french',
  bathroom_nordic: 'bedroom_nordic',
  bedroom_french_wide: 'dining_room_french',
  bedroom_nordic: 'study_nordic',
  childrens_room_japandi: 'bedroom_japandi',
  dining_room_french: 'living_room_french',
  dining_room_nordic: 'kitchen_nordic',
  dressing_room_japandi_wide: 'bedroom_japandi',
  kitchen_french: 'dining_room_french',
  kitchen_nordic: 'dining_room_nordic',
  living_room_french: 'study_french',
  living_room_nordic_wide: 'dining_room_nordic',
  study_cream: 'living_room_cream',
  study_nordic: 'childrens_room_nordic',
  tv_wall_luxury: 'dining_room_luxury_wide',
};
for (const [cover, next] of Object.entries(CASES)) {
  const isWide = cover.endsWith('_wide');
  FILMS[`cases/${cover}`] = {
    size: isWide ? [640, 480] : [480, 640],
    seconds: 9,
    rooms: [cover, next],
    music: isWide ? 'site_visit' : 'living_room',
  };
}

const wanted = new RegExp(process.argv[2] ?? '');
const ffmpeg = (...args) => execFileSync('ffmpeg', ['-v', 'error', '-y', ...args.flat()]);
const words = text => text.split(' ');
const file = name => join(MEDIA, 'videos', name);
const scratch = mkdtempSync(join(tmpdir(), 'films-'));

mkdirSync(file('cases'), { recursive: true });
mkdirSync(join(scratch, 'cases'));

for (const [name, { size, seconds, rooms, music = name }] of Object.entries(FILMS)) {
  if (!wanted.test(name)) continue;
  const [width, height] = size.map(it => it * FINE);
  const each = (seconds + FADE * (rooms.length - 1)) / rooms.length;
  const moves = rooms.map((_, index) => {
    // Pans back and forth along the side on which the room's picture is larger than the video.
    const share = `(0.5${index % 2 ? '-' : '+'}0.6*(t/${each}-0.5))`;
    const cover = `scale=${width}:${height}:force_original_aspect_ratio=increase`;
    const cut = `crop=${width}:${height}:'(iw-ow)*${share}':'(ih-oh)*${share}'`;
    return `[${index}]${cover},loop=-1:1,fps=${RATE},trim=end=${each},${cut},scale=${size.join(':')},setsar=1[r${index}]`;
  });
  const fades = rooms.slice(1).map((_, index) => {
    const before = index ? `f${index}` : 'r0';
    return `[${before}][r${index + 1}]xfade=duration=${FADE}:offset=${(index + 1) * (each - FADE)}[f${index + 1}]`;
  });
  const made = join(scratch, `${name}.mp4`);
  ffmpeg(
    rooms.flatMap(room => ['-i', join(MEDIA, `cases/${room}.webp`)]),
    ['-i', file(`${music}.mp4`), '-filter_complex', [...moves, ...fades].join(';')],
    words(
      `-map [${fades.length ? `f${fades.length}` : 'r0'}] -map ${rooms.length}:a -t ${seconds} -threads 2`,
    ),
    words(`-c:v libx264 -profile:v baseline -pix_fmt yuv420p -crf 32 -g ${2 * RATE} -sc_threshold 0`),
    words('-c:a copy -movflags +faststart'),
    made,
  );
  writeFileSync(file(`${name}.mp4`), readFileSync(made));
  ffmpeg(['-i', made], words('-frames:v 1 -q:v 6'), file(`${name}.jpg`));
}
rmSync(scratch, { recursive: true });

// Two other formats that the players have to support: FLV and HLS.
ffmpeg(['-i', file('living_room.mp4'), '-c', 'copy'], file('living_room.flv'));
ffmpeg(
  ['-i', file('corner.mp4')],
  words('-c copy -hls_time 2 -hls_list_size 0 -hls_segment_type fmp4 -hls_flags single_file'),
  file('corner.m3u8'),
);
