/*
 * Builds a three-dimensional figure out of rounded surfaces and tubes for one moment of a looping
 * animation. The helpers return nothing; they add their shapes to the stage they are given, in
 * whatever frame is current. The body is placed first, and the arms, the held object and the head
 * are added inside its frame, so they sway with it. Movement comes from sine waves of the loop
 * time, and nothing is remembered between frames, so frames can be made in any order.
 */
import { fabric, plain } from './materials.mjs';
import { Stage } from './stage.mjs';

// A person who talks to the camera, from the hips upwards. The animation loops: `time` runs from 0 to 1.

const SKIN = '#EDBD9C';
/**
 * These materials are made once on loading and shared by every figure, so they must not be changed
 * while a figure is built.
 */
const INK = plain('#2C2320', { polish: 0.8, rough: 0.1 });
const LIPS = { red: plain('#C4665C', { polish: 0.4 }), plain: plain('#B9806A', { polish: 0.2 }) };
const WHITE = plain('#F6F1EA', { polish: 0.3 });

/** The hosts of the live rooms, and the caller in `video_call`. */
export const HOSTS = {
  designer: { hair: '#3A2A24', long: true, top: '#F2EBDF', jacket: '#3E7F80', holds: 'swatches' },
  foreman: { hair: '#25211F', top: '#F4F1EA', jacket: '#E78A3C', helmet: '#F4C534', holds: 'plan' },
  adviser: { hair: '#55382A', bun: true, top: '#D98F78', holds: 'tile' },
  architect: { hair: '#22201F', glasses: true, top: '#39434C', jacket: '#8B9298', holds: 'plan' },
  stylist: { hair: '#6B4630', long: true, glasses: true, top: '#E9B7A5', holds: 'swatches' },
  joiner: { hair: '#2B2422', top: '#F3EFE6', jacket: '#6E7F5E', holds: 'tile' },
  engineer: {
    hair: '#25211F',
    glasses: true,
    top: '#DCE4E8',
    jacket: '#3F6FA3',
    helmet: '#F3F1EC',
    holds: 'plan',
  },
  colourist: { hair: '#2A2120', bun: true, top: '#F3EDE2', jacket: '#8C6FA8', holds: 'swatches' },
  caller: { hair: '#1F1C22', beret: '#3B3757', top: '#CDC3E4', scarf: '#D24150', holds: 'swatches' },
};

/**
 * A sine from -1 to 1. `turns` must be a whole number, or the value at time 1 would differ from
 * time 0 and the loop would jump. `shift` is a part of a turn: 0.25 starts the wave at its peak.
 */
const wave = (time, turns = 1, shift = 0) => Math.sin((time * turns + shift) * 2 * Math.PI);

/**
 * An ellipsoid with centre `x, y, z` and half axes `a, b, c`. `from` and `to` cut it by angle from
 * the top pole: 0 to 1 is the whole body, and `to: 0.5` leaves only the upper half, open below.
 */
function ball(s, material, [x, y, z], [a, b, c], { from = 0, to = 1, fine = 18 } = {}) {
  const shape = (u, v) => {
    const fall = (from + (to - from) * v) * Math.PI;
    const turn = u * 2 * Math.PI;
    return [
      x + a * Math.sin(fall) * Math.cos(turn),
      y + b * Math.cos(fall),
      z + c * Math.sin(fall) * Math.sin(turn),
    ];
  };
  s.surface(material, shape, fine * 2, fine);
}

/** A rounded part of the body, given by horizontal cross-sections of [height, half width, half depth]. */
function rings(s, material, outline, { from = 0, to = 1 } = {}) {
  const at = v => {
    // Maps v to a position among the cross-sections. With seven of them, 0.25 gives place 1.5,
    // halfway between the second and the third. Values outside 0 to 1 stay on the end sections.
    const place = Math.min(Math.max(v, 0), 1) * (outline.length - 1);
    // The limit of length - 2 keeps `i + 1` inside the outline at v = 1, where t becomes 1
    // instead. An outline therefore needs at least two sections.
    const i = Math.min(Math.floor(place), outline.length - 2);
    const t = place - i;
    const soft = t * t * (3 - 2 * t);
    // Heights (k = 0) change evenly, while widths and depths are eased so that the silhouette has
    // no kinks at the sections.
    return outline[i].map((it, k) => it + (outline[i + 1][k] - it) * (k ? soft : t));
  };
  const shape = (u, v) => {
    const [y, width, depth] = at(v);
    const turn = (from + (to - from) * u) * 2 * Math.PI;
    const [c, z] = [Math.cos(turn), Math.sin(turn)];
    // A cross-section between a rectangle and an ellipse.
    const full = (Math.abs(c) ** 2.6 + Math.abs(z) ** 2.6) ** (-1 / 2.6);
    // On the axes `full` is 1, so the given half width and half depth are met exactly. At 45
    // degrees it is about 1.08, which pushes the corners out beyond an ellipse.
    return [c * full * width, y, z * full * depth];
  };
  s.surface(material, shape, 40, outline.length * 5);
}

