/*
 * Composes line-and-shape pictures for pages without content, and a placeholder for images.
 * `scene` takes a shadow width and the things to show, and returns a function that makes the
 * picture for a given size. The things are built once, when the module loads, and are painted in
 * the order of the arguments, so later ones cover earlier ones. All scenes share coordinates 150
 * units wide, centred on x = 75.
 */
import { blend, box, circle, down, glyph, group, line, oval, path, picture, WHITE } from './draw.mjs';

// The pictures of empty pages: the same room in light teal, with different things in it.

const DEEP = '#35C4C4';
const MID = '#7FDAD8';
const SOFT = '#BFEBEA';
const STONE = '#DCE5E8';
const SLATE = '#A9B9BF';
const PEACH = '#FFB896';
/**
 * The y on which things stand. Many paths contain 122 or lengths that add up to it, so a change
 * here alone would tear scenes apart. `scene` finally maps this y to 79 + (122 - 71) * 1.07 =
 * 133.57, before scaling to the picture's size.
 */
const FLOOR = 122;

const shadow = (x, width) => oval(x, FLOOR, width / 2, 3.5, '#35C4C41F');
const star = (x, y, size, paint) =>
  line(`M${x - size} ${y}h${2 * size}M${x} ${y - size}v${2 * size}`, paint, size / 2.2);

/**
 * `x` is the middle of the pot. The pot comes last, to cover the lower ends of the leaves.
 */
const plant = x => [
  path(`M${x} 104c-1-12-9-16-13-17 0 9 4 15 13 17Z`, MID),
  path(`M${x} 104c0-15 5-22 10-25 4 11 0 20-10 25Z`, DEEP),
  path(`M${x} 106c4-8 10-10 15-9-2 7-7 10-15 9Z`, SOFT),
  path(`M${x - 7} 105h14l-2 ${FLOOR - 105}h-10Z`, WHITE, {
    stroke: STONE,
    strokeWidth: 1.2,
    strokeLinejoin: 'round',
  }),
];
/**
 * `x` is the pole's middle. The light starts as wide as the shade's lower edge, 24 units, and
 * widens to 42 while it fades out.
 */
const lamp = x => [
  line(`M${x} 62V${FLOOR - 1}M${x - 8} ${FLOOR - 1}h16`, SLATE, 1.8),
  path(`M${x - 6} 46h12l6 17h-24Z`, PEACH, { strokeLinejoin: 'round' }),
  path(`M${x - 12} 63h24l9 26h-42Z`, down('#FFB8962E', '#FFB89600')),
];
/**
 * The background, floor and shadow come first, so that the things stand in front of them. `width`
 * is only the shadow's.
 */
const room = (width, ...things) => [
  path(
    'M75 16C107 13 137 38 138 72c.6 20-8 37-20 50H32C18 110 10 92 12 72 14 41 42 19 75 16Z',
    down('#DDF4F4', '#F4FBFB'),
  ),
  star(22, 40, 3, MID),
  star(127, 30, 2.4, PEACH),
  circle(36, 24, 2, SOFT),
  circle(133, 84, 1.8, MID),
  line(`M8 ${FLOOR}h134`, '#CFE3E5', 1.6),
  shadow(75, width),
  ...things,
];
/** Scales the scene, which is 150 units wide, to the picture's size. */
const scene =
  (width, ...things) =>
  size =>
    picture(
      size,
      size,
      group(`scale(${size / 150}) translate(75 79) scale(1.07) translate(-75 -71)`, room(width, things)),
    );
/**
 * Turns around the sheet's own centre, so a tilt doesn't move it: for 42, 46, 58, 76 that is the
 * point 71, 84. Rows drawn on a sheet are separate and stay level.
 */
const sheet = (x, y, width, height, tilt = 0) =>
  group(
    `rotate(${tilt} ${x + width / 2} ${y + height / 2})`,
    box(x, y, width, height, 6, WHITE, { stroke: STONE, strokeWidth: 1.4 }),
  );
/**
 * One bar for each width, 9 units apart; the first has a stronger colour, like a heading. With y =
 * 62 and three widths, they lie at 62, 71 and 80.
 */
const rows = (x, y, ...widths) =>
  widths.map((width, at) => box(x, y + at * 9, width, 3.6, 1.8, at ? '#E3EDEF' : SOFT));

/**
 * The two front sides meet at x = 75. The dark opening follows them, then the flaps that fold over
 * their upper edges. Dashes of .1 look like dots only if the line has round ends.
 */
