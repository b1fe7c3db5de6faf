/*
 * Composes backgrounds, headers, cards and other larger decorations as SVG. Each export is a
 * drawing with a width, a height and a body of markup, or a function that returns one for given
 * sizes or states. Small helpers return strings or nested arrays of them, which picture() flattens
 * in order, so later parts cover earlier ones. The constants are built on import, so helpers must
 * be defined above their first use; nothing is written to disk here.
 */
import {
  AMBER,
  blend,
  box,
  BRAND,
  circle,
  clipped,
  down,
  glyph,
  group,
  line,
  path,
  picture,
  TEAL,
  text,
  WHITE,
} from './draw.mjs';
import { DEEP, MID, PEACH, SLATE, SOFT, star } from './scenes.mjs';

/** The buildings and trees of `street`, a row 375 wide: [x, width, height], and x for trees. */
const HOUSES = [
  [6, 46, 30],
  [96, 40, 26],
  [176, 52, 34],
  [268, 38, 24],
  [330, 44, 30],
];
/**
 * Buildings with flat roofs, also as [x, width, height].
 */
const BLOCKS = [
  [54, 26, 58],
  [140, 30, 72],
  [234, 28, 50],
  [310, 20, 64],
];
const TREES = [90, 134, 230, 264, 326];
/**
 * Here y is the ground line on which everything stands. Eaves reach 4 beyond the walls: the house
 * [6, 46, 30] has walls from 6 to 52 and a roof from 2 to 56, which rises 46 × 0.42 = 19.32. The
 * opacity is set on the whole group, because separate translucent shapes would look darker where
 * they overlap, as a tree's crown and trunk do. The replacement relies on the empty transform that
 * group() writes first.
 */
const street = (y, paint, opacity) =>
  group(
    '',
    HOUSES.map(([x, width, height]) =>
      path(
        `M${x} ${y}v${-height}h-4l${width / 2 + 4} ${-width * 0.42} ${width / 2 + 4} ${width * 0.42}h-4v${height}Z`,
        paint,
        { strokeLinejoin: 'round' },
      ),
    ),
    BLOCKS.map(([x, width, height]) => box(x, y - height, width, height, 3, paint)),
    TREES.map(x => [circle(x, y - 16, 8, paint), box(x - 1, y - 12, 2, 12, 0, paint)]),
  ).replace('<g transform=""', `<g opacity="${opacity}"`);
/** A shape filled with the colour `ground`. The parts on it are clipped to its outline. */
const panel = (outline, ground, ...parts) => clipped(`<path d="${outline}"/>`, path(outline, ground), parts);
/**
 * Each bubble is [x, y, radius, opacity], with 0.1 as the default opacity.
 */
const bubbles = (...them) => them.map(([x, y, r, opacity = 0.1]) => circle(x, y, r, WHITE, { opacity }));
/** The floor plan of a flat. */
const plan = (x, y, scale, colour, opacity) =>
  group(
    `translate(${x} ${y}) scale(${scale})`,
    line('M0 0H120V44M120 62V90H52M34 90H0V0M52 0V36M52 54V90M52 44H90M108 44H120', colour, 2.4 / scale),
    line('M34 90a18 18 0 0 1 18-18M52 54a18 18 0 0 0 18-18', colour, 1 / scale),
  ).replace('<g ', `<g opacity="${opacity}" `);

/** The app's logo on 40 × 40: a house with a T in it. */
const house = paint =>
  path(
    'M18.2 6.7a3 3 0 0 1 3.6 0l11.2 8.6a2.6 2.6 0 0 1 1 2.1V31a3 3 0 0 1-3 3H9a3 3 0 0 1-3-3V17.4c0-.8.4-1.6 1-2.1Z',
    paint,
  );
const letter = paint => line('M13.5 18.5h13M20 18.5V28', paint, 3.6);
/**
 * Everything is drawn on the 40 × 40 grid and scaled together, so a size of 60 scales it by 1.5,
 * corners and line widths included.
 */
