import { black, brass, fabric, lampLight, leaf, plain, soil, steel } from './materials.mjs';

// Each piece of furniture is built around (0, 0, 0) with its back towards the wall; `stage.at` puts it in place.

export function sofa(s, { cloth, pillows = [], legs = black, width = 2.2, arms = 'box', seats = 2 }) {
  const depth = 0.92;
  const arm = arms === 'none' ? 0 : 0.2;
  s.box(cloth, [0, 0.1, 0], [width, 0.2, depth], 0.05);
  s.box(cloth, [0, 0.2, -depth / 2 + 0.13], [width, 0.52, 0.24], 0.09, 0.015);
  const seat = (width - arm * 2) / seats;
  for (let i = 0; i < seats; i++) {
    const x = -width / 2 + arm + seat * (i + 0.5);
    s.box(cloth, [x, 0.29, 0.1], [seat - 0.01, 0.17, depth - 0.24], 0.055, 0.022);
    s.at([x, 0.44, -0.2], 0, () => s.box(cloth, [0, 0, 0], [seat - 0.03, 0.36, 0.17], 0.07, 0.035));
  }
  if (arm) {
    for (const side of [-1, 1])
      s.box(
        cloth,
        [side * (width / 2 - arm / 2), 0.12, 0.02],
        [arm, 0.46, depth - 0.02],
        arms === 'round' ? 0.095 : 0.05,
        0.012,
      );
  }
  for (const x of [-1, 1])
    for (const z of [-1, 1]) s.pillar(legs, [x * (width / 2 - 0.12), 0, z * (depth / 2 - 0.1)], 0.018, 0.12);
  pillows.forEach((it, i) => {
    const side = i % 2 ? 1 : -1;
    const x = side * (width / 2 - arm - 0.25 - Math.floor(i / 2) * 0.3);
    s.at([x, 0.48, 0.02 + Math.floor(i / 2) * 0.05], -side * 14, () =>
      cushion(s, it, 0.44 - Math.floor(i / 2) * 0.06),
    );
  });
}

/** A cushion that leans against the object behind it. */
export function cushion(s, cloth, size = 0.45) {
  s.box(cloth, [0, 0, 0], [size, size * 0.94, 0.1], 0.045, 0.05);
}

export function armchair(s, { cloth, legs = black }) {
  // A soft shell around the seat, from one arm over the back to the other.
  s.surface(
    cloth,
    (u, v) => {
      const angle = ((-18 + 216 * u) * Math.PI) / 180;
      const thick = 0.058 * Math.sqrt(Math.max(0, 1 - Math.abs(2 * u - 1) ** 14));
      const top = 0.42 + 0.2 * Math.sin(Math.PI * Math.min(Math.max(u, 0), 1)) ** 0.7;
      // Up the outside, over the edge, and down the inside.
      const over = Math.min(Math.max((v - 0.35) / 0.3, 0), 1) * Math.PI;
      const up = v < 0.35 ? v / 0.35 : v > 0.65 ? (1 - v) / 0.35 : 1;
      const r = 0.35 + Math.cos(over) * thick;
      return [Math.cos(angle) * r, 0.16 + top * up + Math.sin(over) * thick, -Math.sin(angle) * r];
    },
    44,
    20,
  );
  s.lathe(
    cloth,
    [0, 0.2, 0.02],
    [
      [0, 0],
      [0.3, 0],
      [0.35, 0.1],
      [0.33, 0.22],
      [0.2, 0.25],
      [0, 0.255],
    ],
  );
  for (const x of [-1, 1]) for (const z of [-1, 1]) s.pillar(legs, [x * 0.24, 0, z * 0.2], 0.014, 0.22);
}

export function chair(s, { frame, cloth }) {
  s.box(cloth, [0, 0.42, 0], [0.46, 0.06, 0.44], 0.028, 0.01);
  for (const x of [-1, 1]) {
    s.tube(
      frame,
      [
        [x * 0.2, 0, 0.19],
        [x * 0.2, 0.42, 0.18],
      ],
      0.014,
    );
    s.tube(
      frame,
      [
        [x * 0.2, 0, -0.23],
        [x * 0.2, 0.42, -0.19],
        [x * 0.21, 0.8, -0.25],
      ],
      0.014,
    );
  }
  s.surface(
    cloth,
    (u, v) => [(u - 0.5) * 0.46, 0.58 + v * 0.24, -0.2 - 0.06 * Math.sin(Math.PI * u) - v * 0.03],
    10,
    4,
  );
  s.tube(
    frame,
    [
      [-0.23, 0.82, -0.22],
      [0, 0.83, -0.29],
      [0.23, 0.82, -0.22],
    ],
    0.016,
  );
  s.tube(
    frame,
    [
      [-0.23, 0.58, -0.19],
      [0, 0.58, -0.26],
      [0.23, 0.58, -0.19],
    ],
    0.012,
  );
}

