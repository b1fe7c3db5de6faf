import { NOTHING, SHINING, trace } from './tracer.mjs';

/** Sample positions within a pixel, the middle first. No two share a row or column, which makes edges smooth. */
const LOOKS = [
  [0.5, 0.5],
  [0.3, 0.1],
  [0.9, 0.3],
  [0.7, 0.9],
  [0.1, 0.7],
];
/** A pixel with fewer neighbours of the same surface than `FEW` gets more samples, up to `MOST` times as many. */
const FEW = 12;
const MOST = 4;
/** The number of light paths for a pixel whose neighbours have no light to interpolate. */
const OWN_PATHS = 30;

/**
 * Renders a scene. Light changes slowly while edges and patterns do not, so the expensive light is traced at a lower
 * resolution, and everything else at full size.
 * @param samples light paths for each pixel of the lower resolution
 * @param share the lower resolution as a share of the full one
 * @param light the exposure
 * @returns RGBA bytes; where nothing was hit, alpha is 0
 */
export function photograph(scene, width, height, { samples = 12, share = 1, light = {}, seed } = {}) {
  const tracer = trace(scene, seed);
  const film = expose(tracer, Math.round(width * share), Math.round(height * share), samples);
  film.light = smooth(film);
  return enlarge(tracer, film, width, height, exposure(film, light), light.contrast);
}

/** The light at each pixel, with the geometry that is needed to smooth and to interpolate it. */
function expose(tracer, width, height, samples) {
  const { gather, seen } = tracer;
  const look = (x, y) => tracer.look((x / width) * 2 - 1, 1 - (y / height) * 2, width / height);
  const light = new Float32Array(width * height * 3).fill(1);
  const colour = new Float32Array(width * height * 3);
  const place = new Float32Array(width * height * 3);
  const facing = new Float32Array(width * height * 3);
  const distance = new Float32Array(width * height);
  const thing = new Int32Array(width * height);
  const film = { width, height, light, colour, place, facing, distance, thing };
  for (let at = 0; at < thing.length; at++) {
    thing[at] = look((at % width) + 0.5, Math.floor(at / width) + 0.5);
    colour.set(tracer.colour, at * 3);
    distance[at] = tracer.distance[0];
    place.set(seen.subarray(0, 3), at * 3);
    facing.set(seen.subarray(3, 6), at * 3);
  }
  for (let at = 0; at < thing.length; at++) {
    if (thing[at] < 0) continue;
    // Takes more samples where few pixels show the same surface, because smoothing cannot remove the noise there.
    const more = Math.min(Math.max(FEW / kin(film, at), 1), MOST);
    const paths = Math.ceil((samples * more) / LOOKS.length);
    let looks = 0;
    const sum = [0, 0, 0];
    for (const [i, j] of LOOKS) {
      const isSame = look((at % width) + i, Math.floor(at / width) + j) === thing[at];
      if (!isSame || likeness(film, at, seen, 3) < 0.8) continue;
      gather(thing[at], paths);
      looks++;
      for (let c = 0; c < 3; c++) sum[c] += tracer.light[c];
    }
    for (let c = 0; c < 3; c++) light[at * 3 + c] = sum[c] / looks;
  }
  return film;
}

/** The cosine of the angle between a pixel's normal and the normal that begins at the index `from` of `other`. */
const likeness = ({ facing }, at, other, from) =>
  facing[at * 3] * other[from] + facing[at * 3 + 1] * other[from + 1] + facing[at * 3 + 2] * other[from + 2];

/** How many of the 5 × 5 pixels around show the same surface. */
function kin(film, at) {
  const { width, height, facing, thing } = film;
  const [x, y] = [at % width, Math.floor(at / width)];
  let count = 0;
  for (let j = Math.max(y - 2, 0); j <= y + 2 && j < height; j++) {
    for (let i = Math.max(x - 2, 0); i <= x + 2 && i < width; i++) {
      const it = j * width + i;
      if (thing[it] === thing[at] && likeness(film, at, facing, it * 3) > 0.8) count++;
    }
  }
  return count;
}

const brightness = (light, at) => light[at * 3] * 0.3 + light[at * 3 + 1] * 0.6 + light[at * 3 + 2] * 0.1;

/** Clamps single pixels that are far brighter or darker than their neighbours on the same object. */
function withoutSpecks({ width, height, light, thing }) {
  const to = light.slice();
  const around = [-width - 1, -width, 1 - width, -1, 1, width - 1, width, width + 1];
  for (let y = 1; y < height - 1; y++) {
    for (let x = 1; x < width - 1; x++) {
      const at = y * width + x;
      const near = around.filter(it => thing[at + it] === thing[at]).map(it => brightness(light, at + it));
      if (near.length < 4) continue;
      near.sort((a, b) => a - b);
      const own = brightness(light, at);
      const fitting = Math.min(Math.max(own, near[1]), near.at(-2));
      for (let c = 0; c < 3; c++) to[at * 3 + c] *= own > 0 ? fitting / own : 1;
    }
  }
  return to;
}

const KERNEL = [1 / 16, 1 / 4, 3 / 8, 1 / 4, 1 / 16];