/**
 * The sleeve runs through shoulder, elbow and wrist; the hand then continues in the direction of
 * the forearm. `side` is -1 or 1 and puts the thumb towards the middle of the body. `open` spreads
 * the fingertips. Elbow and wrist must differ, because their distance is used as a divisor.
 */
function arm(s, cloth, skin, side, shoulder, elbow, wrist, open) {
  ball(s, cloth, shoulder, [0.062, 0.06, 0.06], { fine: 12 });
  ball(s, cloth, elbow, [0.047, 0.047, 0.047], { fine: 10 });
  s.tube(cloth, [shoulder, elbow, wrist], v => 0.056 - v * 0.02, { sides: 18, fine: 12 });
  const way = wrist.map((it, i) => it - elbow[i]);
  const far = Math.hypot(...way);
  const [dx, dy, dz] = way.map(it => it / far);
  // A point `t` beyond the wrist along the forearm; negative values lie inside the sleeve. `a` and
  // `b` move it along x and y of the current frame, not across the hand.
  const on = (t, a = 0, b = 0) => [wrist[0] + dx * t + a, wrist[1] + dy * t + b, wrist[2] + dz * t];
  s.tube(WHITE, [on(-0.03), on(0.004)], 0.034, { sides: 16 });
  ball(s, WHITE, on(0.002), [0.033, 0.012, 0.033], { fine: 8 });
  s.tube(skin, [on(-0.01), on(0.03)], 0.024, { sides: 12 });
  ball(s, skin, on(0.062), [0.036, 0.042, 0.022], { fine: 10 });
  for (let i = 0; i < 4; i++) {
    // The four fingers are centred on the hand, at -0.0255, -0.0085, 0.0085 and 0.0255.
    const a = (i - 1.5) * 0.017;
    // Finger lengths peak near i = 1.4, so the second one is longest at 0.1368 and the last is
    // shortest at 0.1272. With `open` at 0.5 the outer tips lie about 0.043 from the middle, with
    // 0 about 0.031.
    const tip = on(0.14 - Math.abs(i - 1.4) * 0.008, a * (1.2 + open), -0.004);
    s.tube(skin, [on(0.075, a), on(0.105, a * 1.15, 0.004), tip], 0.0095, { sides: 8 });
    ball(s, skin, tip, [0.0095, 0.011, 0.0095], { fine: 6 });
  }
  const thumb = on(0.1, side * -0.052, 0.008);
  s.tube(skin, [on(0.045, side * -0.028), on(0.08, side * -0.05), thumb], 0.0105, { sides: 8 });
  ball(s, skin, thumb, [0.0105, 0.012, 0.0105], { fine: 6 });
}

/**
 * Everything is given relative to the middle of the head, with the face towards positive z. The
 * caller sets the place and the turn.
 */