export function stool(s, { frame, cloth }) {
  s.pillar(cloth, [0, 0.6, 0], 0.19, 0.07, { round: 0.03 });
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      s.tube(
        frame,
        [
          [x * 0.19, 0, z * 0.19],
          [x * 0.12, 0.61, z * 0.12],
        ],
        0.012,
      );
  s.tube(
    frame,
    [
      [-0.17, 0.22, 0.17],
      [0.17, 0.22, 0.17],
    ],
    0.009,
  );
}

export function roundTable(s, { top, leg = top, radius = 0.42, height = 0.36, base = 'drum' }) {
  s.pillar(top, [0, height - 0.035, 0], radius, 0.035, { sides: 48, round: 0.012 });
  if (base === 'drum') s.pillar(leg, [0, 0, 0], radius * 0.55, height - 0.03, { sides: 36 });
  else if (base === 'stem') {
    s.lathe(
      leg,
      [0, 0, 0],
      [
        [radius * 0.5, 0],
        [radius * 0.45, 0.02],
        [0.04, 0.08],
        [0.03, height * 0.5],
        [0.05, height - 0.04],
        [radius * 0.3, height - 0.03],
      ],
    );
  } else
    for (let i = 0; i < 3; i++) {
      const a = (i * 2 * Math.PI) / 3 + 0.5;
      s.tube(
        leg,
        [
          [Math.cos(a) * radius * 0.8, 0, Math.sin(a) * radius * 0.8],
          [Math.cos(a) * radius * 0.6, height - 0.03, Math.sin(a) * radius * 0.6],
        ],
        0.016,
      );
    }
}

export function table(s, { top, legs = top, width = 1.6, depth = 0.85, height = 0.74, slab = 0.035 }) {
  s.box(top, [0, height - slab, 0], [width, slab, depth], 0.01);
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      s.tube(
        legs,
        [
          [x * (width / 2 - 0.1), 0, z * (depth / 2 - 0.08)],
          [x * (width / 2 - 0.14), height - slab, z * (depth / 2 - 0.12)],
        ],
        v => 0.016 + v * 0.012,
      );
}

export function bed(s, { frame, head, sheet, blanket, throwCloth, pillows, width = 1.8 }) {
  const length = 2.1;
  s.box(frame, [0, 0.1, length / 2], [width + 0.08, 0.22, length], 0.03);
  s.box(sheet, [0, 0.3, length / 2], [width, 0.22, length - 0.04], 0.07, 0.015);
  s.box(head, [0, 0.1, -0.02], [width + 0.3, 0.98, 0.1], 0.04);
  for (let i = 0; i < 4; i++)
    s.box(
      head,
      [((i - 1.5) * (width + 0.28)) / 4, 0.5, 0.045],
      [(width + 0.24) / 4 - 0.012, 0.56, 0.07],
      0.03,
      0.014,
    );
  // The blanket hangs down on both sides in soft folds.
  s.surface(
    blanket,
    (u, v) => {
      const across = (u - 0.5) * (width + 0.66);
      const over = Math.max(0, Math.abs(across) - width / 2 - 0.015);
      const z = 0.62 + v * (length - 0.6);
      const fold = Math.sin(v * 19) * 0.022 * Math.min(1, over * 8) + Math.sin(u * 9 + v * 6) * 0.008;
      const bulge = 0.045 * Math.sin(Math.PI * Math.min(1, v * 3));
      return [
        Math.sign(across) * (Math.min(Math.abs(across), width / 2 + 0.03) + fold),
        0.55 + bulge * 0.6 - over * 0.95 + fold * 0.3,
        z,
      ];
    },
    56,
    40,
  );
  s.box(blanket, [0, 0.54, 0.66], [width + 0.02, 0.07, 0.3], 0.034, 0.01);
  s.surface(
    throwCloth,
    (u, v) => {
      const across = (u - 0.5) * (width + 0.5);
      const over = Math.max(0, Math.abs(across) - width / 2 - 0.05);
      const fold = Math.sin(v * 16 + u * 3) * 0.012;
      return [
        Math.sign(across) * Math.min(Math.abs(across), width / 2 + 0.075),
        0.6 + fold - over * 0.95,
        1.5 + v * 0.5 + Math.sin(u * 5) * 0.03,
      ];
    },
    50,
    16,
  );
  const [large, small] = pillows;
  for (const x of [-1, 1]) {
    s.at([x * width * 0.24, 0.5, 0.19], 0, () =>
      s.box(large, [0, 0, 0], [width * 0.44, 0.42, 0.13], 0.06, 0.05),
    );
    s.at([x * width * 0.21, 0.5, 0.36], x * -4, () =>
      s.box(small, [0, 0, 0], [width * 0.32, 0.32, 0.1], 0.045, 0.045),
    );
  }
}

