import { buildTree } from './tree.mjs';

const FAR = 1e9;
const BOUNCES = 2;
/** Limits the light of a single path, which would otherwise leave a bright dot. */
const BRIGHTEST = 5;
/** The minimum share of paths that sample the reflection of a polished surface. */
const SHINE_ASKED = 0.2;
/** Fractional parts of multiples of these numbers fill the unit cube evenly (a quasi-random sequence). */
const EVEN = [0.8191725134, 0.6710436067, 0.5497004779];
/** Metal with a lower roughness is a mirror. */
const MIRROR = 0.01;
/** The minimum reflectance, since the light is divided by the surface's colour. */
const DARKEST = 0.04;

/** Return values of `look` for the background and for luminous surfaces. */
export const NOTHING = -1;
export const SHINING = -2;

/** Offsets in the numbers of a surface: position, smooth normal, flat normal, direction of the ray, colour. */
const PLACE = 0;
const NORMAL = 3;
const FLAT = 6;
const WAY = 9;
const PAINT = 12;

/**
 * A small path tracer: light comes from the windows and lamps and is reflected from surface to surface.
 * Everything consists of triangles. Lengths are in metres, y points up, and the camera looks towards smaller z.
 * @param scene `corners` and `normals` with 9 numbers a triangle, its material in `kinds`, and `materials`,
 *   `lights`, `sun`, `ambient`, `camera`
 */