export const mark = (size, ground = BRAND) =>
  picture(
    size,
    size,
    group(`scale(${size / 40})`, box(0, 0, 40, 40, 10, ground), house(WHITE), letter(TEAL)),
  );
/**
 * The logo takes 40 × 0.65 = 26, the full height, and the word starts 6 to its right. The start
 * anchor overrides the centred default of text().
 */
export const wordmark = picture(
  104,
  26,
  group('scale(.65)', box(0, 0, 40, 40, 10, BRAND), house(WHITE), letter(TEAL)),
  text(32, 20, 20, '#2B3A3E', 'Terravo', { textAnchor: 'start', fontWeight: 700, letterSpacing: 0.2 }),
);

/**
 * Positions and radii follow the size, apart from the left bubble's x. At 375 × 100 the largest
 * bubble has its centre at 337.5, 10 and a radius of 62.
 */
export const header = (width, height, from = '#53D5CC', to = '#4FC9C9') =>
  picture(
    width,
    height,
    box(0, 0, width, height, 0, blend(from, to)),
    bubbles(
      [width * 0.9, height * 0.1, height * 0.62],
      [width * 0.74, height, height * 0.3, 0.07],
      [18, height, height * 0.4, 0.07],
    ),
  );
/**
 * The body of the plain header is reused under two floor plans. The right one is 120 × 1.1 = 132
 * wide, which leaves 6 to the right edge, and runs past the bottom; the left one starts outside
 * the picture.
 */
export const planHeader = (width, height) => {
  const { body } = header(width, height);
  return picture(
    width,
    height,
    body,
    plan(width - 138, height - 78, 1.1, WHITE, 0.22),
    plan(-30, height - 40, 0.8, WHITE, 0.16),
  );
};
/**
 * The lower edge is a curve whose control point lies as far below the height as its ends lie above
 * it, so its middle just touches the full height. With `rounded` 0 it is straight. The street is
 * 375 wide and is scaled to the width, so its ground line is divided by the same scale to land at
 * height - rounded / 2.
 */
export const roofHeader = (width, height, { rounded = 0 } = {}) => {
  const { body } = header(width, height);
  const scale = width / 375;
  return picture(
    width,
    height,
    clipped(
      `<path d="M0 0H${width}V${height - rounded}Q${width / 2} ${height + rounded} 0 ${height - rounded}Z"/>`,
      body,
      group(`scale(${scale})`, street((height - rounded / 2) / scale, WHITE, 0.16)),
    ),
  );
};

/** The header of a user's page without a background picture. */
export const duskStreet = picture(
  375,
  210,
  box(0, 0, 375, 210, 0, down('#4A6B78', '#7FA3AA')),
  bubbles([312, 74, 18, 0.3], [312, 74, 34, 0.08]),
  street(210, '#2C4A52', 0.28),
);

/** The header of the home page and the menu below it form one background, which fades into the page's colour. */
export const homeCorner = picture(
  375,
  92,
  box(0, 0, 375, 92, 0, down('#D3F3F2', '#E6F7F7')),
  circle(330, 6, 74, WHITE, { opacity: 0.32 }),
  circle(256, -24, 60, WHITE, { opacity: 0.26 }),
  plan(218, 8, 0.72, TEAL, 0.12),
);
/**
 * Starts in the colour in which homeCorner ends, so no seam shows between them. The waves end in
 * the page colour with zero alpha, which lets them vanish without a tint.
 */
export const menuGround = picture(
  375,
  169,
  box(0, 0, 375, 169, 0, down('#E6F7F7', '#F5F6F7')),
  path('M0 66c70-30 132-8 196-18S316 14 375 34v135H0Z', down('#FFFFFF80', '#F5F6F700')),
  path('M0 98c90-24 150 4 226-10s108-26 149-18v99H0Z', down('#FFFFFF99', '#F5F6F700')),
);
/**
 * The name already carries a weight, so glyph() keeps the light lines; at size 46 it would
 * otherwise add the thin weight.
 */
