/**
 * A small path tracer: light falls in through the windows and comes from the lamps, and wanders on from wall to wall.
 * Everything is made of triangles; lengths are metres, y is up and the camera looks towards smaller z.
 */

const LEAF = 4;
const FAR = 1e9;
const BOUNCES = 2;
/** Of one sample; more would leave a spot. */
const BRIGHTEST = 5;

/** Sorts the triangles into boxes within boxes, so that a ray meets few of them. */
function buildTree(corners) {
  const count = corners.length / 9;
  const order = Uint32Array.from({ length: count }, (_, i) => i);
  const low = new Float32Array(count * 3);
  const high = new Float32Array(count * 3);
  const middle = new Float32Array(count * 3);
  for (let i = 0; i < count; i++) {
    for (let axis = 0; axis < 3; axis++) {
      const [a, b, c] = [0, 3, 6].map(corner => corners[i * 9 + corner + axis]);
      low[i * 3 + axis] = Math.min(a, b, c);
      high[i * 3 + axis] = Math.max(a, b, c);
      middle[i * 3 + axis] = (low[i * 3 + axis] + high[i * 3 + axis]) / 2;
    }
  }
  const boxes = [];
  const links = [];

  const add = (from, to) => {
    const node = links.length / 2;
    const box = [FAR, FAR, FAR, -FAR, -FAR, -FAR];
    const spread = [FAR, FAR, FAR, -FAR, -FAR, -FAR];
    for (let i = from; i < to; i++) {
      for (let axis = 0; axis < 3; axis++) {
        const at = order[i] * 3 + axis;
        box[axis] = Math.min(box[axis], low[at]);
        box[axis + 3] = Math.max(box[axis + 3], high[at]);
        spread[axis] = Math.min(spread[axis], middle[at]);
        spread[axis + 3] = Math.max(spread[axis + 3], middle[at]);
      }
    }
    boxes.push(...box);
    links.push(from, to - from);
    const cut = to - from > LEAF && bestCut(from, to, spread);
    if (!cut) return node;
    const part = order.slice(from, to);
    const isLeft = it => middle[it * 3 + cut.axis] < cut.at;
    order.set([...part.filter(isLeft), ...part.filter(it => !isLeft(it))], from);
    const border = from + part.filter(isLeft).length;
    if (border === from || border === to) return node;
    add(from, border);
    links[node * 2] = add(border, to); // the left one follows at once
    links[node * 2 + 1] = 0;
    return node;
  };

  /** Where the two halves are smallest for what they hold. */
  const bestCut = (from, to, spread) => {
    let best = null;
    for (let axis = 0; axis < 3; axis++) {
      const size = spread[axis + 3] - spread[axis];
      if (size < 1e-6) continue;
      const bins = Array.from({ length: 12 }, () => ({ n: 0, box: [FAR, FAR, FAR, -FAR, -FAR, -FAR] }));
      for (let i = from; i < to; i++) {
        const it = order[i] * 3;
        const bin = bins[Math.min(11, Math.floor(((middle[it + axis] - spread[axis]) / size) * 12))];
        bin.n++;
        grow(bin.box, low, high, it);
      }
      for (let cut = 1; cut < 12; cut++) {
        const cost = sideCost(bins.slice(0, cut)) + sideCost(bins.slice(cut));
        if (cost < (best?.cost ?? FAR)) best = { cost, axis, at: spread[axis] + (size * cut) / 12 };
      }
    }
    return best;
  };

  add(0, count);
  return { order, boxes: new Float32Array(boxes), links: new Int32Array(links) };
}

function grow(box, low, high, at) {
  for (let axis = 0; axis < 3; axis++) {
    box[axis] = Math.min(box[axis], low[at + axis]);
    box[axis + 3] = Math.max(box[axis + 3], high[at + axis]);
  }
}

