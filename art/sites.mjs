// node art/sites.mjs: draws the stages of a flat's renovation, and makes videos of them. Takes half a minute.
import { execFileSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';

import sharp from 'sharp';

const MEDIA = join(import.meta.dirname, '../sandbox/media');
/**
 * The shapes below have fixed coordinates for 960 by 540, so other values here would crop or pad
 * the picture instead of scaling it.
 */
const [WIDTH, HEIGHT] = [960, 540];

/**
 * Joins the results of `draw` into one string. A fractional count is rounded down, and 0 gives an
 * empty string.
 */
const times = (count, draw) => Array.from({ length: count }, (_, index) => draw(index)).join('');
const rect = (x, y, width, height, fill, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" ${more}/>`;
const shape = (path, fill) => `<path d="${path}" fill="${fill}"/>`;
const line = (path, colour, width) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round"/>`;
/** An object on the floor with its shadow. */
const stand = (x, y, radius, thing) =>
  `<g transform="translate(${x} ${y})"><ellipse cx="12" rx="${radius}" ry="${radius / 5}" opacity=".4" filter="url(#soft)"/>${thing}</g>`;

// The back wall spans x from 190 to 790 and y from 70 to 370; the floor runs from there towards the viewer.
const FLOOR = 'M190 370H790L960 470V540H0V480Z';
/**
 * Maps a point to the floor in perspective: `across` is its x at the back wall, `near` goes from 0
 * at the wall to 1 at the lower edge of the picture. Distances from the centre line x = 490 grow
 * up to 2.05 times, so (190, 1) becomes -125 540.
 */
const onFloor = (across, near) => `${490 + (across - 490) * (1 + near * 1.05)} ${370 + near * 170}`;
/**
 * Draws lines towards the viewer every `step` units, and `rows` lines across. The power of 1.5
 * widens the gaps towards the viewer: 4 rows lie at about y = 391, 430, 480 and 540. Lines run
 * past the edges of the floor, so they need the clip path that `picture` defines.
 */
const floorLines = (step, rows, colour) =>
  `<g clip-path="url(#floor)">${
    times(600 / step + 1, i =>
      line(`M${onFloor(190 + i * step, 0)}L${onFloor(190 + i * step, 1)}`, colour, 1.5),
    ) + times(rows, i => line(`M0 ${370 + ((i + 1) / rows) ** 1.5 * 170}H960`, colour, 1.5))
  }</g>`;

/**
 * Tints 80 patches over the brick pattern. Remainders of `i` scatter them, so each run gives the
 * same wall. Courses are 14 high and the twelfth patch row is at 356 - 11 * 14 = 202, the `top`
 * that both stages pass; a larger one would leave patches above the wall.
 */
const bricks = top =>
  rect(190, top, 600, 370 - top, 'url(#bricks)') +
  times(80, i =>
    rect(
      190 + ((i * i + 3 * i) % 13) * 40 + ((i % 12) % 2) * 20,
      356 - (i % 12) * 14,
      38,
      12,
      i % 3 ? '#0000000F' : '#FFFFFF1A',
    ),
  );
/**
 * Like all things given to `stand`, it is drawn around its point on the floor, with negative y
 * upwards. The rungs get shorter with height to fit between the front legs, which are painted
 * later and cover their ends.
 */
const ladder = x =>
  stand(
    x,
    450,
    70,
    line('M-20 -26L-8 -270M62 -26L30 -270', '#7D858A', 6) +
      times(6, i => line(`M${-38 + i * 4} ${-34 - i * 40}H${42 - i * 2}`, '#B9C1C6', 7)) +
      line('M-42 0L-12 -270M44 0L28 -270', '#D5DBDF', 8) +
      rect(-22, -280, 62, 13, '#F2A33A', 'rx="4"'),
  );
const bucket = (x, y, colour, paint = '#4A4A48') =>
  stand(
    x,
    y,
    36,
    shape('M-29 -60H29L24 0Q0 9 -24 0Z', colour) +
      shape('M-29 -60H29L24 0Q0 9 -24 0Z', 'url(#round)') +
      `<ellipse cy="-60" rx="29" ry="7" fill="${paint}" stroke="#EEE" stroke-width="2"/>` +
      line('M-29 -54Q0 -12 29 -54', '#666', 1.5),
  );
/**
 * Stacks layers upwards from the floor. `(i * 5) % 9` shifts them sideways by 0, 5, 1, 6 and so
 * on, so that the pile looks uneven. `colours` needs two entries, which alternate.
 */
const pile = (x, y, count, height, colours, radius) =>
  stand(
    x,
    y,
    80,
    times(count, i =>
      rect(
        -64 + ((i * 5) % 9),
        -height * (i + 1),
        122,
        height,
        colours[i % 2],
        `rx="${radius}" stroke="#0003"`,
      ),
    ),
  );
const sacks = (x, y) => pile(x, y, 4, 24, ['#D9CDB6', '#C8B99C'], 11);
/**
 * Spreads 46 pieces over six levels, 11 apart. Higher levels are squeezed towards the middle to
 * follow the mound: a piece at most 105 from the centre on the lowest level is at most 30 away on
 * the highest, 105 * (1 - 5 / 7).
 */
const rubble = x =>
  stand(
    x,
    420,
    120,
    shape('M-120 0Q-10 -120 120 0Z', '#9A9288') +
      times(46, i =>
        rect(
          -14,
          -6,
          28,
          12,
          ['#B9714F', '#CFC8BC', '#A55F42'][i % 3],
          `stroke="#0003" transform="translate(${(((i * 53) % 210) - 105) * (1 - (i % 6) / 7)} ${4 - (i % 6) * 11}) rotate(${((i * 47) % 70) - 35})"`,
        ),
      ),
  );
const pipes =
  times(4, i => {
    // The last two pipes move 210 to the right, which makes two pairs: 300 and 322, then 554 and
    // 576.
    const x = 300 + i * 22 + (i > 1 ? 210 : 0);
    const colour = i % 2 ? '#3F77C9' : '#D8483E';
    return (
      line(`M${x} 70V250`, '#6F685F', 13) +
      line(`M${x - 60 + i * 30} 0L${x} 70V250`, colour, 6) +
      rect(x - 10, 246, 20, 20, '#F3F2EE', 'rx="3" stroke="#0004"')
    );
  }) +
  times(2, i => line(`M${420 + i * 18} 300V370L${onFloor(420 + i * 18, 0.4 - i * 0.08)}H900`, '#3FA66B', 7));
const laser = line('M0 206L190 212H790L960 206M470 0V370', '#54FF8A', 2);
const battens =
  times(7, i => line(`M${190 + i * 100} 72L${-60 + i * 180} 0`, '#C99A5B', 9)) +
  line('M120 46H850M50 18H915', '#D9B27C', 9) +
  rect(520, 90, 250, 280, '#B98C55') +
  times(
    12,
    i =>
      rect(528 + (i % 3) * 80, 98 + Math.floor(i / 3) * 68, 74, 62, '#E2C391') +
      rect(528 + (i % 3) * 80, 98 + Math.floor(i / 3) * 68, 74, 10, '#0002'),
  );

/**
 * The keys become file names, and the videos at the end rely on `walls`, `pipes` and `tiles`.
 * `things` is required, the rest has defaults in `picture`. Within a string, later shapes cover
 * earlier ones.
 */
const STAGES = {
  bare: { things: laser + sacks(300, 430) + ladder(660) },
  walls: {
    back: bricks(202) + shape('M560 370V130L600 112L650 124L706 108L716 220L704 370Z', '#57524C'),
    things: rubble(600) + sacks(250, 450) + bucket(820, 490, '#35A6A6'),
  },
  pipes: { back: bricks(202) + pipes, things: laser + ladder(700) + bucket(260, 470, '#F4F2EC') },
  sealing: {
    floor: '#5E9FB5',
    back:
      rect(190, 180, 600, 190, '#6DB0C6') +
      times(15, i => rect(190 + i * 40, 172 + (i % 3) * 3, 20, 196, '#FFFFFF14')),
    things: bucket(620, 450, '#F4F2EC', '#5E9FB5') + bucket(700, 480, '#2F6FB0', '#5E9FB5'),
  },
  tiles: {
    floor: '#DDD6C9',
    back:
      floorLines(100, 4, '#A79F91') +
      rect(190, 170, 600, 200, '#ECE8DF') +
      times(24, i =>
        rect(
          190 + (i % 6) * 100,
          170 + Math.floor(i / 6) * 50,
          100,
          50,
          'none',
          'stroke="#B9B2A5" stroke-width="1.5"',
        ),
      ),
    things:
      laser +
      pile(330, 460, 9, 7, ['#E8E3D9', '#D6D0C4'], 1) +
      bucket(640, 440, '#33363A', '#9A9288') +
      sacks(780, 470),
  },
  wood: {
    floor: '#DDD6C9',
    back: floorLines(100, 4, '#A79F91') + battens,
    things: pile(560, 480, 6, 8, ['#D9B27C', '#C99A5B'], 1) + ladder(330),
  },
  paint: {
    wall: '#F1EEE7',
    floor: '#C9A877',
    back:
      floorLines(30, 0, '#A9875A') +
      rect(190, 70, 330, 300, '#8FC4BA') +
      times(4, i => rect(520 + i * 24, 110 + i * 34, 26, 260 - i * 34, '#8FC4BA')),
    things: ladder(680) + bucket(400, 450, '#F4F2EC', '#8FC4BA') + bucket(320, 480, '#35A6A6', '#F4F2EC'),
  },
};

/**
 * Paints from back to front: the room, `back`, plaster noise, window and lamp, then `things`,
 * which therefore stay free of the noise. The noise filter replaces the black of its rectangle;
 * its opacity is 0.45 * red - 0.14, so spots with red below about 0.31 stay clear. The ids defined
 * here are used by the helpers above.
 */
const picture = ({ wall = '#CDC8BE', floor = '#A9A49B', back = '', things }) => `
<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">
  <filter id="soft" x="-50%" y="-200%" width="200%" height="500%"><feGaussianBlur stdDeviation="7"/></filter>
  <filter id="plaster"><feTurbulence type="fractalNoise" baseFrequency=".012" numOctaves="5"/><feColorMatrix values="0 0 0 0 .25 0 0 0 0 .22 0 0 0 0 .18 .45 0 0 0 -.14"/></filter>
  <pattern id="bricks" x="190" y="6" width="40" height="28" patternUnits="userSpaceOnUse">${rect(0, 0, 40, 28, '#CFC8BC') + rect(0, 0, 38, 12, '#BF7A5A') + rect(-20, 14, 38, 12, '#B9714F') + rect(20, 14, 38, 12, '#B9714F')}</pattern>
  <linearGradient id="round"><stop stop-color="#FFF" stop-opacity=".25"/><stop offset="1" stop-opacity=".3"/></linearGradient>
  <radialGradient id="dusk" cx=".38" r=".8"><stop offset=".4" stop-opacity="0"/><stop offset="1" stop-opacity=".35"/></radialGradient>
  <clipPath id="floor"><path d="${FLOOR}"/></clipPath>
  ${rect(0, 0, WIDTH, HEIGHT, wall) + shape(FLOOR, floor)}
  ${shape('M0 0H960L790 70H190Z', '#00000022') + shape('M0 0L190 70V370L0 480Z', '#00000018') + shape('M960 0L790 70V370L960 470Z', '#FFFFFF22')}
  ${back + rect(0, 0, WIDTH, HEIGHT, '#000', 'filter="url(#plaster)"')}
  <g filter="url(#soft)" opacity=".35">${line('M0 480L190 370H790L960 470M190 370V70H790V370M0 0L190 70M790 70L960 0', '#000', 6)}</g>
  ${shape('M28 84L156 116V292L28 338Z', '#DDF0FA') + shape('M28 250L60 248V200L96 200V262L120 258V226L156 224V292L28 338Z', '#B4CBD8') + line('M28 84L156 116V292L28 338ZM98 102V313', '#F7F7F5', 8)}
  <g filter="url(#soft)" opacity=".35">${shape('M250 392H450L560 500H230Z', '#FFF3D0')}<circle cx="450" cy="104" r="20" fill="#FFE9B0"/></g>
  ${line('M450 24V92', '#333', 2)}<circle cx="450" cy="102" r="11" fill="#FFF6DF"/>
  ${things + rect(0, 0, WIDTH, HEIGHT, 'url(#dusk)')}
</svg>`;

const file = name => join(MEDIA, 'sites', name);
mkdirSync(file(''), { recursive: true });
for (const [name, stage] of Object.entries(STAGES)) {
  // Waits for each picture, since ffmpeg reads three of them afterwards.
  await sharp(Buffer.from(picture(stage)))
    .webp({ quality: 80 })
    .toFile(file(`${name}.webp`));
}

// Pans through the picture, with the music of another video.
for (const name of ['walls', 'pipes', 'tiles']) {
  // The crop window has 192 by 108 units to spare. It moves between x = 0 and 192 every 12 seconds
  // and between y = 14 and 94 every 24, so the clip ends where it began. `-t 24` is needed because
  // `-loop 1` repeats the picture endlessly. Paths are kept out of the strings that are split at
  // spaces, as a space in a folder name would break them.
  execFileSync('ffmpeg', [
    ...`-v error -y -loop 1 -framerate 15 -i`.split(' '),
    ...[file(`${name}.webp`), '-i', join(MEDIA, 'videos/site_visit.mp4')],
    ...['-vf', "crop=768:432:'96-96*cos(t*PI/6)':'54+40*sin(t*PI/12)',scale=640:360"],
    ...'-map 0:v -map 1:a -t 24 -threads 2 -c:v libx264 -profile:v baseline -pix_fmt yuv420p -crf 35 -g 60'.split(
      ' ',
    ),
    ...['-c:a', 'copy', '-movflags', '+faststart', file(`${name}.mp4`)],
  ]);
}