function head(s, { hair, long, bun, helmet, beret, glasses }, skin, time) {
  const locks = fabric(hair, 0.5, 0.012);
  const shape = (u, v) => {
    const fall = v * Math.PI;
    const turn = u * 2 * Math.PI;
    // The upper half keeps its full width; below it the face narrows, to about 0.915 at v = 0.75.
    // The maximum with 0 also avoids a fractional power of a negative number, which would be NaN.
    const jaw = 1 - 0.24 * Math.max(0, (v - 0.5) * 2) ** 1.5;
    return [
      0.088 * jaw * Math.sin(fall) * Math.cos(turn),
      0.122 * Math.cos(fall),
      0.098 * jaw * Math.sin(fall) * Math.sin(turn),
    ];
  };
  s.surface(skin, shape, 44, 30);
  for (const side of [-1, 1]) {
    ball(s, skin, [side * 0.089, -0.008, -0.005], [0.012, 0.024, 0.016], { fine: 8 });
    // One blink in each loop, lasting 4% of it. The eye flattens to a slit, and the highlight is
    // left out because it would stand clear of the slit.
    const blinks = time > 0.46 && time < 0.5;
    ball(s, INK, [side * 0.034, 0.004, 0.086], [0.0105, blinks ? 0.002 : 0.0135, 0.006], { fine: 9 });
    // The offset of 0.004 is not mirrored, so both highlights sit on the same side, as from a
    // single light.
    if (!blinks) ball(s, WHITE, [side * 0.034 + 0.004, 0.009, 0.0915], [0.0028, 0.0034, 0.002], { fine: 6 });
    s.tube(
      locks,
      [
        [side * 0.018, 0.032, 0.0905],
        [side * 0.035, 0.038, 0.086],
        [side * 0.052, 0.031, 0.076],
      ],
      0.0033,
      { sides: 6 },
    );
    if (glasses) {
      // Points 30 degrees apart; the thirteenth falls on the first and closes the ring.
      const rim = Array.from({ length: 13 }, (_, i) => [
        side * 0.036 + Math.cos((i * Math.PI) / 6) * 0.025,
        0.002 + Math.sin((i * Math.PI) / 6) * 0.022,
        0.099 - Math.abs(Math.cos((i * Math.PI) / 6)) * 0.003,
      ]);
      s.tube(INK, rim, 0.0022, { sides: 6 });
      s.tube(
        INK,
        [
          [side * 0.061, 0.006, 0.094],
          [side * 0.09, 0.006, 0.01],
        ],
        0.0022,
        { sides: 6 },
      );
    }
  }
  // The bridge spans -0.011 to 0.011, exactly the inner edges of the two rims (0.036 - 0.025).
  // Move it along with the rims.
  if (glasses)
    s.tube(
      INK,
      [
        [-0.011, 0.006, 0.101],
        [0.011, 0.006, 0.101],
      ],
      0.0022,
      { sides: 6 },
    );
  ball(s, skin, [0, -0.022, 0.096], [0.0105, 0.014, 0.012], { fine: 9 });
  // Two waves of 7 and 11 turns make an uneven rhythm that still closes at the end of the loop.
  // Negative values count as a closed mouth, and the opening never exceeds 0.011.
  const speaks = Math.max(0, 0.55 * wave(time, 7) + 0.45 * wave(time, 11, 0.2)) * 0.011;
  if (speaks > 0.002)
    ball(s, plain('#7A2F2C'), [0, -0.058, 0.0845], [0.017, 0.004 + speaks, 0.006], { fine: 9 });
  // Only the middle of the lip drops with the opening, by up to 0.0044; the corners stay where
  // they are.
  const lip = -0.054 - speaks * 0.4;
  s.tube(
    long || bun ? LIPS.red : LIPS.plain,
    [
      [-0.025, -0.05, 0.08],
      [-0.012, lip - 0.006, 0.088],
      [0, lip - 0.0085, 0.0895],
      [0.012, lip - 0.006, 0.088],
      [0.025, -0.05, 0.08],
    ],
    0.0034,
    { sides: 6 },
  );

  // Under a hat the hair is a close cap that ends a little below eye level. Both hat branches
  // return early, so a host with a hat gets no parting, bun or long hair. With both hats set, the
  // beret wins.
  if (beret || helmet) ball(s, locks, [0, 0.012, -0.014], [0.094, 0.114, 0.096], { to: 0.62 });
  if (beret) {
    const felt = fabric(beret, 0.2);
    ball(s, felt, [0, 0.066, -0.004], [0.098, 0.028, 0.106]);
    ball(s, felt, [0.014, 0.094, -0.012], [0.126, 0.044, 0.122]);
    return;
  }
  if (helmet) {
    const shell = plain(helmet, { polish: 0.3, rough: 0.35 });
    ball(s, shell, [0, 0.044, -0.006], [0.114, 0.104, 0.124], { to: 0.5 });
    // A flat disc set 0.036 further forward than the shell. It reaches z = 0.162, past the shell's
    // 0.118, and so forms the peak, while at the back it stays inside.
    ball(s, shell, [0, 0.046, 0.03], [0.112, 0.007, 0.132]);
    s.tube(
      shell,
      [
        [0, 0.08, 0.11],
        [0, 0.147, 0.03],
        [0, 0.149, -0.04],
        [0, 0.08, -0.12],
      ],
      0.014,
      { sides: 10 },
    );
    return;
  }
  // Larger than the head but moved back: its front ends at z = 0.078 and the face reaches 0.098,
  // so the face stays free. Moving it forward would cover the eyes.
  ball(s, locks, [0, 0.022, -0.022], [0.1, 0.118, 0.1]);
  // The hair is parted to both sides of the forehead.
  for (const side of [-1, 1]) {
    s.tube(
      locks,
      [
        [side * 0.012, 0.125, 0.052],
        [side * 0.058, 0.092, 0.076],
        [side * 0.092, 0.03, 0.04],
        [side * 0.098, -0.03, 0.012],
      ],
      v => 0.026 - v * 0.011,
      { sides: 12 },
    );
  }
  if (bun) ball(s, locks, [0.01, 0.15, -0.05], [0.048, 0.044, 0.046]);
  if (long) {
    // The back hair ends at y = -0.23, level with the tips of the two side strands, so a change of
    // length concerns both.
    ball(s, locks, [0, -0.07, -0.05], [0.108, 0.16, 0.062]);
    for (const side of [-1, 1])
      s.tube(
        locks,
        [
          [side * 0.092, 0.02, 0.012],
          [side * 0.106, -0.08, 0.014],
          [side * 0.1, -0.17, 0.03],
          [side * 0.088, -0.235, 0.05],
        ],
        v => 0.03 - v * 0.014,
        { sides: 12 },
      );
  }
}