export const cornerPlan = picture(
  80,
  80,
  panel(
    'M0 0H80V80H70Q14 74 0 0Z',
    blend('#35C4C41A', '#35C4C44D'),
    glyph('crane-tower-light', 28, 12, 46, '#35C4C4B3'),
  ),
);
/**
 * Both rows of houses stand on the bottom edge: the enlarged one has its ground at 625 × 1.3 =
 * 812.5. Its shift by -60 still leaves it reaching past the right side, as 375 × 1.3 - 60 = 427.5.
 */
export const friendsPage = picture(
  375,
  812,
  box(0, 0, 375, 812, 0, down('#C6F0EE', '#F4FBFB')),
  circle(318, 92, 108, WHITE, { opacity: 0.32 }),
  circle(40, 40, 70, WHITE, { opacity: 0.26 }),
  street(812, MID, 0.4),
  group('translate(-60 0) scale(1.3)', street(625, DEEP, 0.12)),
);
/**
 * The figure's top left corner is at x, y. `size` is its width, and its height is 1.2 times that,
 * because it is drawn on 20 × 24.
 */
const person = (x, y, size, paint) =>
  group(
    `translate(${x} ${y}) scale(${size / 20})`,
    circle(10, 5, 5, paint),
    path('M0 24c0-16 20-16 20 0Z', paint),
  );
/**
 * The middle person comes after the other two, whom it overlaps slightly, and so stands in front.
 */
export const friends = picture(
  96,
  72,
  circle(54, 36, 34, '#E4F6F6'),
  path('M54 12l30 22v30H24V34Z', SOFT),
  path('M18 38L54 10l36 28-4 5-32-25-32 25Z', DEEP, { strokeLinejoin: 'round' }),
  person(28, 40, 18, PEACH),
  person(62, 40, 18, MID),
  person(44, 36, 21, DEEP),
  path('M54 29c-3-5-9-1-6 3l6 5 6-5c3-4-3-8-6-3Z', WHITE),
);
/** The background of a house's card. Its left side is plain, because the text is there. */
export const houseCard = width =>
  picture(
    width,
    82,
    panel(
      `M8 0H${width - 8}a8 8 0 0 1 8 8V74a8 8 0 0 1-8 8H8a8 8 0 0 1-8-8V8a8 8 0 0 1 8-8Z`,
      blend('#F1FBFB', '#D5F2F1'),
      circle(width - 40, 86, 66, WHITE, { opacity: 0.5 }),
      group(
        `translate(${width - 80} 28) scale(.57)`,
        path('M8 94V44L50 12l42 32v50Z', WHITE),
        path('M0 46L50 6l50 40-5 6L50 16 5 52Z', MID),
        box(42, 62, 18, 32, 2, SOFT),
        box(66, 54, 16, 14, 2, SOFT),
        box(18, 54, 16, 14, 2, SOFT),
        circle(112, 70, 13, MID),
        box(110.5, 74, 3, 20, 1, SLATE),
      ),
    ),
  );
/**
 * The top corners are square and the bottom ones rounded.
 */
export const planCard = picture(
  343,
  84,
  panel(
    'M0 0H343V76a8 8 0 0 1-8 8H8a8 8 0 0 1-8-8Z',
    down('#FFFFFF', '#EAF8F8'),
    plan(190, 14, 0.82, TEAL, 0.3),
  ),
);
const CARD = 'M8 0H101a8 8 0 0 1 8 8V70a8 8 0 0 1-8 8H8a8 8 0 0 1-8-8V8a8 8 0 0 1 8-8Z';
/**
 * The same card with a tip at the middle of its lower edge, from 78 down to 86.
 */
const POINTED = 'M8 0H101a8 8 0 0 1 8 8V70a8 8 0 0 1-8 8H62l-7.5 8-7.5-8H8a8 8 0 0 1-8-8V8a8 8 0 0 1 8-8Z';
/**
 * The chosen card is 8 higher than the others because of its tip. Its body has the same size, so
 * cards aligned at the top match.
 */
export const serviceCard = chosen =>
  chosen
    ? picture(109, 86, panel(POINTED, BRAND, circle(94, 8, 26, WHITE, { opacity: 0.12 })))
    : picture(109, 78, panel(CARD, WHITE, circle(94, 70, 22, '#F1FAFA')));