export function nightstand(s, { body, handle = brass }) {
  s.box(body, [0, 0.08, 0], [0.46, 0.42, 0.38], 0.012);
  for (const y of [0.13, 0.31]) {
    s.box(body, [0, y, 0.19], [0.42, 0.16, 0.018], 0.006);
    s.box(handle, [0, y + 0.075, 0.205], [0.1, 0.012, 0.018], 0.005);
  }
}

/** A long low cabinet with doors. */
export function sideboard(
  s,
  { body, front = body, width = 1.8, height = 0.5, depth = 0.4, doors = 4, handle = brass, floating = false },
) {
  const y = floating ? 0.25 : 0.12;
  s.box(body, [0, y, 0], [width, height, depth], 0.008);
  for (let i = 0; i < doors; i++) {
    const x = (i - (doors - 1) / 2) * (width / doors);
    s.box(front, [x, y + 0.015, depth / 2 + 0.004], [width / doors - 0.01, height - 0.03, 0.02], 0.005);
    s.box(
      handle,
      [x + (i % 2 ? -1 : 1) * (width / doors / 2 - 0.04), y + height / 2 - 0.06, depth / 2 + 0.02],
      [0.012, 0.12, 0.016],
      0.005,
    );
  }
  if (!floating)
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        s.pillar(handle, [x * (width / 2 - 0.08), 0, z * (depth / 2 - 0.06)], 0.012, 0.13);
}

export function shelf(s, { body, width = 1, height = 2.1, depth = 0.3, rows = 5, seed = 1, colours }) {
  const edge = 0.024;
  for (const x of [-1, 1]) s.box(body, [x * (width / 2 - edge / 2), 0, 0], [edge, height, depth], 0.004);
  s.box(body, [0, 0, -depth / 2 + 0.008], [width, height, 0.012], 0.002);
  const gap = (height - edge) / rows;
  for (let i = 0; i <= rows; i++) s.box(body, [0, i * gap, 0], [width - edge, edge, depth], 0.004);
  for (let i = 0; i < rows; i++) {
    const y = i * gap + edge;
    const kind = (i * 7 + seed) % 4;
    if (kind === 0) {
      books(s, colours, [-width * 0.18, y, 0], width * 0.46, gap * 0.7);
      s.at([width * 0.27, y, 0], 0, () => vase(s, { body: plain('#E9E2D6'), height: gap * 0.55 }));
    } else if (kind === 1) {
      books(s, colours, [width * 0.16, y, 0], width * 0.5, gap * 0.62);
      s.pillar(plain('#B98C6A'), [-width * 0.27, y, 0], 0.06, gap * 0.3);
    } else if (kind === 2) {
      s.box(plain('#D8CDBB'), [-width * 0.2, y, 0], [width * 0.38, gap * 0.55, depth * 0.8], 0.02);
      s.at([width * 0.2, y, 0], 0, () => bowl(s, plain('#7E8F88')));
    } else {
      books(s, colours, [0, y, 0], width * 0.78, gap * 0.72);
    }
  }
}

