/** Converts a colour to linear light: screens apply a gamma of 2.2. */
const rgb = hex => [1, 3, 5].map(at => (parseInt(hex.slice(at, at + 2), 16) / 255) ** 2.2);

/**
 * Blends each channel: t = 0 gives `a` and t = 1 gives `b`. t is not limited here, so callers keep
 * it in range.
 */
const mix = (a, b, t) => a.map((it, i) => it + (b[i] - it) * t);

/**
 * A repeatable number for a grid point, from 0 up to but not including 1. The same whole numbers
 * always give the same result, so patterns stay put from one point or frame to the next, and an
 * index scaled from it stays below its limit.
 */
function hash(x, y, z) {
  let n = Math.imul(x, 374761393) ^ Math.imul(y, 668265263) ^ Math.imul(z, 2147483647);
  n = Math.imul(n ^ (n >>> 13), 1274126177);
  return ((n ^ (n >>> 16)) >>> 0) / 4294967296;
}

/**
 * Starts and ends with slope 0, so neighbouring noise cells meet without a crease.
 */
const ease = t => t * t * (3 - 2 * t);

/** Smooth noise between 0 and 1. */
function noise(x, y, z) {
  // Rounding down, not towards zero, keeps the remainder between 0 and 1 for negative coordinates
  // too.
  const i = Math.floor(x);
  const j = Math.floor(y);
  const k = Math.floor(z);
  const u = ease(x - i);
  const v = ease(y - j);
  const w = ease(z - k);
  // Blends the eight corners of the cell, first along x, then y, then z. A cell is one unit wide,
  // so callers set the grain by scaling: x * 6 gives patches about a sixth of a unit wide.
  const a = hash(i, j, k) * (1 - u) + hash(i + 1, j, k) * u;
  const b = hash(i, j + 1, k) * (1 - u) + hash(i + 1, j + 1, k) * u;
  const c = hash(i, j, k + 1) * (1 - u) + hash(i + 1, j, k + 1) * u;
  const d = hash(i, j + 1, k + 1) * (1 - u) + hash(i + 1, j + 1, k + 1) * u;
  return (a * (1 - v) + b * v) * (1 - w) + (c * (1 - v) + d * v) * w;
}

/**
 * Three sizes of noise whose weights add up to 1, so the result also stays between 0 and 1.
 */
const clouds = (x, y, z) =>
  noise(x, y, z) * 0.55 + noise(x * 2.1, y * 2.1, z * 2.1) * 0.3 + noise(x * 4.3, y * 4.3, z * 4.3) * 0.15;

/** A material whose colour `pick` returns for each point. */
const made = (pick, more) => ({
  // Writes into the caller's `out` array. Copying the channels matters because `pick` may return
  // one array again and again, as `plain` does.
  paint(x, y, z, out, nx, ny, nz) {
    const colour = pick(x, y, z, nx, ny, nz);
    out[0] = colour[0];
    out[1] = colour[1];
    out[2] = colour[2];
  },
  ...more,
});

export const plain = (hex, more) => {
  const colour = rgb(hex);
  return made(() => colour, more);
};

/** A wall with slight variations in brightness. */
export const plaster = (hex, amount = 0.06) => {
  const colour = rgb(hex);
  return made((x, y, z) => {
    // With the default amount the brightness stays between 0.94 and 1.06.
    const much = 1 + (clouds(x * 1.7, y * 1.7, z * 1.7) - 0.5) * 2 * amount;
    return colour.map(it => it * much);
  });
};

export const fabric = (hex, amount = 0.16, size = 0.008) => {
  const colour = rgb(hex);
  return made((x, y, z) => {
    // One noise cell per thread, so `size` is the thread's width and must not be 0. The default
    // amount changes the brightness by up to 8% either way, and the broader patches add up to 5%.
    const thread = noise(x / size, y / size, z / size) - 0.5;
    const much = 1 + thread * amount + (noise(x * 6, y * 6, z * 6) - 0.5) * 0.1;
    return colour.map(it => it * much);
  });
};

/** Wood for furniture; the grain runs along `axis`. */
export const wood = (hex, axis = 0, more) => {
  const colour = rgb(hex);
  const dark = colour.map(it => it * 0.62);
  return made(
    (x, y, z) => {
      const at = [x * 26, y * 26, z * 26];
      // Stretches the pattern to sixteen times its length along the grain.
      at[axis] /= 16;
      const wave = noise(...at);
      // Stripes run across the next axis, with wrapping: for grain along z (2) that is x (0). The
      // noise bends them.
      const line = 0.5 + 0.5 * Math.sin((wave * 5 + at[(axis + 1) % 3] * 0.5) * 3);
      // At most 0.53 of the way to the dark tone.
      return mix(colour, dark, wave * 0.35 + line * 0.18);
    },
    { polish: 0.5, rough: 0.25, ...more },
  );
};