/** A border for small live previews, darker at the top and bottom, where icons are. */
export const liveFrame = picture(
  87,
  116,
  box(0, 0, 87, 34, 8.5, down('#00000066', '#00000000')),
  box(0, 82, 87, 34, 8.5, down('#00000000', '#0000004D')),
  box(0.75, 0.75, 85.5, 114.5, 8, 'none', { stroke: '#FFFFFFCC', strokeWidth: 1.5 }),
);
export const callGround = picture(
  375,
  812,
  box(0, 0, 375, 812, 0, down('#2C4A52', '#16262C')),
  circle(320, 120, 190, TEAL, { opacity: 0.1 }),
  circle(30, 560, 230, TEAL, { opacity: 0.07 }),
  circle(360, 800, 130, AMBER, { opacity: 0.05 }),
);
export const personalGround = picture(
  375,
  265,
  box(0, 0, 375, 265, 0, down('#CFF2F0', '#F7F7F7')),
  circle(330, 40, 110, WHITE, { opacity: 0.34 }),
  circle(20, 170, 80, WHITE, { opacity: 0.3 }),
);
/**
 * The circles share a centre and their opacities add up, so the glow grows in steps towards the
 * middle, where all three overlap.
 */
export const popUp = picture(
  255,
  288,
  box(0, 0, 255, 288, 0, down('#2C4A52', '#16262C')),
  [104, 78, 54].map(radius => circle(127.5, 80, radius, TEAL, { opacity: 0.07 })),
);
export const cardHeader = picture(
  320,
  32,
  path('M8 0H312a8 8 0 0 1 8 8V32H0V8a8 8 0 0 1 8-8Z', blend('#DDF6F5', '#F3FBFB')),
);
/** The lower part of the group-buying header continues the upper one and fades into the page. */
export const groupTop = picture(
  375,
  136,
  box(0, 0, 375, 136, 0, down('#53D5CC', '#4FC9C9')),
  bubbles([340, 20, 84], [20, 136, 60, 0.07]),
);
/**
 * Fades to the same colour with zero alpha, not to another transparent colour, so the hue stays
 * constant on the way.
 */
export const groupBottom = picture(375, 154, box(0, 0, 375, 154, 0, down('#4FC9C9', '#4FC9C900')));
/**
 * The lower edge bulges to 268 in the middle, halfway between its ends at 246 and the control
 * point at 290. Each piece of confetti is [x, y, tilt, colour] and turns about its own corner, so
 * the tilt does not move that corner.
 */
export const paid = picture(
  375,
  276,
  path('M0 0H375V246Q187 290 0 246Z', blend('#53D5CC', '#4FC9C9')),
  bubbles([336, 40, 92], [34, 236, 66, 0.08]),
  star(92, 96, 4, '#FFFFFF99'),
  star(286, 132, 5, '#FFFFFF99'),
  [
    [72, 140, 20, PEACH],
    [112, 64, -30, WHITE],
    [262, 74, 40, PEACH],
    [304, 176, -16, WHITE],
    [60, 196, 48, WHITE],
    [252, 50, 10, '#FFE08A'],
    [320, 108, 64, '#FFE08A'],
  ].map(([x, y, tilt, paint]) =>
    group(`rotate(${tilt} ${x} ${y})`, box(x, y, 9, 4, 2, paint, { opacity: 0.8 })),
  ),
);
export const paidMark = picture(
  92,
  92,
  circle(46, 46, 46, '#FFFFFF4D'),
  circle(46, 46, 36, WHITE),
  line('M31 47l11 11 20-22', TEAL, 6.5),
);

/**
 * The order gives depth: the half-transparent clouds lie behind the rocket and the white ones
 * cover what reaches below it. The rocket is drawn upright around its own origin, then tilted and
 * moved as one group. Star sizes repeat 2, 3, 4 by position.
 */