export function books(s, colours, [x, y, z], width, height) {
  let left = x - width / 2;
  let i = 0;
  while (left < x + width / 2 - 0.02) {
    const thick = 0.018 + ((i * 37 + Math.round(x * 91)) % 7) * 0.004;
    const tall = height * (0.78 + ((i * 53) % 9) * 0.025);
    s.box(
      colours[(i * 5 + Math.round(y * 13)) % colours.length],
      [left + thick / 2, y, z],
      [thick - 0.001, tall, 0.17],
      0.003,
    );
    left += thick;
    i++;
  }
}

export function stackOfBooks(s, colours) {
  [0.26, 0.23, 0.2].forEach((size, i) =>
    s.at([0, i * 0.026, 0], i * 7 - 5, () =>
      s.box(colours[i % colours.length], [0, 0, 0], [size, 0.025, size * 0.72], 0.003),
    ),
  );
}

export const bowl = (s, body) =>
  s.lathe(
    body,
    [0, 0, 0],
    [
      [0, 0],
      [0.05, 0],
      [0.1, 0.03],
      [0.14, 0.08],
      [0.135, 0.08],
      [0.09, 0.035],
      [0, 0.02],
    ],
  );

export function vase(s, { body, height = 0.3, shape = 'bottle' }) {
  const r = height * 0.32;
  const outlines = {
    bottle: [
      [0, 0],
      [r * 0.7, 0],
      [r, height * 0.3],
      [r * 0.8, height * 0.6],
      [r * 0.3, height * 0.82],
      [r * 0.38, height],
      [r * 0.3, height],
    ],
    round: [
      [0, 0],
      [r * 0.6, 0],
      [r * 1.3, height * 0.4],
      [r * 1.1, height * 0.8],
      [r * 0.6, height],
      [r * 0.5, height],
    ],
    tall: [
      [0, 0],
      [r * 0.5, 0],
      [r * 0.62, height * 0.5],
      [r * 0.5, height * 0.9],
      [r * 0.6, height],
      [r * 0.5, height],
    ],
  };
  s.lathe(body, [0, 0, 0], outlines[shape]);
}

const chance = seed => {
  let state = seed * 9301 + 49297;
  return () => (state = (state * 9301 + 49297) % 233280) / 233280;
};

/** Bare or leafy branches that stand in a vase. */
export function branches(s, { height = 0.9, seed = 1, bloom = leaf, count = 5, size = 0.035 }) {
  const any = chance(seed);
  const twig = plain('#6B5546');
  for (let i = 0; i < count; i++) {
    const angle = any() * 2 * Math.PI;
    const lean = 0.12 + any() * 0.3;
    const tall = height * (0.7 + any() * 0.35);
    const point = t => [
      Math.cos(angle) * lean * t ** 1.6 * tall,
      t * tall,
      Math.sin(angle) * lean * t ** 1.6 * tall,
    ];
    s.tube(twig, [0, 0.33, 0.66, 1].map(point), 0.004, { sides: 4, fine: 2 });
    for (let t = 0.35; t <= 1; t += 0.06) {
      const [x, y, z] = point(t);
      const a = any() * 2 * Math.PI;
      blade(s, bloom, [x, y, z], a, size * (1.6 + any()), size, 0.4 + any());
    }
  }
}

/** A leaf, from its stem outwards. */
function blade(s, material, [x, y, z], angle, length, width, lift) {
  const [c, n] = [Math.cos(angle), Math.sin(angle)];
  s.surface(
    material,
    (u, v) => {
      const out = u * length;
      const half = (v - 0.5) * 2 * width * Math.sin(Math.PI * Math.min(Math.max(u, 0.02), 0.99)) ** 0.8;
      const up = out * lift - (out * out * 0.9 * lift) / length + Math.abs(v - 0.5) * width * 0.5;
      return [x + c * out - n * half, y + up, z + n * out + c * half];
    },
    4,
    2,
  );
}