/** A wooden floor in planks, straight or as herringbone. */
export const planks = (hex, { width = 0.14, length = 1.2, herringbone = false, polish = 0.7 } = {}) => {
  const colour = rgb(hex);
  // Height is ignored, so the pattern suits level surfaces.
  return made(
    (x, _, z) => {
      let [u, v] = [x, z];
      let row;
      let plank;
      if (herringbone) {
        // Herringbone works on a grid of 0.1 turned by 45 degrees; the caller's width and length
        // have no effect on it.
        const size = 0.1;
        const [a, b] = [(x + z) / Math.SQRT2 / size, (x - z) / Math.SQRT2 / size];
        const [i, j] = [Math.floor(a), Math.floor(b)];
        // The second remainder makes negative differences positive: -3 becomes 5.
        const step = (((i - j) % 8) + 8) % 8;
        // Four cells in a line make one plank. For i = 6, j = 1 the step is 5, so it lies across,
        // with row 6 and plank 2; the cell j = 2 has step 4 and gets the same pair.
        const isAcross = step >= 4;
        [u, v] = isAcross ? [b * size, a * size] : [a * size, b * size];
        row = isAcross ? i : j;
        plank = isAcross ? j - ((step - 4) % 4) * -1 : i - step;
        plank = isAcross ? j + (step - 4) : i - step;
        width = size;
      } else {
        row = Math.floor(u / width);
        // Each row is moved by its own part of a length, so the ends of neighbouring planks do not
        // line up.
        const shift = hash(row, 7, 3) * length;
        plank = Math.floor((v + shift) / length);
        [u, v] = [u, v + shift];
      }
      // One tint for the whole plank, between 0.82 and 1.12.
      const tint = 0.82 + hash(row, plank, 11) * 0.3;
      const grain = noise(u * 46 + row * 17, plank * 5, v * 2.4) * 0.24 + noise(u * 150, 3, v * 8) * 0.1;
      const edge = Math.abs(u / width - Math.round(u / width)) * width;
      const seam = edge < 0.0015 ? 0.72 : 1;
      return colour.map(it => it * tint * (1.12 - grain) * seam);
    },
    { polish, rough: 0.14 },
  );
};

/** Stone with veins. */
export const marble = (hex, vein = '#8A8680', { scale = 1.4, polish = 1, rough = 0.03 } = {}) => {
  const [colour, line] = [rgb(hex), rgb(vein)];
  return made(
    (x, y, z) => {
      const bend = clouds(x * scale, y * scale, z * scale) * 5;
      // Zero along the middle of a vein; `bend` distorts what would otherwise be straight parallel
      // lines.
      const wave = Math.abs(Math.sin((x * 0.9 + y * 1.3 + z * 0.7) * scale * 1.6 + bend * 1.5));
      // The sharp core exists only where `wave` is below 1/9, and the noise makes it fade in
      // places. The soft halo below reaches out to 0.5.
      const thin = Math.max(0, 1 - wave * 9) * noise(x * 3, y * 3, z * 3);
      const soft = Math.max(0, 0.5 - wave) * 0.25;
      return mix(colour, line, Math.min(thin * 0.8 + soft, 1));
    },
    { polish, rough },
  );
};

/** Tiles along the two axes of the surface. */
export const tiles = (
  hex,
  [width, height],
  { grout = '#C9C5BE', polish = 0.8, vary = 0.05, shifted = false } = {},
) => {
  const [colour, gap] = [rgb(hex), rgb(grout)];
  return made(
    (x, y, z, nx, ny, nz) => {
      const [ax, ay, az] = [Math.abs(nx), Math.abs(ny), Math.abs(nz)];
      // The largest part of the normal chooses the plane: x and z on floors, z and y on walls
      // facing x, otherwise x and y.
      const [u, v] = ay > ax && ay > az ? [x, z] : ax > az ? [z, y] : [x, y];
      const row = Math.floor(v / height);
      // For negative odd rows the remainder is -1, which also counts as true, so the half-tile
      // shift continues below zero.
      const along = u / width + (shifted && row % 2 ? 0.5 : 0);
      const column = Math.floor(along);
      // Multiplying back by the tile's size measures the joint in scene units, so it is 0.004 wide
      // for any tile.
      const isGap = (along - column) * width < 0.004 || (v / height - row) * height < 0.004;
      if (isGap) return gap;
      const tint = 1 + (hash(row, column, 5) - 0.5) * 2 * vary + (clouds(x * 3, y * 3, z * 3) - 0.5) * 0.06;
      return colour.map(it => it * tint);
    },
    { polish, rough: 0.06 },
  );
};

/** A picture on a flat surface: `draw` gets a position from -1 to 1 on each side and returns a colour. */
export const print = ([cx, cy, cz], u, v, draw, more) => {
  const length = it => it.reduce((sum, a) => sum + a * a, 0);
  // `length` is the squared length, so this projects onto a side given in full: for the side [2,
  // 0, 0], a point 1 from the centre gives 1, the edge. A side of zero length would divide by
  // zero.
  const share = (it, side) => (2 * it.reduce((sum, a, i) => sum + a * side[i], 0)) / length(side);
  return made((x, y, z) => {
    const to = [x - cx, y - cy, z - cz];
    return draw(share(to, u), share(to, v));
  }, more);
};