function sideCost(bins) {
  const box = [FAR, FAR, FAR, -FAR, -FAR, -FAR];
  let n = 0;
  for (const bin of bins) {
    if (bin.n) grow(box, bin.box, bin.box.slice(3), 0);
    n += bin.n;
  }
  if (!n) return FAR;
  const [x, y, z] = [0, 1, 2].map(axis => box[axis + 3] - box[axis]);
  return n * (x * y + y * z + z * x);
}

/**
 * @param scene `corners` and `normals` with 9 numbers a triangle, its material in `kinds`, and `materials`,
 *   `lights`, `sun`, `ambient`, `camera`
 * @returns the light and what is needed to smooth it, a number for each channel of each pixel
 */
export function render(scene, width, height, samples, seed = 1) {
  const { materials, lights, sun, ambient, camera } = scene;
  const tree = buildTree(scene.corners);
  const count = scene.kinds.length;
  // A corner and two edges each, in the order of the tree.
  const shape = new Float32Array(count * 9);
  const bends = new Float32Array(count * 9);
  const kinds = new Uint16Array(count);
  tree.order.forEach((from, to) => {
    const c = scene.corners.subarray(from * 9, from * 9 + 9);
    shape.set(
      [c[0], c[1], c[2], c[3] - c[0], c[4] - c[1], c[5] - c[2], c[6] - c[0], c[7] - c[1], c[8] - c[2]],
      to * 9,
    );
    bends.set(scene.normals.subarray(from * 9, from * 9 + 9), to * 9);
    kinds[to] = scene.kinds[from];
  });
  const { boxes, links } = tree;
  const letsLightThrough = Uint8Array.from(materials, it => (it.glow || it.sheer ? 1 : 0));

  // Arrays, since the engine would make an object of each number that a closure keeps.
  const state = Int32Array.of(seed * 7477967);
  const random = () => {
    const now = (state[0] += 0x6d2b79f5);
    let t = Math.imul(now ^ (now >>> 15), 1 | now);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };

  const stack = new Int32Array(64);
  const entries = new Float64Array(64);
  /** How far away the last hit was, and where in its triangle. */
  const hit = new Float64Array(3);

  /** The nearest triangle; with `isShadow` any that keeps light away. */
  const cast = (ox, oy, oz, dx, dy, dz, reach, isShadow) => {
    const ix = 1 / dx;
    const iy = 1 / dy;
    const iz = 1 / dz;
    const lowX = dx < 0 ? 3 : 0;
    const lowY = dy < 0 ? 4 : 1;
    const lowZ = dz < 0 ? 5 : 2;
    const highX = 3 - lowX;
    const highY = 5 - lowY;
    const highZ = 7 - lowZ;
    let found = -1;
    let nearest = reach;
    let top = 1;
    stack[0] = 0;
    entries[0] = 0;
    while (top > 0) {
      top--;
      if (entries[top] > nearest) continue;
      const node = stack[top];
      const n = links[node * 2 + 1];
      if (n === 0) {
        // The nearer half comes first; often the other one need not be looked at then.
        let near = node + 1;
        let far = links[node * 2];
        let a = near * 6;
        let x = (boxes[a + lowX] - ox) * ix;
        let y = (boxes[a + lowY] - oy) * iy;
        let z = (boxes[a + lowZ] - oz) * iz;
        let nearEntry = x > y ? x : y;
        if (z > nearEntry) nearEntry = z;
        x = (boxes[a + highX] - ox) * ix;
        y = (boxes[a + highY] - oy) * iy;
        z = (boxes[a + highZ] - oz) * iz;
        let exit = x < y ? x : y;
        if (z < exit) exit = z;
        if (!(nearEntry <= exit && exit >= 0)) nearEntry = Infinity;
        a = far * 6;
        x = (boxes[a + lowX] - ox) * ix;
        y = (boxes[a + lowY] - oy) * iy;
        z = (boxes[a + lowZ] - oz) * iz;
        let farEntry = x > y ? x : y;
        if (z > farEntry) farEntry = z;
        x = (boxes[a + highX] - ox) * ix;
        y = (boxes[a + highY] - oy) * iy;
        z = (boxes[a + highZ] - oz) * iz;
        exit = x < y ? x : y;
        if (z < exit) exit = z;
        if (!(farEntry <= exit && exit >= 0)) farEntry = Infinity;
        if (farEntry < nearEntry) {
          const entry = nearEntry;
          nearEntry = farEntry;
          farEntry = entry;
          near = far;
          far = node + 1;
        }
        if (farEntry < nearest) {
          entries[top] = farEntry;
          stack[top++] = far;
        }
        if (nearEntry < nearest) {
          entries[top] = nearEntry;
          stack[top++] = near;
        }
        continue;
      }
      const first = links[node * 2];
      for (let i = first; i < first + n; i++) {
        const s = i * 9;
        const ax = shape[s + 3];
        const ay = shape[s + 4];
        const az = shape[s + 5];
        const bx = shape[s + 6];
        const by = shape[s + 7];
        const bz = shape[s + 8];
        const px = dy * bz - dz * by;
        const py = dz * bx - dx * bz;
        const pz = dx * by - dy * bx;
        const det = ax * px + ay * py + az * pz;
        if (det > -1e-12 && det < 1e-12) continue;
        const inverse = 1 / det;
        const tx = ox - shape[s];
        const ty = oy - shape[s + 1];
        const tz = oz - shape[s + 2];
        const u = (tx * px + ty * py + tz * pz) * inverse;
        if (u < 0 || u > 1) continue;
        const qx = ty * az - tz * ay;
        const qy = tz * ax - tx * az;
        const qz = tx * ay - ty * ax;
        const v = (dx * qx + dy * qy + dz * qz) * inverse;
        if (v < 0 || u + v > 1) continue;
        const time = (bx * qx + by * qy + bz * qz) * inverse;
        if (time < 1e-4 || time >= nearest) continue;
        if (isShadow) {
          if (letsLightThrough[kinds[i]]) continue;
          return i;
        }
        nearest = time;
        found = i;
        hit[1] = u;
        hit[2] = v;
      }
    }
    hit[0] = nearest;
    return found;
  };

  const light = new Float32Array(width * height * 3);
  const colour = new Float32Array(width * height * 3);
  const facing = new Float32Array(width * height * 3);
  const depth = new Float32Array(width * height);
  const cover = new Float32Array(width * height);
  const paint = new Float64Array(3);
  const way = new Float64Array(3);

  /** A direction around (nx, ny, nz), more often near to it. */
  const scatter = (nx, ny, nz) => {
    const a = random() * 2 * Math.PI;
    const z = random() * 2 - 1;
    const r = Math.sqrt(1 - z * z);
    const x = nx + r * Math.cos(a);
    const y = ny + r * Math.sin(a);
    const w = nz + z;
    const size = Math.hypot(x, y, w) || 1;
    way[0] = x / size;
    way[1] = y / size;
    way[2] = w / size;
  };

  const total = lights.reduce((sum, it) => sum + it.share, 0);

  for (let py = 0; py < height; py++) {
    for (let px = 0; px < width; px++) {
      const at = py * width + px;
      for (let sample = 0; sample < samples; sample++) {
        const sx = ((px + random()) / width) * 2 - 1 + (camera.shiftX ?? 0);
        const sy = 1 - ((py + random()) / height) * 2 + (camera.shiftY ?? 0);
        const { right, up, ahead, from, zoom } = camera;
        const wide = (sx * width) / height / zoom;
        const tall = sy / zoom;
        let dx = ahead[0] + right[0] * wide + up[0] * tall;
        let dy = ahead[1] + right[1] * wide + up[1] * tall;
        let dz = ahead[2] + right[2] * wide + up[2] * tall;
        let size = Math.hypot(dx, dy, dz);
        dx /= size;
        dy /= size;
        dz /= size;
        let [ox, oy, oz] = from;
        let r = 1;
        let g = 1;
        let b = 1;
        let sumR = 0;
        let sumG = 0;
        let sumB = 0;
        let isFirst = true;
        let seesGlow = true;
        let baseR = 1;
        let baseG = 1;
        let baseB = 1;

        for (let bounce = 0; bounce <= BOUNCES;) {
          const it = cast(ox, oy, oz, dx, dy, dz, FAR, false);
          if (it < 0) {
            const glow = isFirst ? scene.backdrop : ambient;
            sumR += r * glow[0];
            sumG += g * glow[1];
            sumB += b * glow[2];
            break;
          }
          const [hitTime, hitU, hitV] = hit;
          const material = materials[kinds[it]];
          const x = ox + dx * hitTime;
          const y = oy + dy * hitTime;
          const z = oz + dz * hitTime;
          const n = it * 9;
          const w = 1 - hitU - hitV;
          let nx = bends[n] * w + bends[n + 3] * hitU + bends[n + 6] * hitV;
          let ny = bends[n + 1] * w + bends[n + 4] * hitU + bends[n + 7] * hitV;
          let nz = bends[n + 2] * w + bends[n + 5] * hitU + bends[n + 8] * hitV;
          // The flat triangle knows which side is seen; the bent normal must not look away from there.
          let gx = shape[n + 4] * shape[n + 8] - shape[n + 5] * shape[n + 7];
          let gy = shape[n + 5] * shape[n + 6] - shape[n + 3] * shape[n + 8];
          let gz = shape[n + 3] * shape[n + 7] - shape[n + 4] * shape[n + 6];
          size = Math.hypot(gx, gy, gz) || 1;
          if (gx * dx + gy * dy + gz * dz > 0) size = -size;
          gx /= size;
          gy /= size;
          gz /= size;
          size = Math.hypot(nx, ny, nz) || 1;
          if (nx * gx + ny * gy + nz * gz < 0) size = -size;
          nx /= size;
          ny /= size;
          nz /= size;
          if (!(nx * dx + ny * dy + nz * dz < 0)) {
            nx = gx;
            ny = gy;
            nz = gz;
          }

          material.paint(x, y, z, paint, nx, ny, nz);
          if (isFirst) {
            cover[at] += 1;
            depth[at] += hitTime;
            facing[at * 3] += nx;
            facing[at * 3 + 1] += ny;
            facing[at * 3 + 2] += nz;
          }
          if (material.glow) {
            if (isFirst) {
              for (let c = 0; c < 3; c++) colour[at * 3 + c] += 1;
              isFirst = false;
            }
            if (seesGlow) {
              sumR += r * paint[0] * material.glow;
              sumG += g * paint[1] * material.glow;
              sumB += b * paint[2] * material.glow;
            }
            break;
          }
          ox = x + gx * 1e-3;
          oy = y + gy * 1e-3;
          oz = z + gz * 1e-3;
          const cosine = -(nx * dx + ny * dy + nz * dz);
          const polish = material.polish ?? 0;
          const fresnel = polish * (0.04 + 0.96 * (1 - cosine) ** 5);
          // A faint shine would need many samples to be more than specks.
          const shine = material.metal ? 1 : fresnel < 0.035 ? 0 : fresnel;
          if (isFirst) {
            // Its own colour is kept apart: smoothing is for the light alone.
            baseR = Math.max(paint[0], 0.04);
            baseG = Math.max(paint[1], 0.04);
            baseB = Math.max(paint[2], 0.04);
            colour[at * 3] += baseR;
            colour[at * 3 + 1] += baseG;
            colour[at * 3 + 2] += baseB;
            isFirst = false;
          }
          if (shine > 0 && random() < shine) {
            if (material.metal) {
              r *= paint[0];
              g *= paint[1];
              b *= paint[2];
            }
            scatter(nx, ny, nz);
            const rough = material.rough ?? 0.1;
            const mx = dx + 2 * cosine * nx;
            const my = dy + 2 * cosine * ny;
            const mz = dz + 2 * cosine * nz;
            dx = mx + way[0] * rough;
            dy = my + way[1] * rough;
            dz = mz + way[2] * rough;
            size = Math.hypot(dx, dy, dz);
            dx /= size;
            dy /= size;
            dz /= size;
            seesGlow = true;
            bounce++;
            continue;
          }
          r *= paint[0];
          g *= paint[1];
          b *= paint[2];

          if (sun) {
            const sunX = sun.to[0] + (random() - 0.5) * sun.size;
            const sunY = sun.to[1] + (random() - 0.5) * sun.size;
            const sunZ = sun.to[2] + (random() - 0.5) * sun.size;
            const lit = sunX * nx + sunY * ny + sunZ * nz;
            if (lit > 0 && cast(ox, oy, oz, sunX, sunY, sunZ, FAR, true) < 0) {
              sumR += r * lit * sun.colour[0];
              sumG += g * lit * sun.colour[1];
              sumB += b * lit * sun.colour[2];
            }
          }
          if (total > 0) {
            let pick = random() * total;
            let lamp = lights[0];
            for (lamp of lights) if ((pick -= lamp.share) <= 0) break;
            const u = random() - 0.5;
            const v = random() - 0.5;
            const lx = lamp.at[0] + lamp.u[0] * u + lamp.v[0] * v - ox;
            const ly = lamp.at[1] + lamp.u[1] * u + lamp.v[1] * v - oy;
            const lz = lamp.at[2] + lamp.u[2] * u + lamp.v[2] * v - oz;
            const away = lx * lx + ly * ly + lz * lz;
            const far = Math.sqrt(away);
            const lit = (lx * nx + ly * ny + lz * nz) / far;
            const out = lamp.facing
              ? -(lx * lamp.facing[0] + ly * lamp.facing[1] + lz * lamp.facing[2]) / far
              : 0.5;
            if (lit > 0 && out > 0 && cast(ox, oy, oz, lx / far, ly / far, lz / far, far * 0.999, true) < 0) {
              const much = (((lit * out) / Math.max(away, 0.1)) * total) / lamp.share / Math.PI;
              sumR += r * lamp.colour[0] * much;
              sumG += g * lamp.colour[1] * much;
              sumB += b * lamp.colour[2] * much;
            }
          }
          scatter(nx, ny, nz);
          [dx, dy, dz] = way;
          seesGlow = false;
          bounce++;
          if (bounce > BOUNCES) {
            sumR += r * ambient[0] * 0.6;
            sumG += g * ambient[1] * 0.6;
            sumB += b * ambient[2] * 0.6;
          }
        }
        light[at * 3] += Math.min(sumR, BRIGHTEST) / baseR;
        light[at * 3 + 1] += Math.min(sumG, BRIGHTEST) / baseG;
        light[at * 3 + 2] += Math.min(sumB, BRIGHTEST) / baseB;
      }
      const long = Math.hypot(facing[at * 3], facing[at * 3 + 1], facing[at * 3 + 2]) || 1;
      for (let c = 0; c < 3; c++) {
        light[at * 3 + c] /= samples;
        colour[at * 3 + c] = cover[at] > 0 ? colour[at * 3 + c] / cover[at] : 1;
        facing[at * 3 + c] /= long;
      }
      depth[at] = cover[at] > 0 ? depth[at] / cover[at] : 50;
      cover[at] /= samples;
    }
  }
  return { width, height, light, colour, facing, depth, cover };
}