export const emptyBox = scene(
  80,
  plant(122),
  path('M46 84l29 9v29H50a4 4 0 0 1-4-4Z', MID),
  path('M104 84l-29 9v29h25a4 4 0 0 0 4-4Z', DEEP),
  path('M46 84l29-9 29 9-29 9Z', '#1FA3A6'),
  path('M46 84l29 9-8 11-29-9Z', SOFT),
  path('M104 84l-29 9 8 11 29-9Z', SOFT),
  line('M75 66c0-8 12-7 11-15-.6-6-9-6-9-1 0 6 15 4 16-6', MID, 1.8, { strokeDasharray: '.1 4.4' }),
  group('rotate(20 94 40)', glyph('butterfly-fill', 83, 29, 22, PEACH)),
);
/**
 * The cable drops from the cloud to y = 121, where the plug, drawn after it, hides its end.
 */
export const offline = scene(
  76,
  lamp(24),
  path('M52 96a17 17 0 0 1-2-34 27 27 0 0 1 52-4 19 19 0 0 1-2 38Z', WHITE, { stroke: SOFT, strokeWidth: 2 }),
  line('M57 69c11-9 26-9 37 0M63 76c7-6 18-6 25 0M69.5 83c4-3 8-3 12 0', MID, 3.4),
  circle(98, 92, 12, PEACH),
  line('M93.5 87.5l9 9m0-9l-9 9', WHITE, 2.6),
  line(`M75 98v10c0 8 14 4 14 ${FLOOR - 109}`, SLATE, 1.8),
  box(84, 113, 10, 9, 2.4, SLATE),
);
/**
 * The door's free edge is 56 units high and its hinge side 69, which makes it look swung open.
 * Each oval is turned by `tilt + 60` degrees together with its small circle, which moves from
 * below the oval to its left, towards the door.
 */
export const openDoor = scene(
  64,
  plant(28),
  box(54, 48, 44, 74, 4, SOFT),
  box(59, 53, 34, 69, 2, '#FFF3EA'),
  path(`M59 53l20 6V115l-20 ${FLOOR - 115}Z`, DEEP),
  circle(75, 88, 1.8, WHITE),
  ...[
    [102, 112, 20],
    [111, 117, 30],
    [119, 110, 20],
    [129, 115, 30],
  ].map(([x, y, tilt]) =>
    group(`rotate(${tilt + 60} ${x} ${y})`, oval(x, y, 1.9, 3.2, PEACH), circle(x, y + 5, 1.4, PEACH)),
  ),
);
/**
 * The boards cover the post and point in opposite directions. The dashed line is 26 long with a
 * step of 8.1, so it shows four dots.
 */
export const signpost = scene(
  50,
  plant(28),
  box(72, 40, 6, FLOOR - 40, 3, SLATE),
  path('M50 48h46l12 11-12 11H50a4 4 0 0 1-4-4V52a4 4 0 0 1 4-4Z', DEEP),
  path('M100 76H58L46 86l12 10h42a4 4 0 0 0 4-4V80a4 4 0 0 0-4-4Z', PEACH),
  glyph('question-bold', 67, 51, 16, WHITE),
  line('M64 86h26', WHITE, 3.4, { strokeDasharray: '.1 8' }),
  path('M86 122c0-9 8-12 13-9 6-3 14 1 13 9Z', MID),
);
/**
 * The steps of the torn lower edge must add up to 58 (six of 7 and two of 8), the sheet's width;
 * otherwise the left side would not be straight and the outline would not meet its start.
 */
export const orderSheet = scene(
  70,
  plant(26),
  path('M50 40h46a6 6 0 0 1 6 6v76l-7-5-7 5-7-5-8 5-8-5-7 5-7-5-7 5V46a6 6 0 0 1 6-6Z', WHITE, {
    stroke: STONE,
    strokeWidth: 1.4,
    strokeLinejoin: 'round',
  }),
  box(53, 50, 18, 18, 4, SOFT),
  glyph('armchair-fill', 55, 52, 14, DEEP),
  rows(76, 53, 18, 12),
  rows(53, 78, 40, 30, 36),
  circle(103, 103, 13, PEACH),
  glyph('currency-cny-bold', 95, 95, 16, WHITE),
);
/**
 * The handle's legs end 2 units below the top of the box, which is drawn later and hides them.
 */