export function trace(scene, seed = 1) {
  const { materials, lights, sun, ambient, camera } = scene;
  const tree = buildTree(scene.corners);
  const count = scene.kinds.length;
  // A corner and two edges for each triangle, in the order of the tree.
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

  // Typed arrays, since V8 would allocate an object for each number that a closure changes.
  const state = Int32Array.of(seed * 7477967);
  const random = () => {
    const now = (state[0] += 0x6d2b79f5);
    let t = Math.imul(now ^ (now >>> 15), 1 | now);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };

  const stack = new Int32Array(64);
  const entries = new Float64Array(64);
  const blockers = new Int32Array(2);
  /** The distance of the last hit, and its barycentric coordinates in the triangle. */
  const hit = new Float64Array(3);

  /** Returns the nearest triangle; with `isShadow` the first one found that blocks the light. */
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
    const source = reach === FAR ? 0 : 1;
    if (isShadow) {
      // First tests the triangle that blocked the sun or a lamp last time. On the stack, `~` marks a triangle;
      // all other entries are nodes of the tree.
      entries[top] = 0;
      stack[top++] = ~blockers[source];
    }
    while (top > 0) {
      top--;
      if (entries[top] > nearest) continue;
      const node = stack[top];
      const n = node < 0 ? 1 : links[node * 2 + 1];
      if (n === 0) {
        // Visits the nearer child first; often the other one can then be skipped.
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
      const first = node < 0 ? ~node : links[node * 2];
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
          blockers[source] = i;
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

  /** Writes the next surface on a ray to `to`. Returns its material, or -1 if there is none. */
  const meet = (ox, oy, oz, dx, dy, dz, to) => {
    const it = cast(ox, oy, oz, dx, dy, dz, FAR, false);
    if (it < 0) return -1;
    const time = hit[0];
    const u = hit[1];
    const v = hit[2];
    const x = ox + dx * time;
    const y = oy + dy * time;
    const z = oz + dz * time;
    const n = it * 9;
    const w = 1 - u - v;
    let nx = bends[n] * w + bends[n + 3] * u + bends[n + 6] * v;
    let ny = bends[n + 1] * w + bends[n + 4] * u + bends[n + 7] * v;
    let nz = bends[n + 2] * w + bends[n + 5] * u + bends[n + 8] * v;
    // The flat normal tells which side is visible; the smooth normal must not point away from the viewer.
    let gx = shape[n + 4] * shape[n + 8] - shape[n + 5] * shape[n + 7];
    let gy = shape[n + 5] * shape[n + 6] - shape[n + 3] * shape[n + 8];
    let gz = shape[n + 3] * shape[n + 7] - shape[n + 4] * shape[n + 6];
    let size = Math.hypot(gx, gy, gz) || 1;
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
    const kind = kinds[it];
    materials[kind].paint(x, y, z, paint, nx, ny, nz);
    to[PLACE] = x;
    to[PLACE + 1] = y;
    to[PLACE + 2] = z;
    to[NORMAL] = nx;
    to[NORMAL + 1] = ny;
    to[NORMAL + 2] = nz;
    to[FLAT] = gx;
    to[FLAT + 1] = gy;
    to[FLAT + 2] = gz;
    to[WAY] = dx;
    to[WAY + 1] = dy;
    to[WAY + 2] = dz;
    to[PAINT] = paint[0];
    to[PAINT + 1] = paint[1];
    to[PAINT + 2] = paint[2];
    return kind;
  };

  const paint = new Float64Array(3);
  const way = new Float64Array(3);

  /** A random direction around (nx, ny, nz), cosine-weighted; `u` and `v` are numbers from 0 to 1. */
  const scatter = (nx, ny, nz, u, v) => {
    const a = u * 2 * Math.PI;
    const z = v * 2 - 1;
    const r = Math.sqrt(1 - z * z);
    const x = nx + r * Math.cos(a);
    const y = ny + r * Math.sin(a);
    const w = nz + z;
    const size = Math.hypot(x, y, w) || 1;
    way[0] = x / size;
    way[1] = y / size;
    way[2] = w / size;
  };

  /** The result of `look`: the surface, its colour without light, and its distance. */
  const seen = new Float64Array(15);
  const colour = new Float64Array(3);
  const distance = new Float64Array(1);

  /**
   * Finds the surface at a position of the picture, from -1 to 1, and follows mirrors. Returns an id of the object,
   * which differs in each mirror, or `NOTHING` or `SHINING`.
   */
  const look = (sx, sy, aspect) => {
    const { right, up, ahead, from, zoom } = camera;
    const wide = ((sx + (camera.shiftX ?? 0)) * aspect) / zoom;
    const tall = (sy + (camera.shiftY ?? 0)) / zoom;
    let dx = ahead[0] + right[0] * wide + up[0] * tall;
    let dy = ahead[1] + right[1] * wide + up[1] * tall;
    let dz = ahead[2] + right[2] * wide + up[2] * tall;
    const size = Math.hypot(dx, dy, dz);
    dx /= size;
    dy /= size;
    dz /= size;
    let [ox, oy, oz] = from;
    colour.fill(1);
    distance[0] = 0;
    for (let mirrors = 0; ; mirrors++) {
      const kind = meet(ox, oy, oz, dx, dy, dz, seen);
      if (kind < 0) {
        const beyond = mirrors ? ambient : scene.backdrop;
        for (let c = 0; c < 3; c++) colour[c] *= beyond[c];
        return mirrors ? SHINING : NOTHING;
      }
      distance[0] += hit[0];
      const { glow, metal, rough = 0.1 } = materials[kind];
      const isMirror = metal && rough < MIRROR && mirrors < 3;
      for (let c = 0; c < 3; c++) {
        const own = seen[PAINT + c];
        colour[c] *= glow ? own * glow : isMirror ? own : Math.max(own, DARKEST);
      }
      if (glow) return SHINING;
      if (!isMirror) return kind + mirrors * materials.length;
      const turn = -2 * (seen[NORMAL] * dx + seen[NORMAL + 1] * dy + seen[NORMAL + 2] * dz);
      dx += turn * seen[NORMAL];
      dy += turn * seen[NORMAL + 1];
      dz += turn * seen[NORMAL + 2];
      ox = seen[PLACE] + seen[FLAT] * 1e-3;
      oy = seen[PLACE + 1] + seen[FLAT + 1] * 1e-3;
      oz = seen[PLACE + 2] + seen[FLAT + 2] * 1e-3;
    }
  };

  const total = lights.reduce((sum, it) => sum + it.share, 0);
  const surface = new Float64Array(15);
  const light = new Float64Array(3);
  const followed = new Float64Array(1);

  /** Traces light paths from the surface that `look` has found last. Their mean is in `light`. */
  const gather = (thing, paths) => {
    light.fill(0);
    for (let path = 0; path < paths; path++) follow(thing % materials.length);
    for (let c = 0; c < 3; c++) light[c] /= paths;
  };

  const follow = first => {
    surface.set(seen);
    const nth = followed[0]++;
    let material = materials[first];
    let r = 1;
    let g = 1;
    let b = 1;
    let sumR = 0;
    let sumG = 0;
    let sumB = 0;
    for (let bounce = 0; bounce <= BOUNCES; bounce++) {
      const nx = surface[NORMAL];
      const ny = surface[NORMAL + 1];
      const nz = surface[NORMAL + 2];
      const ox = surface[PLACE] + surface[FLAT] * 1e-3;
      const oy = surface[PLACE + 1] + surface[FLAT + 1] * 1e-3;
      const oz = surface[PLACE + 2] + surface[FLAT + 2] * 1e-3;
      let dx = surface[WAY];
      let dy = surface[WAY + 1];
      let dz = surface[WAY + 2];
      const cosine = -(nx * dx + ny * dy + nz * dz);
      const polish = material.polish ?? 0;
      const fresnel = polish * (0.04 + 0.96 * (1 - cosine) ** 5);
      // Ignores faint reflections, which would need many samples to be more than noise.
      const shine = material.metal ? 1 : fresnel < 0.035 ? 0 : fresnel;
      // Samples the first surface's reflection more often than its share, and weights each sample less.
      const asked = shine > 0 && bounce === 0 ? Math.max(shine, SHINE_ASKED) : shine;
      const isReflected = asked > 0 && random() < asked;
      if (asked !== shine) {
        const worth = isReflected ? shine / asked : (1 - shine) / (1 - asked);
        r *= worth;
        g *= worth;
        b *= worth;
      }
      if (!isReflected || material.metal) {
        r *= surface[PAINT];
        g *= surface[PAINT + 1];
        b *= surface[PAINT + 2];
      }
      // At the first surface a quasi-random sequence leaves less noise than random numbers.
      const s = bounce ? random() : (nth * EVEN[0]) % 1;
      const u = bounce ? random() : (nth * EVEN[1]) % 1;
      const v = bounce ? random() : (nth * EVEN[2]) % 1;
      scatter(nx, ny, nz, u, v);
      if (isReflected) {
        const rough = material.rough ?? 0.1;
        dx += 2 * cosine * nx + way[0] * rough;
        dy += 2 * cosine * ny + way[1] * rough;
        dz += 2 * cosine * nz + way[2] * rough;
        const size = Math.hypot(dx, dy, dz);
        dx /= size;
        dy /= size;
        dz /= size;
      } else {
        dx = way[0];
        dy = way[1];
        dz = way[2];
        // The first surface samples both the sun and a lamp. Later ones sample one of them, which then counts twice.
        const asksOne = bounce > 0 && sun && total > 0;
        const worth = asksOne ? 2 : 1;
        const asksSun = sun && (!asksOne || random() < 0.5);
        if (asksSun) {
          const sunX = sun.to[0] + (s - 0.5) * sun.size;
          const sunY = sun.to[1] + (u - 0.5) * sun.size;
          const sunZ = sun.to[2] + (v - 0.5) * sun.size;
          const lit = sunX * nx + sunY * ny + sunZ * nz;
          if (lit > 0 && cast(ox, oy, oz, sunX, sunY, sunZ, FAR, true) < 0) {
            sumR += r * lit * sun.colour[0] * worth;
            sumG += g * lit * sun.colour[1] * worth;
            sumB += b * lit * sun.colour[2] * worth;
          }
        }
        if (total > 0 && !(asksOne && asksSun)) {
          let pick = s * total;
          let lamp = lights[0];
          for (lamp of lights) if ((pick -= lamp.share) <= 0) break;
          const i = u - 0.5;
          const j = v - 0.5;
          const lx = lamp.at[0] + lamp.u[0] * i + lamp.v[0] * j - ox;
          const ly = lamp.at[1] + lamp.u[1] * i + lamp.v[1] * j - oy;
          const lz = lamp.at[2] + lamp.u[2] * i + lamp.v[2] * j - oz;
          const away = lx * lx + ly * ly + lz * lz;
          const far = Math.sqrt(away);
          const lit = (lx * nx + ly * ny + lz * nz) / far;
          const out = lamp.facing
            ? -(lx * lamp.facing[0] + ly * lamp.facing[1] + lz * lamp.facing[2]) / far
            : 0.5;
          if (lit > 0 && out > 0 && cast(ox, oy, oz, lx / far, ly / far, lz / far, far * 0.999, true) < 0) {
            const much = ((((lit * out) / Math.max(away, 0.1)) * total) / lamp.share / Math.PI) * worth;
            sumR += r * lamp.colour[0] * much;
            sumG += g * lamp.colour[1] * much;
            sumB += b * lamp.colour[2] * much;
          }
        }
        if (bounce === BOUNCES) {
          sumR += r * ambient[0] * 0.6;
          sumG += g * ambient[1] * 0.6;
          sumB += b * ambient[2] * 0.6;
        }
      }
      if (bounce === BOUNCES) break;
      const next = meet(ox, oy, oz, dx, dy, dz, surface);
      if (next < 0) {
        sumR += r * ambient[0];
        sumG += g * ambient[1];
        sumB += b * ambient[2];
        break;
      }
      material = materials[next];
      if (material.glow) {
        // Only for reflections: all other paths have already sampled the lamp directly.
        if (isReflected) {
          sumR += r * surface[PAINT] * material.glow;
          sumG += g * surface[PAINT + 1] * material.glow;
          sumB += b * surface[PAINT + 2] * material.glow;
        }
        break;
      }
    }
    light[0] += Math.min(sumR, BRIGHTEST) / Math.max(seen[PAINT], DARKEST);
    light[1] += Math.min(sumG, BRIGHTEST) / Math.max(seen[PAINT + 1], DARKEST);
    light[2] += Math.min(sumB, BRIGHTEST) / Math.max(seen[PAINT + 2], DARKEST);
  };

  return { look, gather, seen, colour, distance, light };
}