const KERNEL = [1 / 16, 1 / 4, 3 / 8, 1 / 4, 1 / 16];

/** Brings single pixels that are far brighter or darker than all around them back into line. */
function withoutSpecks({ width, height, light }) {
  const to = light.slice();
  for (let y = 1; y < height - 1; y++) {
    for (let x = 1; x < width - 1; x++) {
      const at = y * width + x;
      const near = [-width - 1, -width, 1 - width, -1, 1, width - 1, width, width + 1].map(it => at + it);
      near.sort((a, b) => brightness(light, a) - brightness(light, b));
      const own = brightness(light, at);
      const stand =
        own > brightness(light, near[6]) ? near[6] : own < brightness(light, near[1]) ? near[1] : at;
      for (let c = 0; c < 3; c++) to[at * 3 + c] = light[stand * 3 + c];
    }
  }
  return to;
}

/** Takes the grain out of the light, but not across edges. */
function smooth(film, strength = 1) {
  const { width, height, facing, depth } = film;
  let from = withoutSpecks(film);
  for (let round = 0; round < 4; round++) {
    const step = 1 << round;
    const to = new Float32Array(from.length);
    const tolerance = (0.5 * strength) / (1 + round);
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) {
        const at = y * width + x;
        const own = brightness(from, at);
        let weight = 0;
        let r = 0;
        let g = 0;
        let b = 0;
        for (let j = -2; j <= 2; j++) {
          const ny = y + j * step;
          if (ny < 0 || ny >= height) continue;
          for (let i = -2; i <= 2; i++) {
            const nx = x + i * step;
            if (nx < 0 || nx >= width) continue;
            const it = ny * width + nx;
            const turn =
              facing[at * 3] * facing[it * 3] +
              facing[at * 3 + 1] * facing[it * 3 + 1] +
              facing[at * 3 + 2] * facing[it * 3 + 2];
            if (turn < 0.5) continue;
            const gap = Math.abs(depth[at] - depth[it]) / (0.03 * depth[at] * step);
            const change = Math.abs(own - brightness(from, it)) / (tolerance * (own + 0.15));
            const w = KERNEL[i + 2] * KERNEL[j + 2] * turn ** 24 * Math.exp(-gap - change);
            weight += w;
            r += from[it * 3] * w;
            g += from[it * 3 + 1] * w;
            b += from[it * 3 + 2] * w;
          }
        }
        const share = weight > 1e-6 ? 1 / weight : 0;
        to[at * 3] = share ? r * share : from[at * 3];
        to[at * 3 + 1] = share ? g * share : from[at * 3 + 1];
        to[at * 3 + 2] = share ? b * share : from[at * 3 + 2];
      }
    }
    from = to;
  }
  return from;
}