/** The object that a host shows: colour swatches, tiles or a floor plan. */
function thing(s, kind, [x, y, z], tilt) {
  // Coordinates inside the callback are relative to the place of the object, so it moves and tilts
  // as one piece.
  s.at([x, y, z], tilt, () => {
    if (kind === 'swatches') {
      for (const [i, hex] of ['#35A6A6', '#8CC7BE', '#F0E3CF', '#E7B08D', '#C9765A'].entries()) {
        // The strips turn about their common lower end, from -0.6 to 0.6 radians, and open like a
        // fan. Each lies 0.002 in front of the one before, so overlapping strips never share a
        // plane.
        const turn = (i - 2) * 0.3;
        const shape = (u, v) => {
          const [a, b] = [(u - 0.5) * 0.055, v * 0.19];
          return [
            a * Math.cos(turn) + b * Math.sin(turn),
            -a * Math.sin(turn) + b * Math.cos(turn),
            0.02 + i * 0.002,
          ];
        };
        s.surface(plain(hex), shape, 1, 1);
      }
    } else if (kind === 'tile') {
      s.box(plain('#4E8C83', { polish: 0.25, rough: 0.3 }), [0, -0.02, 0.01], [0.19, 0.19, 0.014], 0.004);
      s.box(
        plain('#EFE9DC', { polish: 0.25, rough: 0.3 }),
        [0.055, 0.03, -0.012],
        [0.19, 0.19, 0.014],
        0.004,
      );
    } else {
      // Any kind other than swatches and tile ends up here, including a missing one.
      s.box(plain('#FBFAF6'), [0, -0.03, 0.01], [0.25, 0.19, 0.004], 0.001);
      const ink = plain('#3B7F8C');
      const at = 0.0145;
      const wall = (x1, y1, x2, y2) =>
        s.tube(
          ink,
          [
            [x1, y1, at],
            [x2, y2, at],
          ],
          0.0022,
          { sides: 4, fine: 1 },
        );
      // The first four walls close the outer rectangle, and the other three divide it into rooms.
      for (const it of [
        [-0.1, 0, 0.1, 0],
        [0.1, 0, 0.1, 0.13],
        [0.1, 0.13, -0.1, 0.13],
        [-0.1, 0.13, -0.1, 0],
        [-0.02, 0, -0.02, 0.08],
        [-0.1, 0.08, 0.03, 0.08],
        [0.04, 0.13, 0.04, 0.05],
      ])
        wall(...it);
    }
  });
}

