const SIDES = 24;

/** Collects the shapes of a scene. The position of a shape is the middle of its bottom. */
export class Stage {
  materials = [];
  corners = [];
  normals = [];
  kinds = [];
  lights = [];
  #place = { x: 0, y: 0, z: 0, cos: 1, sin: 0 };

  /** Builds an object around (0, 0, 0), rotates it by `turn` degrees and moves it to a position. */
  at([x, y, z], turn, build) {
    const outer = this.#place;
    const angle = (turn * Math.PI) / 180;
    const [px, py, pz] = this.#move([x, y, z]);
    const cos = outer.cos * Math.cos(angle) - outer.sin * Math.sin(angle);
    const sin = outer.sin * Math.cos(angle) + outer.cos * Math.sin(angle);
    this.#place = { x: px, y: py, z: pz, cos, sin };
    build();
    this.#place = outer;
  }

  #move([x, y, z]) {
    const it = this.#place;
    return [it.x + x * it.cos + z * it.sin, it.y + y, it.z - x * it.sin + z * it.cos];
  }

  #turn([x, y, z]) {
    const { cos, sin } = this.#place;
    return [x * cos + z * sin, y, -x * sin + z * cos];
  }

  #kind(material) {
    const known = this.materials.indexOf(material);
    return known >= 0 ? known : this.materials.push(material) - 1;
  }

  /**
   * A surface through the points that `shape` returns for (u, v). `us` and `vs` are numbers of steps, or lists of
   * values.
   */
  surface(material, shape, us, vs) {
    const steps = it => (Array.isArray(it) ? it : Array.from({ length: it + 1 }, (_, i) => i / it));
    const kind = this.#kind(material);
    const rows = steps(us).map(u =>
      steps(vs).map(v => {
        const e = 1e-4;
        const [a, b, c, d] = [shape(u + e, v), shape(u - e, v), shape(u, v + e), shape(u, v - e)];
        const [ax, ay, az] = [0, 1, 2].map(i => a[i] - b[i]);
        const [bx, by, bz] = [0, 1, 2].map(i => c[i] - d[i]);
        const normal = [ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx];
        const size = Math.hypot(...normal) || 1;
        return { at: this.#move(shape(u, v)), normal: this.#turn(normal.map(it => it / size)) };
      }),
    );
    for (let i = 1; i < rows.length; i++) {
      for (let j = 1; j < rows[i].length; j++) {
        const [a, b, c, d] = [rows[i - 1][j - 1], rows[i][j - 1], rows[i][j], rows[i - 1][j]];
        for (const triangle of [
          [a, b, c],
          [a, c, d],
        ]) {
          for (const { at, normal } of triangle) {
            this.corners.push(...at);
            this.normals.push(...normal);
          }
          this.kinds.push(kind);
        }
      }
    }
  }

  /** A box with rounded edges; `puff` makes it bulge like a cushion. */
  box(material, [x, y, z], [width, height, depth], round = 0.006, puff = 0) {
    const half = [width / 2, height / 2, depth / 2];
    const r = Math.min(round, ...half);
    const inner = half.map(it => Math.max(it - r, 1e-4));
    const middle = [x, y + height / 2, z];
    // The edges are curved in the outer 30 percent of each side; the part between is flat, or bulges.
    const bend = puff ? 3 : r < 0.012 ? 1 : 2;
    const flat = puff ? 8 : 1;
    const places = [
      ...Array.from({ length: bend }, (_, i) => (i / bend) * 0.3),
      ...Array.from({ length: flat + 1 }, (_, i) => 0.3 + (i / flat) * 0.4),
      ...Array.from({ length: bend }, (_, i) => 0.7 + ((i + 1) / bend) * 0.3),
    ];
    const along = (t, size) => {
      if (t < 0.3) return [-size, Math.tan(((t - 0.3) / 0.3) * (Math.PI / 4))];
      if (t > 0.7) return [size, Math.tan(((t - 0.7) / 0.3) * (Math.PI / 4))];
      return [((t - 0.5) / 0.2) * size, 0];
    };
    for (const axis of [0, 1, 2]) {
      const [i, j] = [(axis + 1) % 3, (axis + 2) % 3];
      // The narrow sides of a cushion do not bulge.
      const most = (puff * Math.min(inner[i], inner[j])) / Math.max(...inner);
      for (const side of [-1, 1]) {
        this.surface(
          material,
          (u, v) => {
            const [a, da] = along(u, inner[i]);
            const [b, db] = along(v, inner[j]);
            const size = Math.hypot(da, db, 1);
            const fill = most * (1 - (a / inner[i]) ** 2) * (1 - (b / inner[j]) ** 2);
            const point = [0, 0, 0];
            point[axis] = side * (inner[axis] + r / size + fill);
            point[i] = a + (da / size) * r;
            point[j] = b + (db / size) * r;
            return point.map((it, k) => it + middle[k]);
          },
          places,
          places,
        );
      }
    }
  }

  /** Rotates an outline of [radius, height] pairs around the vertical axis through its position. */
  lathe(material, [x, y, z], outline, { sides = SIDES, fine = 3 } = {}) {
    const points = (outline.length - 1) * fine;
    const shape = (u, v) => {
      const [radius, height] = curve(outline, v);
      const angle = u * 2 * Math.PI;
      return [x + Math.cos(angle) * radius, y + height, z + Math.sin(angle) * radius];
    };
    this.surface(material, shape, sides, points);
  }

  /** An upright cylinder with both ends closed. */
  pillar(material, [x, y, z], radius, height, { sides = SIDES, round = 0.004 } = {}) {
    const r = Math.min(round, radius / 2, height / 2);
    const outline = [
      [0, 0],
      [radius - r, 0],
      [radius, r],
      [radius, height - r],
      [radius - r, height],
      [0, height],
    ];
    const shape = (u, v) => {
      const part = Math.min(Math.max(Math.floor(v * 5), 0), 4);
      const share = v * 5 - part;
      const [a, b] = [outline[part], outline[part + 1]];
      const size = a[0] + (b[0] - a[0]) * share;
      const angle = u * 2 * Math.PI;
      return [x + Math.cos(angle) * size, y + a[1] + (b[1] - a[1]) * share, z + Math.sin(angle) * size];
    };
    // The ends and the side are separate surfaces, so that the edge stays sharp.
    this.surface(material, (u, v) => shape(u, v * 0.1999), sides, 1);
    this.surface(material, (u, v) => shape(u, 0.2001 + v * 0.5998), sides, 3);
    this.surface(material, (u, v) => shape(u, 0.8001 + v * 0.1999), sides, 1);
  }

  /** A tube through points. */
  tube(material, points, radius, { sides = 8, fine = 4 } = {}) {
    const shape = (u, v) => {
      const at = curve(points, v);
      const next = curve(points, v + 0.01);
      const back = curve(points, v - 0.01);
      const way = next.map((it, i) => it - back[i]);
      const size = Math.hypot(...way) || 1;
      const [x, y, z] = way.map(it => it / size);
      const side = Math.abs(y) > 0.9 ? [1, 0, 0] : [0, 1, 0];
      const a = cross([x, y, z], side);
      const length = Math.hypot(...a) || 1;
      const b = cross([x, y, z], a);
      const [c, s] = [Math.cos(u * 2 * Math.PI), Math.sin(u * 2 * Math.PI)];
      const thick = typeof radius === 'function' ? radius(v) : radius;
      return at.map((it, i) => it + ((a[i] * c + b[i] * s) / length) * thick);
    };
    this.surface(material, shape, sides, (points.length - 1) * fine);
  }

  /** A flat rectangle; `u` and `v` are its sides as vectors. */
  sheet(material, [x, y, z], u, v) {
    const shape = (a, b) => [0, 1, 2].map(i => [x, y, z][i] + u[i] * (a - 0.5) + v[i] * (b - 0.5));
    this.surface(material, shape, 1, 1);
  }

  /**
   * An invisible light source: a rectangle that shines towards `facing`, or without it a lamp that shines in all
   * directions.
   */
  light([x, y, z], u, v, facing, colour, power = 1) {
    const area = Math.max(Math.hypot(...u) * Math.hypot(...v), 0.01);
    const size = facing ? area : 1;
    this.lights.push({
      at: this.#move([x, y, z]),
      u: this.#turn(u),
      v: this.#turn(v),
      facing: facing && this.#turn(facing),
      colour: colour.map(it => it * power * size),
      share: Math.sqrt(power * size),
    });
  }

  /** @param look `from` and `to` are points, `angle` is the vertical angle of view in degrees */
  scene({ look, sun, ambient = [0.5, 0.5, 0.5], backdrop = ambient }) {
    const way = look.to.map((it, i) => it - look.from[i]);
    const far = Math.hypot(...way);
    const ahead = way.map(it => it / far);
    const right = cross(ahead, [0, 1, 0]);
    const size = Math.hypot(...right);
    const level = right.map(it => it / size);
    return {
      corners: new Float32Array(this.corners),
      normals: new Float32Array(this.normals),
      kinds: this.kinds,
      materials: this.materials,
      lights: this.lights,
      sun,
      ambient,
      backdrop,
      camera: {
        from: look.from,
        ahead,
        right: level,
        up: cross(level, ahead),
        zoom: 1 / Math.tan((look.angle * Math.PI) / 360),
        // Shifts the picture instead of tilting the camera, so that vertical lines stay vertical.
        shiftX: look.shiftX ?? 0,
        shiftY: look.shift ?? 0,
      },
    };
  }
}

const cross = ([a, b, c], [x, y, z]) => [b * z - c * y, c * x - a * z, a * y - b * x];

/** A smooth curve (Catmull-Rom) through points. */
function curve(points, t) {
  const place = Math.min(Math.max(t, 0), 1) * (points.length - 1);
  const i = Math.min(Math.floor(place), points.length - 2);
  const f = place - i;
  const [a, b, c, d] = [
    points[Math.max(i - 1, 0)],
    points[i],
    points[i + 1],
    points[Math.min(i + 2, points.length - 1)],
  ];
  return b.map(
    (_, k) =>
      b[k] +
      0.5 *
        f *
        (c[k] - a[k] + f * (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k] + f * (3 * (b[k] - c[k]) + d[k] - a[k]))),
  );
}