export const toolbox = scene(
  84,
  lamp(124),
  line('M62 84V74a4 4 0 0 1 4-4h18a4 4 0 0 1 4 4v10', SLATE, 4),
  box(40, 82, 70, 40, 6, DEEP),
  box(40, 82, 70, 14, 6, MID),
  box(68, 90, 14, 12, 3, WHITE),
  path('M48 66a16 16 0 0 1 30-6l3 12H46Z', PEACH),
  box(43, 69, 42, 5, 2.5, '#FF9E73'),
  box(60, 50, 5, 14, 2, '#FF9E73'),
);
/**
 * The sofa is built from back to front: backrest, cushions, arms, then the seat, whose top touches
 * the cushions' lower edge at y = 102.
 */
export const photoWall = scene(
  96,
  plant(128),
  box(36, 36, 30, 24, 3, WHITE, { stroke: SOFT, strokeWidth: 2 }),
  path('M40 56l8-10 6 6 4-4 5 8Z', MID),
  box(72, 30, 40, 32, 3, WHITE, { stroke: DEEP, strokeWidth: 2, strokeDasharray: '4 3.4' }),
  line('M92 40v12M86 46h12', DEEP, 2.6),
  box(34, 84, 76, 28, 9, MID),
  box(40, 78, 31, 24, 7, SOFT),
  box(73, 78, 31, 24, 7, SOFT),
  box(28, 92, 14, 24, 7, DEEP),
  box(102, 92, 14, 24, 7, DEEP),
  box(36, 102, 72, 14, 4, DEEP),
  line('M40 117v4M104 117v4', SLATE, 3),
);
/**
 * `x` and `y` are the body's top left corner before its 2-unit inset at the top. The outline is
 * exactly `height` high, so `y + height` must equal FLOOR for the bag to stand. The body hides the
 * lowest 8 units of the handle.
 */
const bag = (x, y, width, height, paint) => [
  line(`M${x + width * 0.3} ${y + 8}v-6a${width * 0.2} 9 0 0 1 ${width * 0.4} 0v6`, SLATE, 2.4),
  path(`M${x + 2} ${y}h${width - 4}l2 ${height - 5}a5 5 0 0 1-5 5h${10 - width}a5 5 0 0 1-5-5Z`, paint),
];
/**
 * The right bag comes first because the larger one overlaps it between x = 72 and 88.
 */
export const shoppingBags = scene(
  84,
  plant(24),
  bag(72, 78, 36, 44, PEACH),
  bag(42, 66, 46, 56, DEEP),
  line('M56 90c2 8 16 8 18 0', WHITE, 3),
);
export const emptyShelf = scene(
  86,
  box(36, 38, 78, 84, 5, WHITE, { stroke: SOFT, strokeWidth: 3 }),
  line('M37 66h76M37 94h76', SOFT, 3),
  path('M46 52h12l-2 13h-8Z', PEACH),
  line('M52 52c-1-5-5-6-7-6M52 52c0-6 4-9 6-9', MID, 2.2),
  box(88, 82, 18, 10, 2, MID),
  box(91, 76, 13, 6, 2, SOFT),
  circle(52, 108, 6, SOFT),
  glyph('magnifying-glass-bold', 82, 78, 42, DEEP),
);
/**
 * The pencil is drawn upright and then turned as a whole, so its parts stay aligned.
 */
export const noRecord = scene(
  72,
  lamp(24),
  sheet(46, 46, 58, 76),
  box(62, 40, 26, 11, 4, DEEP),
  rows(56, 62, 20, 34, 28),
  glyph('house-line-fill', 56, 90, 22, SOFT),
  group(
    'rotate(38 100 96)',
    box(96, 66, 9, 46, 2, PEACH),
    path('M96 112h9l-4.5 10Z', SLATE),
    box(96, 66, 9, 7, 2, '#FF9E73'),
  ),
);
export const easel = scene(
  80,
  plant(126),
  line(`M58 62L46 ${FLOOR - 1}M92 62l12 ${FLOOR - 63}M75 40v70`, SLATE, 3),
  box(42, 46, 66, 48, 4, WHITE, { stroke: SOFT, strokeWidth: 3 }),
  line('M54 82V68l12-9 12 9v14Z', MID, 2.2, { strokeDasharray: '4 4' }),
  line('M86 82h12M86 74h8', SOFT, 3),
  box(38, 94, 74, 5, 2.5, DEEP),
  group('rotate(-24 98 60)', box(95, 36, 6, 28, 2, PEACH), path('M95 64h6l-3 8Z', SLATE)),
);
/**
 * The bars must end at y = 110, just above the axis: 92 + 18, 82 + 28 and 88 + 22.
 */