/** Removes noise from the light without blurring edges. */
function smooth(film) {
  const { width, height, place, facing, distance, thing } = film;
  let from = withoutSpecks(film);
  for (let round = 0; round < 4; round++) {
    const step = 1 << round;
    const to = from.slice();
    const tolerance = 0.5 / (1 + round);
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) {
        const at = y * width + x;
        if (thing[at] < 0) continue;
        const own = brightness(from, at);
        const [nx, ny, nz] = [facing[at * 3], facing[at * 3 + 1], facing[at * 3 + 2]];
        const [px, py, pz] = [place[at * 3], place[at * 3 + 1], place[at * 3 + 2]];
        let weight = 0;
        let r = 0;
        let g = 0;
        let b = 0;
        for (let j = -2; j <= 2; j++) {
          const ty = y + j * step;
          if (ty < 0 || ty >= height) continue;
          for (let i = -2; i <= 2; i++) {
            const tx = x + i * step;
            if (tx < 0 || tx >= width) continue;
            const it = ty * width + tx;
            if (thing[it] !== thing[at]) continue;
            const like = likeness(film, it, facing, at * 3);
            if (like < 0.5) continue;
            const rise =
              nx * (place[it * 3] - px) + ny * (place[it * 3 + 1] - py) + nz * (place[it * 3 + 2] - pz);
            const gap = Math.abs(rise) / (0.002 * distance[at]);
            const change = Math.abs(own - brightness(from, it)) / (tolerance * (own + 0.15));
            const w = KERNEL[i + 2] * KERNEL[j + 2] * like ** 24 * Math.exp(-gap - change);
            weight += w;
            r += from[it * 3] * w;
            g += from[it * 3 + 1] * w;
            b += from[it * 3 + 2] * w;
          }
        }
        to[at * 3] = r / weight;
        to[at * 3 + 1] = g / weight;
        to[at * 3 + 2] = b / weight;
      }
    }
    from = to;
  }
  return from;
}

/** Computes the exposure from the average brightness, like a camera. */
function exposure({ light, colour, thing }, { target = 0.38, white = 0.95 }) {
  const levels = [];
  for (let at = 0; at < thing.length; at += 7) {
    if (thing[at] !== NOTHING) levels.push(1e-3 + brightness(light, at) * brightness(colour, at));
  }
  levels.sort((a, b) => a - b);
  const middle = Math.exp(levels.reduce((sum, it) => sum + Math.log(it), 0) / levels.length);
  return Math.min(target / middle, white / levels[Math.floor(levels.length * 0.9)]);
}

/** Renders everything at full size, with the light interpolated from pixels that show the same surface. */
function enlarge(tracer, film, width, height, strength, contrast = 1.06) {
  const { look, gather, seen, colour, distance, light } = tracer;
  const bytes = new Uint8Array(width * height * 4);
  const sum = new Float64Array(3);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      let hits = 0;
      sum.fill(0);
      for (const [i, j] of LOOKS) {
        const across = (x + i) / width;
        const down = (y + j) / height;
        const thing = look(across * 2 - 1, 1 - down * 2, width / height);
        if (thing === NOTHING) continue;
        hits++;
        if (thing === SHINING) light.fill(1);
        else if (!borrow(film, across, down, thing, seen, distance[0], light)) gather(thing, OWN_PATHS);
        for (let c = 0; c < 3; c++) sum[c] += screen(light[c] * colour[c] * strength, contrast);
      }
      const at = (y * width + x) * 4;
      for (let c = 0; c < 3; c++) bytes[at + c] = 255 * (sum[c] / (hits || 1)) ** (1 / 2.2);
      bytes[at + 3] = (255 * hits) / LOOKS.length;
    }
  }
  return bytes;
}

const square = it => it * it;

/** Interpolates the light at a position and writes it to `light`. Returns false if no pixel shows the same surface. */
function borrow(film, across, down, thing, seen, distance, light) {
  const { width, height } = film;
  const u = across * width - 0.5;
  const v = down * height - 0.5;
  const left = Math.floor(u) - 1;
  const top = Math.floor(v) - 1;
  const reach = 0.002 * distance;
  let weight = 0;
  let r = 0;
  let g = 0;
  let b = 0;
  for (let y = Math.max(top, 0); y < top + 4 && y < height; y++) {
    for (let x = Math.max(left, 0); x < left + 4 && x < width; x++) {
      const at = y * width + x;
      if (film.thing[at] !== thing) continue;
      const n = at * 3;
      const like = likeness(film, at, seen, 3);
      if (like < 0.3) continue;
      const rise =
        seen[3] * (film.place[n] - seen[0]) +
        seen[4] * (film.place[n + 1] - seen[1]) +
        seen[5] * (film.place[n + 2] - seen[2]);
      const near = (1 - Math.abs(x - u) / 2) * (1 - Math.abs(y - v) / 2);
      const gap = rise / reach;
      // The added 0.003 is for edges too narrow for a pixel of their own: they take the light of the next pixels.
      const w =
        square(square(near)) * (square(square(square(square(like)))) / (1 + square(square(gap))) + 0.003);
      weight += w;
      r += film.light[n] * w;
      g += film.light[n + 1] * w;
      b += film.light[n + 2] * w;
    }
  }
  if (weight === 0) return false;
  light[0] = r / weight;
  light[1] = g / weight;
  light[2] = b / weight;
  return true;
}

/** Maps light to a screen's range, with soft highlights. */
function screen(value, contrast) {
  const x = value ** contrast;
  return Math.min((x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14), 1);
}