/** A plant in a pot: "fig" has large leaves on a stem, "palm" long ones, "olive" many small ones. */
export function plant(s, { kind = 'fig', height = 1.5, pot = plain('#E6DFD4'), seed = 3 }) {
  const any = chance(seed);
  const r = 0.16 + height * 0.03;
  s.lathe(
    pot,
    [0, 0, 0],
    [
      [0, 0],
      [r * 0.72, 0],
      [r, r * 1.1],
      [r * 1.02, r * 1.9],
      [r * 0.92, r * 1.9],
      [r * 0.9, r * 1.6],
    ],
  );
  s.pillar(soil, [0, r * 1.5, 0], r * 0.92, 0.03);
  const from = r * 1.6;
  if (kind === 'palm') {
    for (let i = 0; i < 15; i++) {
      const a = i * 2.4 + any() * 0.4;
      blade(s, leaf, [0, from, 0], a, height * (0.5 + any() * 0.35), 0.05 + any() * 0.03, 1.5 + any() * 2.2);
    }
    return;
  }
  const bark = plain('#7A6250');
  const stems = kind === 'olive' ? 9 : 3;
  for (let i = 0; i < stems; i++) {
    const a = i * 2.4 + any();
    const lean = (kind === 'olive' ? 0.34 : 0.12) * (0.4 + any());
    const trunk = kind === 'olive' ? 0.42 : 0;
    const tall = height * (0.75 + any() * 0.25) - from;
    const point = t => {
      const out = Math.max(0, t - trunk) / (1 - trunk);
      return [Math.cos(a) * lean * out * 1.2, from + t * tall, Math.sin(a) * lean * out * 1.2];
    };
    s.tube(bark, [0, 0.35, 0.7, 1].map(point), v => 0.013 - v * 0.008, { sides: 5, fine: 2 });
    const step = kind === 'olive' ? 0.018 : 0.05;
    for (let t = kind === 'olive' ? 0.5 : 0.2; t <= 1.01; t += step) {
      const size = kind === 'olive' ? 0.05 + any() * 0.035 : 0.17 + any() * 0.09;
      blade(
        s,
        leaf,
        point(t),
        any() * 2 * Math.PI,
        size,
        kind === 'olive' ? 0.014 : size * 0.36,
        0.2 + any() * 1.3,
      );
    }
  }
}

export function floorLamp(s, { metal = brass, shade, kind = 'drum' }) {
  s.pillar(metal, [0, 0, 0], 0.15, 0.02);
  if (kind === 'arc') {
    s.tube(
      metal,
      [
        [0, 0, 0],
        [0, 1.2, 0],
        [0.25, 1.85, 0],
        [0.75, 1.95, 0],
        [1.05, 1.62, 0],
      ],
      0.011,
      { fine: 8 },
    );
    s.lathe(
      shade,
      [1.05, 1.42, 0],
      [
        [0.19, 0],
        [0.17, 0.1],
        [0.09, 0.18],
        [0.02, 0.21],
      ],
    );
    s.pillar(lampLight, [1.05, 1.45, 0], 0.1, 0.01);
    s.light([1.05, 1.4, 0], [0.1, 0, 0], [0, 0, 0.1], null, [1, 0.78, 0.52], 0.6);
    return;
  }
  s.tube(
    metal,
    [
      [0, 0, 0],
      [0, 0.7, 0],
      [0, 1.5, 0],
    ],
    0.01,
  );
  s.lathe(
    glowing,
    [0, 1.36, 0],
    [
      [0.2, 0],
      [0.185, 0.14],
      [0.165, 0.28],
    ],
  );
  s.light([0, 1.5, 0], [0.1, 0, 0], [0, 0.2, 0], null, [1, 0.78, 0.52], 0.7);
}

/** A lampshade that is lit from inside. */
const glowing = plain('#FFE8C4', { glow: 1.3 });

export function tableLamp(s, { body }) {
  s.lathe(
    body,
    [0, 0, 0],
    [
      [0, 0],
      [0.07, 0],
      [0.095, 0.09],
      [0.05, 0.19],
      [0.015, 0.23],
    ],
  );
  s.lathe(
    glowing,
    [0, 0.23, 0],
    [
      [0.135, 0],
      [0.12, 0.09],
      [0.1, 0.18],
    ],
  );
  s.light([0, 0.32, 0], [0.08, 0, 0], [0, 0.1, 0], null, [1, 0.76, 0.48], 0.35);
}

