/*
 * Builds one fixed scene, a half-finished room, and returns it ready to render. All shapes go into
 * a single Stage, where the room spans x from -2.2 to 2.2 and z from 0 at the back wall to 5.2;
 * the end behind the camera stays open. Most objects are placed with literal numbers measured
 * against those walls, so changing width, depth or height moves the shell but not the ladder, the
 * buckets or the stacks.
 */
import { black, fabric, outside, plain, plaster, steel, tiles, wood } from './materials.mjs';
import { Stage } from './stage.mjs';

/** A flat during its renovation: bare walls, cables, and the workers' materials and tools. */
export function site() {
  const s = new Stage();
  const concrete = plaster('#B9B4AB', 0.16);
  const bricks = tiles('#BF7A5A', [0.24, 0.075], {
    grout: '#CFC8BC',
    polish: 0.05,
    vary: 0.2,
    shifted: true,
  });
  const [width, depth, height] = [4.4, 5.2, 2.8];
  s.sheet(plaster('#A9A49B', 0.2), [0, 0, depth / 2], [width + 4, 0, 0], [0, 0, depth + 1]);
  s.box(concrete, [0, height, depth / 2], [width, 0.1, depth], 0.002);
  s.box(bricks, [0, 0, -0.06], [width, 1.5, 0.12], 0.002);
  s.box(plaster('#DAD5CB', 0.1), [0, 1.5, -0.06], [width, height - 1.5, 0.12], 0.002);
  s.box(plaster('#D3CEC4', 0.12), [width / 2 + 0.06, 0, depth / 2], [0.12, height, depth], 0.002);

  // The window has no glass yet.
  const x = -width / 2;
  // Takes spans in z and y. A box wants its middle in z but its bottom in y, so only z is
  // averaged: part(0.9, 3.4, 0, 0.8) gives a box at z 2.15, 2.5 long and 0.8 high.
  const part = (z1, z2, y1, y2) =>
    s.box(bricks, [x - 0.06, y1, (z1 + z2) / 2], [0.12, y2 - y1, z2 - z1], 0.002);
  // Starts at -0.1 to overlap the back wall's thickness and close the corner. The four parts leave
  // an opening from z 0.9 to 3.4 and y 0.8 to 2.4.
  part(-0.1, 0.9, 0, height);
  part(3.4, depth, 0, height);
  part(0.9, 3.4, 0, 0.8);
  part(0.9, 3.4, 2.4, height);
  s.sheet(outside(3.4), [x - 1.6, 1.4, depth / 2], [0, 0, depth * 2.4], [0, 5, 0]);
  // Has the size of the opening and faces into the room. Stage multiplies the colour by power and
  // area, here 6 * 4 = 24, so a larger rectangle also gives more light.
  s.light([x + 0.02, 1.6, 2.15], [0, 0, 2.5], [0, 1.6, 0], [1, 0, 0], [1.02, 1.04, 1.08], 6);

  // Cables run down to their sockets, and a laser level marks the walls.
  for (const [i, hex] of ['#D8483E', '#3F77C9', '#D8483E'].entries()) {
    s.tube(
      plain(hex),
      [
        [0.55 + i * 0.05, 2.8, 0.015],
        [0.55 + i * 0.05, 1.25, 0.015],
      ],
      0.011,
    );
    s.box(plain('#F3F2EE'), [0.6 + (i - 1) * 0.16, 1.16, 0.01], [0.1, 0.1, 0.03], 0.006);
  }
  const laser = plain('#54FF8A', { glow: 0.9 });
  s.box(laser, [0, 1.5, 0.004], [width, 0.008, 0.006], 0.001);
  s.box(laser, [-0.75, 0, 0.004], [0.008, height, 0.006], 0.001);

  const timber = wood('#D9B27C', 1);
  s.at([1.35, 0, 0.7], -16, () => {
    for (const side of [-1, 1]) {
      s.tube(
        steel,
        [
          [side * 0.24, 0, 0.3],
          [side * 0.17, 1.95, 0],
        ],
        0.022,
      );
      s.tube(
        steel,
        [
          [side * 0.22, 0, -0.4],
          [side * 0.17, 1.95, 0],
        ],
        0.018,
      );
    }
    // The treads follow the front legs, which lean back 0.3 over a height of 1.95: each rise of
    // 0.29 takes about 0.044 off z.
    for (let i = 1; i <= 6; i++)
      s.box(steel, [0, i * 0.29, 0.3 - i * 0.044], [0.46 - i * 0.018, 0.026, 0.075], 0.004);
    s.box(plain('#F2A33A'), [0, 1.92, 0], [0.4, 0.05, 0.16], 0.01);
  });
  for (const [i, hex] of ['#F4F2EC', '#35A6A6', '#F4F2EC'].entries()) {
    const at = [0.55 + i * 0.3, 0, 1.25 + (i % 2) * 0.25];
    s.pillar(plain(hex, { polish: 0.3 }), at, 0.125, 0.27, { round: 0.01 });
    s.pillar(black, [at[0], 0.272, at[2]], 0.118, 0.012);
  }
  for (let i = 0; i < 5; i++)
    s.box(
      fabric(i % 2 ? '#D9CDB6' : '#CFC1A6', 0.2, 0.02),
      [-1.5 + (i % 2) * 0.03, i * 0.13, 0.62],
      [0.74, 0.13, 0.42],
      0.05,
      0.012,
    );
  for (let i = 0; i < 9; i++)
    s.box(
      tiles('#E8E3D9', [0.6, 0.6], { polish: 0.5 }),
      [-0.55, i * 0.03, 0.5 + (i % 3) * 0.006],
      [0.6, 0.026, 0.6],
      0.003,
    );
  for (const [i, z] of [0.16, 0.26, 0.36].entries())
    s.at([-1.9 + i * 0.06, 0, z], 0, () => s.box(timber, [0, 0, 0], [0.06, 2.3 - i * 0.2, 0.04], 0.004));
  s.tube(
    black,
    [
      [0.1, height, 1.9],
      [0.1, 2.3, 1.9],
    ],
    0.006,
  );
  // The outline ends 0.13 above 2.17, exactly where the cable stops at 2.3.
  s.lathe(
    plain('#FFF1D6', { glow: 4 }),
    [0.1, 2.17, 1.9],
    [
      [0, 0],
      [0.035, 0.02],
      [0.045, 0.055],
      [0.022, 0.1],
      [0.02, 0.13],
    ],
  );
  s.light([0.1, 2.2, 1.9], [0.05, 0, 0], [0, 0.05, 0], null, [1, 0.82, 0.6], 1.4);

  const sun = { to: [-0.76, 0.58, 0.28], size: 0.035, colour: [3.6, 3, 2.3] };
  return s.scene({
    look: { from: [0.2, 1.36, 5], to: [0, 1.15, 0], angle: 50 },
    sun,
    ambient: [0.6, 0.58, 0.55],
  });
}