/** The view from a window: sky over a haze of trees. */
export const outside = (glow, { sky = '#DCEBF5', trees = '#8FAE7C', horizon = 1.1 } = {}) => {
  const [above, green] = [rgb(sky), rgb(trees)];
  const bright = [1, 1, 1];
  return made(
    (x, y, z) => {
      // The treetops wander up to 0.8 above and below `horizon`.
      const edge = horizon + (clouds(x * 0.8 + 3, 1, z * 0.8) - 0.5) * 1.6;
      // Fades in over 0.45 units below the edge instead of starting sharply.
      const leaves = Math.min(Math.max((edge - y) * 2.2, 0), 1);
      const light = mix(bright, above, Math.min(Math.max((y - 0.8) / 2.4, 0), 1));
      const tree = green.map(it => it * (0.7 + clouds(x * 3, y * 3, z * 3) * 0.9));
      // Even full foliage keeps a quarter of the sky's light, which makes the haze.
      return mix(light, tree, leaves * 0.75);
    },
    { glow },
  );
};

/** An abstract painting or rug, different for each seed. */
export function artwork(seed, hexes, kind = 'shapes') {
  const colours = hexes.map(rgb);
  const any = n => hash(seed, n, 77);
  // Skips the first colour, which is the ground, so at least two colours are needed.
  const pick = n => colours[1 + Math.floor(any(n) * (colours.length - 1))];
  const ground = colours[0];
  if (kind === 'lines') {
    return (u, v) => {
      const bend = noise(u * 1.6 + seed, v * 1.6, 2) * 2;
      const wave = Math.abs(Math.sin((v + bend) * 5));
      return wave < 0.16 ? pick(3) : ground;
    };
  }
  if (kind === 'hills') {
    return (u, v) => {
      const rows = colours.length - 1;
      // Goes from the highest hill to the lowest. A point that is also under the next lower hill
      // is left to that one, so lower hills stand in front.
      for (let i = rows; i > 0; i--) {
        const top = -1 + (2 * i) / (rows + 1.6) + (noise(u * 1.3 + i * 9 + seed, i, 1) - 0.5) * 0.7;
        // Tested before the first hill, so this disc of radius about 0.21 covers any hill it
        // meets.
        if (i === rows && (u - 0.35) ** 2 + (v - 0.55) ** 2 < 0.045) return pick(1);
        if (
          v < top &&
          !(
            i > 1 &&
            v <
              -1 + (2 * (i - 1)) / (rows + 1.6) + (noise(u * 1.3 + (i - 1) * 9 + seed, i - 1, 1) - 0.5) * 0.7
          )
        )
          return colours[i];
      }
      return ground;
    };
  }
  if (kind === 'border') {
    return (u, v) => {
      // Distance from the middle measured as a square, so the bands follow the edges with sharp
      // corners.
      const edge = Math.max(Math.abs(u), Math.abs(v));
      return edge > 0.94 ? pick(2) : edge > 0.82 && edge < 0.86 ? pick(2) : ground;
    };
  }
  // Any other kind gets these shapes. They are fixed once per artwork, and the step of 5 gives
  // each its own five numbers.
  const blobs = Array.from({ length: 4 }, (_, i) => ({
    x: any(i * 5) * 1.4 - 0.7,
    y: any(i * 5 + 1) * 1.4 - 0.7,
    size: 0.3 + any(i * 5 + 2) * 0.4,
    flat: 0.6 + any(i * 5 + 3) * 0.8,
    colour: pick(i * 5 + 4),
  }));
  return (u, v) => {
    let colour = ground;
    for (const it of blobs) {
      const wobble = 1 + (noise(u * 2 + it.x * 9, v * 2, seed) - 0.5) * 0.5;
      // There is no early exit, so a later shape covers an earlier one. `flat` above 1 squeezes it
      // along v.
      if (Math.hypot(u - it.x, (v - it.y) * it.flat) < it.size * wobble) ({ colour } = it);
    }
    return colour;
  };
}

/**
 * The ready-made materials from here on are single shared objects.
 */
export const brass = plain('#D9B878', { metal: true, rough: 0.22 });
export const steel = plain('#C9CCCE', { metal: true, rough: 0.18 });
export const black = plain('#2A2A2B', { polish: 0.6, rough: 0.25 });
export const mirror = plain('#EDF2F2', { metal: true, rough: 0.002 });
/**
 * The noise varies the green between 0.6 and 1.5 times its brightness.
 */
export const leaf = made(
  (x, y, z) => rgb('#5F8457').map(it => it * (0.6 + noise(x * 9, y * 9, z * 9) * 0.9)),
  {
    polish: 0.5,
    rough: 0.4,
  },
);
export const soil = plain('#4B3A30');
export const lampLight = plain('#FFE9CC', { glow: 3 });