/** A lamp that hangs from its position. */
export function pendant(s, { kind = 'dome', metal = brass, shade = black, drop = 1.1 }) {
  s.tube(
    black,
    [
      [0, 0, 0],
      [0, -drop / 2, 0],
      [0, -drop, 0],
    ],
    0.003,
    { sides: 4, fine: 1 },
  );
  if (kind === 'globe') {
    s.lathe(
      glowing,
      [0, -drop - 0.2, 0],
      [
        [0, 0],
        [0.06, 0.012],
        [0.1, 0.1],
        [0.06, 0.188],
        [0, 0.2],
      ],
      { fine: 5 },
    );
    s.pillar(metal, [0, -drop - 0.01, 0], 0.03, 0.04);
  } else if (kind === 'paper') {
    s.lathe(
      glowing,
      [0, -drop - 0.36, 0],
      [
        [0.08, 0],
        [0.25, 0.08],
        [0.3, 0.18],
        [0.25, 0.28],
        [0.08, 0.36],
      ],
      { fine: 6 },
    );
  } else if (kind === 'ring') {
    s.surface(
      glowing,
      (u, v) => [
        Math.cos(u * 6.2832) * (0.42 + 0.014 * Math.cos(v * 6.2832)),
        -drop + 0.014 * Math.sin(v * 6.2832),
        Math.sin(u * 6.2832) * (0.42 + 0.014 * Math.cos(v * 6.2832)),
      ],
      48,
      8,
    );
    for (const a of [0.5, 2.6, 4.7])
      s.tube(
        metal,
        [
          [0, -0.02, 0],
          [Math.cos(a) * 0.42, -drop, Math.sin(a) * 0.42],
        ],
        0.002,
        { sides: 4, fine: 1 },
      );
  } else {
    s.lathe(
      shade,
      [0, -drop - 0.2, 0],
      [
        [0.21, 0],
        [0.19, 0.1],
        [0.1, 0.18],
        [0.02, 0.21],
      ],
    );
    s.pillar(lampLight, [0, -drop - 0.16, 0], 0.09, 0.01);
  }
  s.light([0, -drop - 0.24, 0], [0.16, 0, 0], [0, 0, 0.16], null, [1, 0.8, 0.55], 0.45);
}

export function curtain(s, cloth, { width = 0.7, height = 2.6, folds = 6, seed = 0 }) {
  s.surface(
    cloth,
    (u, v) => [
      (u - 0.5) * width * (1 + 0.05 * v),
      height * (1 - v),
      Math.sin(u * folds * 2 * Math.PI + seed) * 0.045 * (0.75 + 0.35 * v) + Math.sin(u * 11 + v * 2) * 0.01,
    ],
    folds * 10,
    8,
  );
}

/** Kitchen units with a worktop, sink and hob. */
export function kitchenRow(s, { front, top, width = 3, handle = brass, upper = front, splash }) {
  const count = Math.round(width / 0.6);
  const each = width / count;
  s.box(black, [0, 0, -0.02], [width, 0.1, 0.5], 0.002);
  s.box(top, [0, 0.86, 0.01], [width + 0.02, 0.035, 0.62], 0.006);
  s.sheet(splash, [0, 1.2, -0.297], [width, 0, 0], [0, 0.64, 0]);
  for (let i = 0; i < count; i++) {
    const x = (i - (count - 1) / 2) * each;
    const isDrawers = i % 3 === 1;
    s.box(front, [x, 0.1, 0], [each - 0.004, 0.75, 0.58], 0.004);
    if (isDrawers)
      for (const y of [0.36, 0.6]) s.box(black, [x, y, 0.288], [each - 0.01, 0.006, 0.006], 0.001);
    s.box(handle, [x, 0.79, 0.3], [isDrawers ? 0.2 : 0.14, 0.012, 0.022], 0.005);
    s.box(upper, [x, 1.52, -0.12], [each - 0.004, 0.76, 0.34], 0.004);
  }
  s.box(lampLight, [0, 1.505, -0.1], [width - 0.2, 0.008, 0.02], 0.002);
  s.light([0, 1.5, -0.08], [width - 0.3, 0, 0], [0, 0, 0.04], [0, -1, 0], [1, 0.85, 0.65], 12);
  // Sink, tap, hob.
  s.box(steel, [-width * 0.2, 0.888, 0.02], [0.6, 0.008, 0.4], 0.003);
  s.tube(
    handle,
    [
      [-width * 0.2, 0.89, -0.2],
      [-width * 0.2, 1.18, -0.2],
      [-width * 0.2, 1.24, -0.1],
      [-width * 0.2, 1.14, -0.02],
    ],
    0.011,
    { fine: 8 },
  );
  s.box(black, [width * 0.22, 0.894, 0.02], [0.6, 0.006, 0.42], 0.003);
}