export const report = scene(
  72,
  plant(26),
  sheet(46, 42, 60, 80),
  rows(56, 52, 26, 38),
  box(57, 92, 8, 18, 2, SOFT),
  box(69, 82, 8, 28, 2, MID),
  box(81, 88, 8, 22, 2, SOFT),
  line('M56 111h40', STONE, 1.8),
  glyph('magnifying-glass-bold', 82, 82, 38, DEEP),
);
/**
 * The sheet lies between the folder's back and front; the front hides it from y = 84 down.
 */
export const openFolder = scene(
  84,
  lamp(126),
  path('M36 66a6 6 0 0 1 6-6h18l8 8h34a6 6 0 0 1 6 6v42a6 6 0 0 1-6 6H42a6 6 0 0 1-6-6Z', DEEP),
  sheet(48, 54, 46, 50, -4),
  rows(56, 64, 18, 28),
  path('M42 84h70a4 4 0 0 1 4 5l-7 29a5 5 0 0 1-5 4H42a6 6 0 0 1-6-6V90a6 6 0 0 1 6-6Z', MID),
);
/**
 * The lighter shape repeats the left outline of the bell's body, so a change to one needs the same
 * change in the other.
 */
export const quietBell = scene(
  60,
  plant(26),
  path('M75 44c16 0 25 12 25 27v17l8 13H42l8-13V71c0-15 9-27 25-27Z', DEEP),
  path('M75 44c-16 0-25 12-25 27v17l-8 13h20V71c0-15 4-24 13-27Z', MID),
  path('M65 104h20a10 10 0 0 1-20 0Z', PEACH),
  circle(75, 42, 4.5, MID),
  line('M103 45h10l-10 11h10M113 28h7l-7 8h7', SLATE, 2.2),
);
/**
 * The lens is about 90% opaque, so the rows behind it still show faintly.
 */
export const searching = scene(
  72,
  plant(126),
  sheet(34, 50, 56, 72),
  rows(44, 62, 24, 36, 30, 36),
  circle(84, 76, 21, '#FFFFFFE6', { stroke: DEEP, strokeWidth: 5 }),
  line('M100 92l16 17', DEEP, 7),
  line('M76 72h.1M92 72h.1', SLATE, 4),
  line('M78 85c3-4 9-4 12 0', SLATE, 2.4),
);
export const quietChat = scene(
  84,
  plant(126),
  path('M42 42h48a9 9 0 0 1 9 9v22a9 9 0 0 1-9 9H62L50 94V82h-8a9 9 0 0 1-9-9V51a9 9 0 0 1 9-9Z', DEEP),
  line('M52 62h.1M66 62h.1M80 62h.1', WHITE, 6),
  path('M74 76h34a8 8 0 0 1 8 8v18a8 8 0 0 1-8 8h-4v11l-11-11H74a8 8 0 0 1-8-8V84a8 8 0 0 1 8-8Z', WHITE, {
    stroke: SOFT,
    strokeWidth: 2,
  }),
  box(76, 87, 28, 3.6, 1.8, SOFT),
  box(76, 95, 18, 3.6, 1.8, '#E3EDEF'),
);
export const sent = scene(
  70,
  plant(24),
  sheet(42, 46, 58, 76, -5),
  rows(54, 60, 22, 34, 30),
  circle(97, 96, 21, blend('#53D5CC', '#35C4C4')),
  line('M87 97l7 7 13-14', WHITE, 4.4),
  star(112, 56, 4, PEACH),
  circle(104, 42, 2.6, MID),
);
/** The placeholder of a picture that did not load. */
export const brokenPicture = (size = 80) =>
  picture(
    size,
    size,
    group(
      `scale(${size / 80})`,
      box(15, 20, 50, 40, 6, 'none', { stroke: '#C9D2D6', strokeWidth: 3 }),
      circle(29, 33, 4, '#C9D2D6'),
      path('M19 56l14-14 8 8 9-11 12 14v3Z', '#C9D2D6'),
      line('M22 68L60 12', '#F7F7F7', 7),
      line('M24 66L58 14', '#C9D2D6', 3),
    ),
  );
export { DEEP, MID, PEACH, SLATE, SOFT, star };