/** The scene with the host alone; the background stays transparent. */
export function pose(name, time) {
  // The name must be a key of `HOSTS`; an unknown one fails as soon as `host.top` is read.
  const host = HOSTS[name];
  const s = new Stage();
  const skin = plain(SKIN, { polish: 0.25, rough: 0.45 });
  const shirt = fabric(host.top, 0.12);
  // Without a jacket the sleeves take the shirt's own material, so `arm` needs no special case.
  const coat = host.jacket ? fabric(host.jacket, 0.14) : shirt;
  // Added only to the two chest sections, so the waist and the neck keep still.
  const breath = wave(time, 1) * 0.003;

  s.at([wave(time, 1, 0.1) * 0.008, 0, 0], wave(time, 1) * 4, () => {
    const body = [
      [0.84, 0.152, 0.1],
      [1.02, 0.132, 0.092],
      [1.2, 0.156 + breath, 0.108],
      [1.33, 0.172 + breath, 0.1],
      [1.405, 0.146, 0.082],
      [1.445, 0.07, 0.058],
      [1.46, 0.05, 0.05],
    ];
    rings(s, shirt, body);
    if (host.jacket) {
      // The jacket copies the body without its neck section and is slightly larger, so that the
      // shirt does not show through. Since it is derived from `body`, it breathes along.
      const wide = body.slice(0, 6).map(([y, a, b]) => [y, a + 0.014, b + 0.013]);
      // The front lies at a quarter turn. Running from 0.295 to 1.205 leaves out 0.09 of a turn
      // centred there, about 32 degrees, through which the shirt is seen.
      rings(s, coat, wide, { from: 0.295, to: 1.205 });
    }
    // The neck reaches 1.52 while the chin is near 1.483, so the overlap hides the joint when the
    // head turns.
    s.tube(
      skin,
      [
        [0, 1.42, 0],
        [0, 1.52, 0.008],
      ],
      0.042,
      { sides: 18 },
    );
    if (host.scarf) {
      const silk = fabric(host.scarf, 0.1);
      ball(s, silk, [0, 1.447, 0.012], [0.076, 0.026, 0.07]);
      for (const side of [-1, 1]) ball(s, silk, [side * 0.03, 1.412, 0.088], [0.034, 0.02, 0.014]);
    }
    // Both run from 0 to 1, the gesture twice in a loop and the showing hand once. Shoulder and
    // elbow stay fixed, so the forearm of the gesturing arm stretches from about 0.17 to 0.216;
    // larger movements would make this visible.
    const lift = 0.5 + 0.5 * wave(time, 2, 0.05);
    const shows = 0.5 + 0.5 * wave(time, 1, 0.3);
    // One hand gestures, the other holds the object.
    arm(
      s,
      coat,
      skin,
      -1,
      [-0.168, 1.352, 0],
      [-0.235, 1.11, 0.03],
      [-0.2 - lift * 0.035, 1.2 + lift * 0.075, 0.17],
      0.5,
    );
    const wrist = [0.175, 1.2 + shows * 0.035, 0.17];
    arm(s, coat, skin, 1, [0.168, 1.352, 0], [0.235, 1.1, 0.03], wrist, 0);
    // Placed from the same wrist as the arm, so the object follows the hand. The tilt swings
    // between -10 and 2.
    thing(s, host.holds, [wrist[0] - 0.02, wrist[1] + 0.07, wrist[2] + 0.055], -10 + shows * 12);
    // The head's own turn of up to 9 adds to the sway of the body. Its shift keeps the two out of
    // step.
    s.at([wave(time, 1, 0.15) * 0.006, 1.605 + wave(time, 2) * 0.003, 0.012], wave(time, 1, 0.2) * 9, () =>
      head(s, host, skin, time),
    );
  });

  // The lights are added outside the body's frame, so they stay still while the host sways. Two
  // stand on the camera's side, warm and cool, and the third is behind the host at z = -1.4.
  s.light([-1.5, 2.3, 1.9], [1.1, 0, 0.9], [0, 1.1, 0], [0.62, -0.34, -0.7], [1, 0.95, 0.88], 5.2);
  s.light([1.7, 1.9, 1.2], [0, 0, 1], [0, 1.2, 0], [-0.8, -0.2, -0.55], [0.86, 0.93, 1], 2.2);
  s.light([0.6, 2.3, -1.4], [1, 0, 0], [0, 0.8, 0], [-0.3, -0.45, 0.84], [1, 0.94, 0.85], 5);
  // At this distance and angle the picture covers about one unit of height around y = 1.32, so
  // taller hair or hats soon reach its edge.
  return s.scene({
    look: { from: [0, 1.42, 2.35], to: [0, 1.32, 0], angle: 24.5 },
    ambient: [0.5, 0.49, 0.47],
    backdrop: [0, 0, 0],
  });
}