export function bathtub(s, body) {
  const outline = [
    [0, 0],
    [0.6, 0],
    [0.74, 0.12],
    [0.8, 0.4],
    [0.84, 0.58],
    [0.82, 0.6],
    [0.79, 0.58],
    [0.74, 0.4],
    [0.66, 0.2],
    [0, 0.16],
  ];
  const shape = (u, v) => {
    const place = v * (outline.length - 1);
    const i = Math.min(Math.max(Math.floor(place), 0), outline.length - 2);
    const f = place - i;
    const r = outline[i][0] + (outline[i + 1][0] - outline[i][0]) * f;
    const y = outline[i][1] + (outline[i + 1][1] - outline[i][1]) * f;
    const a = u * 2 * Math.PI;
    return [
      Math.cos(a) * r,
      y + 0.05 * Math.abs(Math.cos(a)) ** 3 * Math.min(1, y * 2),
      Math.sin(a) * r * 0.48,
    ];
  };
  s.surface(body, shape, 48, 45);
}

export function basin(s, { body, top, front, handle = brass, width = 1.1 }) {
  s.box(front, [0, 0.42, 0], [width, 0.36, 0.48], 0.008);
  s.box(handle, [0, 0.68, 0.25], [width * 0.5, 0.012, 0.02], 0.004);
  s.box(top, [0, 0.78, 0], [width + 0.02, 0.03, 0.5], 0.006);
  s.lathe(
    body,
    [0, 0.81, 0.02],
    [
      [0, 0],
      [0.14, 0],
      [0.2, 0.06],
      [0.215, 0.12],
      [0.205, 0.12],
      [0.18, 0.06],
      [0, 0.03],
    ],
  );
  s.tube(
    handle,
    [
      [0, 0.81, -0.2],
      [0, 1.08, -0.2],
      [0, 1.12, -0.12],
      [0, 1.04, -0.06],
    ],
    0.011,
    { fine: 8 },
  );
}

export function wardrobe(s, { body, width = 1.2, height = 2.4, clothes, bags }) {
  const depth = 0.55;
  for (const x of [-1, 1]) s.box(body, [x * (width / 2 - 0.012), 0, 0], [0.024, height, depth], 0.003);
  for (const y of [0, 0.45, 1.98, height - 0.024])
    s.box(body, [0, y, 0], [width - 0.03, 0.024, depth], 0.003);
  s.box(body, [0, 0, -depth / 2], [width, height, 0.012], 0.002);
  s.tube(
    brass,
    [
      [-width / 2, 1.88, 0],
      [0, 1.88, 0],
      [width / 2, 1.88, 0],
    ],
    0.01,
  );
  const count = Math.floor((width * 0.84) / 0.062);
  for (let i = 0; i < count; i++) {
    const long = 0.72 + ((i * 5 + (i >> 2)) % 7) * 0.05;
    const x = (i - (count - 1) / 2) * 0.062;
    s.tube(
      brass,
      [
        [x, 1.89, 0],
        [x, 1.85, 0],
        [x, 1.82, 0.02],
      ],
      0.004,
      { sides: 4, fine: 1 },
    );
    s.at([x, 1.82 - long, 0.02], ((i * 13) % 7) - 3, () =>
      s.box(clothes[(i * 3 + (i >> 2)) % clothes.length], [0, 0, 0], [0.05, long, 0.42], 0.024, 0.006),
    );
  }
  s.box(bags, [-width * 0.2, 0.03, 0.05], [width * 0.36, 0.3, 0.34], 0.03, 0.01);
  s.box(bags, [width * 0.22, 0.03, 0.05], [width * 0.3, 0.22, 0.32], 0.03, 0.01);
  s.box(bags, [0, 2.01, 0.05], [width * 0.5, 0.24, 0.34], 0.03);
  s.light([0, 1.95, 0.2], [width * 0.8, 0, 0], [0, 0, 0.03], [0, -1, 0], [1, 0.85, 0.64], 9);
}

export function cup(s, body) {
  s.lathe(
    body,
    [0, 0, 0],
    [
      [0, 0],
      [0.028, 0],
      [0.036, 0.03],
      [0.038, 0.07],
      [0.034, 0.07],
      [0.03, 0.02],
      [0, 0.012],
    ],
    { sides: 16 },
  );
}

export const softCloth = hex => fabric(hex, 0.14, 0.007);