const brightness = (light, at) => light[at * 3] * 0.3 + light[at * 3 + 1] * 0.6 + light[at * 3 + 2] * 0.1;

/** Exposes the picture like a photographer would; answers bytes, with an alpha where nothing was hit. */
export function develop(film, { target = 0.38, white = 0.95, contrast = 1.06 } = {}) {
  const light = smooth(film);
  const { colour, cover, width, height } = film;
  const levels = [];
  for (let at = 0; at < cover.length; at += 7) {
    if (cover[at] > 0.5) levels.push(1e-3 + brightness(light, at) * brightness(colour, at));
  }
  levels.sort((a, b) => a - b);
  const middle = Math.exp(levels.reduce((sum, it) => sum + Math.log(it), 0) / levels.length);
  const exposure = Math.min(target / middle, white / levels[Math.floor(levels.length * 0.9)]);
  const bytes = new Uint8Array(width * height * 4);
  for (let at = 0; at < cover.length; at++) {
    for (let c = 0; c < 3; c++) {
      const value = light[at * 3 + c] * colour[at * 3 + c] * exposure;
      bytes[at * 4 + c] = 255 * curve(value, contrast);
    }
    bytes[at * 4 + 3] = 255 * cover[at];
  }
  return bytes;
}

/** Light to a screen's value: highlights roll off softly, as on film. */
function curve(value, contrast) {
  const x = value ** contrast;
  const film = (x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14);
  return Math.min(Math.max(film, 0), 1) ** (1 / 2.2);
}