export const update = picture(
  280,
  138,
  panel(
    'M10 0H270a10 10 0 0 1 10 10V138H0V10A10 10 0 0 1 10 0Z',
    BRAND,
    bubbles([236, 20, 54], [40, 110, 46, 0.1]),
    [
      [50, 40],
      [84, 24],
      [212, 66],
      [236, 34],
      [112, 60],
    ].map(([x, y], at) => star(x, y, 2 + (at % 3), '#FFFFFFB3')),
    path(
      'M0 116c22-20 44-6 56-10 10-18 40-18 50 0 20-14 40-4 46 4 18-20 44-12 52 0 22-16 52-8 76 6v22H0Z',
      WHITE,
      { opacity: 0.5 },
    ),
    group(
      'translate(140 62) rotate(32)',
      path('M-9 30l9 26 9-26Z', '#FFD27A'),
      path('M-5 30l5 16 5-16Z', PEACH),
      path('M-14 8l-14 18 2 10 14-8ZM14 8l14 18-2 10-14-8Z', PEACH),
      path('M0-44c16 14 20 38 13 72h-26c-7-34-3-58 13-72Z', WHITE),
      path('M0-44c7 6 11 14 14 22h-28c3-8 7-16 14-22Z', PEACH),
      circle(0, -6, 7.5, DEEP),
      circle(0, -6, 4.5, '#BFEBEA'),
    ),
    path(
      'M0 126c30-18 58-4 72-8 14-16 42-12 50 2 20-14 44-4 50 4 20-16 46-8 54 2 18-8 38-6 54 2v12H0Z',
      WHITE,
    ),
  ),
);
export const brandGround = picture(
  375,
  210,
  box(0, 0, 375, 210, 0, blend('#53D5CC', '#3FBDBE')),
  bubbles([330, 40, 96], [30, 190, 70, 0.08]),
  plan(222, 40, 1.2, WHITE, 0.2),
);
/** The stripe under a delivery address, as on an airmail letter. */
export const mailStripe = picture(
  375,
  3,
  Array.from({ length: 19 }, (_, at) => path(`M${at * 20 + 2} 0h12l-3 3h-12Z`, at % 2 ? PEACH : TEAL)),
);
/** The shadow before the last of four items in a row. */
export const separator = picture(
  20,
  60,
  path('M4 0Q16 30 4 60Z', { from: '#00000024', to: '#00000000', x2: 1, y2: 0 }),
);

/** The colours of a step in a progress bar: done, in progress, failed or to come. */
const PROGRESS = { done: TEAL, now: TEAL, failed: '#FF8E70', ahead: '#D6DDE0' };
/**
 * Takes the keys of PROGRESS, one for each step. The centres are 86 apart, at 18.5, 104.5, 190.5
 * and 276.5, so the fixed width of 294 holds four steps. The lines start 16 from a centre, clear
 * of the halo of radius 14. Because of slice(1), `at` is the step a line leaves and `step` the one
 * it leads to, which sets its colour: in progress('done', 'now', 'ahead', 'ahead') the first line
 * is teal and the other two are grey.
 */
export function progress(...steps) {
  const centre = at => 18.5 + at * 86;
  return picture(
    294,
    32,
    steps
      .slice(1)
      .map((step, at) =>
        box(
          centre(at) + 16,
          15,
          37.3,
          2,
          1,
          step === 'ahead' ? '#E3E9EB' : step === 'failed' ? '#FFC7B6' : '#9BE1E1',
        ),
      ),
    steps.map((step, at) => {
      const x = centre(at);
      const colour = PROGRESS[step];
      // Finished and failed steps show a sign; the others have no entry here and fall through to
      // their number, counted from 1.
      const sign = { done: 'check-bold', failed: 'x-bold' }[step];
      if (sign) return [circle(x, 16, 10, colour), glyph(sign, x - 6, 10, 12, WHITE)];
      const number = text(x, 20, 11, step === 'now' ? WHITE : '#8A979C', at + 1);
      return step === 'now'
        ? [circle(x, 16, 14, '#35C4C433'), circle(x, 16, 10, colour), number]
        : [circle(x, 16, 10, '#EEF2F3'), number];
    }),
  );
}
