import {
  box,
  BRAND,
  circle,
  clipped,
  emoji,
  glyph,
  group,
  line,
  path,
  picture,
  TEAL,
  text,
  WHITE,
} from './draw.mjs';

// Drawings that no open icon set has.

const GREYS = { ground: '#EDF1F2', hair: '#A9B6BB', skin: '#D9E0E3', shirt: '#BDC8CC' };
const BOY = { ground: '#DDEEFF', hair: '#3B4A63', skin: '#FFD7BF', shirt: '#4C95F1' };
const GIRL = { ground: '#FFE6E3', hair: '#6B3F3A', skin: '#FFD7BF', shirt: '#FF8E88' };
const HELPER = { ground: BRAND, hair: '#35474D', skin: '#FFD7BF', shirt: WHITE };

/** A head and shoulders on a circle. */
function portrait(size, { ground, hair, skin, shirt }, { long = false, headset = false, radius = 24 } = {}) {
  return picture(
    size,
    size,
    group(
      `scale(${size / 48})`,
      clipped(
        `<rect width="48" height="48" rx="${radius}"/>`,
        box(0, 0, 48, 48, 0, ground),
        long ? path('M13 35V21a11 11 0 0 1 22 0V35Z', hair) : '',
        path('M7 50c0-19 34-19 34 0Z', shirt),
        path('M20 28h8v6a4 4 0 0 1-8 0Z', skin, { filter: 'brightness(.93)' }),
        circle(24, 22, 8.5, skin),
        path(
          long
            ? 'M15 22c0-15 18-15 18 0-5 0-8-2-10-5-1 3-4 5-8 5Z'
            : 'M15 21c-1-14 18-15 18 0-1-3-2-4-3-4-4 1-9 0-11-2-2 1-3 3-4 6Z',
          hair,
        ),
        headset
          ? [
              line('M14 23c0-14 20-14 20 0', '#35474D', 2),
              box(12.5, 20, 3.6, 7, 1.8, TEAL),
              box(31.9, 20, 3.6, 7, 1.8, TEAL),
              line('M33 27c0 3-3 4-6 4', '#35474D', 1.4),
            ]
          : '',
      ),
    ),
  );
}
export const boy = chosen => portrait(48, chosen ? BOY : GREYS);
export const girl = chosen => portrait(48, chosen ? GIRL : GREYS, { long: true });
export const consultant = (size, radius = 24) =>
  portrait(size, HELPER, { long: true, headset: true, radius });
export const somebody = (size, radius = 24) => portrait(size, GREYS, { radius });

/** A frame of the animation of a playing voice message. The user's `own` messages, on the right, mirror it. */
export function voice(level, colour, own) {
  const arcs = ['M5.5 6.5a2.2 2.2 0 0 1 0 3', 'M8 4.5a5 5 0 0 1 0 7', 'M10.5 2.5a8 8 0 0 1 0 11'];
  return picture(
    16,
    16,
    group(
      own ? 'translate(15 0) scale(-1 1)' : 'translate(1 0)',
      circle(3, 8, 1.4, colour),
      arcs.slice(0, level).map(arc => line(arc, colour, 1.5)),
    ),
  );
}

/** A microphone with 1 to 7 bars for the voice's volume. */
export const volume = level =>
  picture(
    68,
    68,
    glyph('microphone-fill', 2, 10, 46, WHITE),
    Array.from({ length: 7 }, (_, at) =>
      box(48, 52 - at * 6, 6 + at * 1.6, 3, 1.5, WHITE, { opacity: at < level ? 1 : 0.25 }),
    ),
  );

/** The colours of the selected stars in a rating, from the first to the fifth. */
const WARMTH = ['#FFC93C', '#FFC036', '#FFB730', '#FFAD2B', '#FFA326'];
export const star = (place, size) =>
  picture(size, size, glyph('star-fill', 0, 0, size, place ? WARMTH[place - 1] : '#E1E6E8'));

/** A document icon in the colour of its file type. */
export const fileSheet = (colour, words, size = 11) =>
  picture(
    29,
    36,
    path('M4 0H19L29 10V32a4 4 0 0 1-4 4H4a4 4 0 0 1-4-4V4A4 4 0 0 1 4 0Z', colour),
    path('M19 0L29 10H22a3 3 0 0 1-3-3Z', '#FFFFFF80'),
    words.length > 4
      ? glyph(words, 6, 13, 17, WHITE)
      : text(14.5, 27, size, WHITE, words, { fontWeight: 700 }),
  );

/** The stamp on completed items. */
export const stamp = picture(
  62,
  46,
  group(
    'rotate(-14 31 23)',
    box(5, 10, 52, 26, 5, '#35C4C414', { stroke: TEAL, strokeWidth: 1.6 }),
    box(8, 13, 46, 20, 3, 'none', { stroke: TEAL, strokeWidth: 0.7, opacity: 0.7 }),
    text(31, 28, 13, TEAL, '已完成', { fontWeight: 700, letterSpacing: 0.5 }),
  ),
);

/** A marker on a shared screen, with rings around it. */
export const pulse = colour => ({
  frames: Array.from({ length: 12 }, (_, at) => {
    const ring = (at / 12 + 0.5) % 1;
    return picture(
      24,
      24,
      circle(12, 12, 4 + 7.5 * (at / 12), colour, { opacity: 0.55 * (1 - at / 12) }),
      circle(12, 12, 4 + 7.5 * ring, colour, { opacity: 0.55 * (1 - ring) }),
      circle(12, 12, 5, WHITE),
      circle(12, 12, 3.8, colour),
    );
  }),
  delay: 80,
});

/** A gold frame with a crown, for the avatars of special users. */
export const crownedFrame = picture(
  58,
  58,
  box(1, 8, 49, 49, 7, 'none', { stroke: '#F5B547', strokeWidth: 2 }),
  group('rotate(30 48 9)', glyph('crown-simple-fill', 39, 0, 18, '#F5B547')),
);

/** Crossed-out icons of a microphone and a camera, one above the other. */
export const bothOff = picture(
  15,
  26,
  glyph('microphone-slash', 2.5, 2.5, 10, WHITE),
  glyph('video-camera-slash', 2.5, 13.5, 10, WHITE),
);

/** The Chinese greeting of a fist in the other hand, which the emoji set lacks. */
export const fistInPalm = picture(
  40,
  40,
  group('translate(0 10)', emoji('right-facing-fist', 25).body),
  group('translate(11 4)', emoji('leftwards-pushing-hand', 30).body),
);

/** A word on a small rounded rectangle. */
export const tag = (word, width, height) =>
  picture(
    width,
    height,
    box(0, 0, width, height, 4, BRAND),
    text(width / 2, height * 0.74, height * 0.64, WHITE, word),
  );
