/*
 * Turns three tables of build functions into one list of pictures to render. A build function
 * receives a Stage and places furniture or simple shapes near the origin; studio() runs it, adds
 * the cloth, two lights and a camera, and returns the finished scene. OBJECTS holds each scene as
 * a function, so its geometry is built only when that function is called, and each call starts
 * from a new Stage. Captions and the wood materials, by contrast, are made once on import. Product
 * rows are arrays whose order matters: ground, build, angle and an optional aim height.
 */
import * as f from './furniture.mjs';
import { black, brass, fabric, marble, plain, wood } from './materials.mjs';
import { Stage } from './stage.mjs';

const TEAL = '#35C4C4';
const gloss = hex => plain(hex, { polish: 0.8, rough: 0.15 });

/** A single object in front of a curved coloured backdrop, or without a background. */
function studio(build, { from, to = [0, 0.45, 0], angle = 30, ground, shiftX }) {
  const s = new Stage();
  build(s);
  if (ground) {
    const cloth = plain(ground);
    // Returns [y, z] along the cloth: floor from z 6 to -0.75, then a quarter circle of radius
    // 1.4, then a wall up to y 5.6. The pieces share their end points, so the radius, -0.75 and
    // -2.15 have to change together. Halfway round the bend, v = 0.55 gives t = 45 degrees, y 0.41
    // and z -1.74.
    const bend = v => {
      const t = Math.min(Math.max((v - 0.45) / 0.2, 0), 1) * (Math.PI / 2);
      if (v < 0.45) return [0, 6 - v * 15];
      if (v > 0.65) return [1.4 + (v - 0.65) * 12, -2.15];
      return [1.4 * (1 - Math.cos(t)), -0.75 - 1.4 * Math.sin(t)];
    };
    // With 40 steps of 0.025 the limits 0.45 and 0.65 fall on rows 18 and 26, so the bend gets
    // eight strips of its own. Across the width the cloth is straight and needs one step.
    s.surface(cloth, (u, v) => [(u - 0.5) * 16, ...bend(v)], 1, 40);
  }
  // The main light comes from the upper left, and a weaker, cooler one from the right fills the
  // shadows. Stage multiplies power by area, about 3.4 * 11 = 38 against 2.9 * 3 = 9, so resizing
  // a rectangle also changes the balance.
  s.light([-2.2, 3.4, 2.4], [1.8, 0, 0.9], [0, 1.2, -1.2], [0.57, -0.68, -0.45], [1, 0.97, 0.93], 11);
  s.light([3, 2.2, 2], [0, 2, 0], [0.8, 0, -1.2], [-0.8, -0.2, -0.55], [0.95, 0.98, 1], 3);
  return s.scene({ look: { from, to, angle, shiftX }, ambient: [0.5, 0.5, 0.5] });
}

/**
 * Returns a whole product row, so that each table top gets the same arrangement, angle and aim
 * height.
 */
const diningTable = top => [
  '#EFE9E0',
  s => {
    s.at([0, 0, 0], 16, () => f.table(s, { top, legs: black, width: 1.6, depth: 0.8 }));
    // Placed after the turn of the table has ended, so x and z follow the scene's axes. The
    // branches start at 0.94, which is 0.04 below the top of a 0.24 high vase standing at 0.74.
    s.at([0.1, 0.74, 0], 0, () => f.vase(s, { body: gloss('#8E9C84'), height: 0.24 }));
    s.at([0.1, 0.94, 0], 0, () => f.branches(s, { height: 0.5, seed: 5 }));
  },
  34,
  0.55,
];

/**
 * The turn happens around the builder's own origin, so the shift back and to the left brings the
 * bed into view: a point 1 along its z axis lands near x -0.03, z -0.15. The row has no fourth
 * value, so the aim height falls back to 0.4.
 */
const bed = timber => [
  '#ECE7E1',
  s =>
    s.at([-0.56, 0, -1], 32, () =>
      f.bed(s, {
        frame: timber,
        head: fabric('#D9CBB8'),
        sheet: fabric('#F7F4EF'),
        blanket: fabric('#EDE5D8'),
        throwCloth: fabric('#8E9C84'),
        pillows: [fabric('#F9F6F1'), f.softCloth('#B7A690')],
      }),
    ),
  56,
];

/** Custom-made furniture in the wood that the customer chooses. */
const MADE_OF = {
  oak: wood('#D9C09A'),
  walnut: wood('#6B4A34'),
  cherry: wood('#A9623C'),
};
/**
 * Makes five product rows for one wood. The name goes in front of each key, as in oak_bed, which
 * keeps the rows of different woods apart when they are merged.
 */
const inWood = (name, timber) => ({
  [`${name}_dining_table`]: diningTable(timber),
  [`${name}_sideboard`]: [
    '#EAE6DF',
    s =>
      s.at([0, 0, 0], 18, () => {
        f.sideboard(s, { body: timber, front: timber, width: 1.5, height: 0.62 });
        // Nested inside the turn, so the lamp rotates with the sideboard. Its height of 0.74 is a
        // literal that goes with the 0.62 passed above; a change to one needs a matching change to
        // the other.
        s.at([-0.4, 0.74, 0], 0, () => f.tableLamp(s, { body: gloss('#2F4A53') }));
      }),
    32,
  ],
  [`${name}_coffee_table`]: [
    '#EFEAE3',
    s => {
      f.roundTable(s, { top: timber, leg: timber, radius: 0.5, height: 0.36, base: 'drum' });
      s.at([0.1, 0.36, 0], 0, () => f.vase(s, { body: gloss('#EFE8DC'), height: 0.2, shape: 'round' }));
    },
    24,
  ],
  [`${name}_dining_chair`]: [
    '#ECE7E1',
    s => s.at([0, 0, 0], 28, () => f.chair(s, { frame: timber, cloth: fabric('#E9E1D3') })),
    22,
  ],
  [`${name}_bed`]: bed(timber),
});

/**
 * The wooden rows are spread in first, so a row written out below with the same key would replace
 * one of them. The keys also become the names of the pictures.
 */
const PRODUCTS = {
  ...Object.assign({}, ...Object.entries(MADE_OF).map(it => inWood(...it))),
  sofa: [
    '#EDE9E2',
    s =>
      f.sofa(s, {
        cloth: fabric('#E9E1D3'),
        pillows: [f.softCloth('#C98A6B'), f.softCloth('#DDB892')],
        width: 2.1,
        arms: 'round',
      }),
    41,
  ],
  armchair: [
    '#E4EAE6',
    s => s.at([0, 0, 0], 24, () => f.armchair(s, { cloth: fabric('#5F7A66'), legs: wood('#8A5F3D', 1) })),
    22,
  ],
  coffee_table: [
    '#EFEAE3',
    s => {
      f.roundTable(s, {
        top: marble('#F3F0EB', '#8F8981'),
        leg: brass,
        radius: 0.5,
        height: 0.38,
        base: 'legs',
      });
      // Has to equal the table height of 0.38, as does the position of the books; nothing links
      // the three numbers.
      s.at([0.1, 0.38, 0], 0, () => f.vase(s, { body: gloss('#EFE8DC'), height: 0.2, shape: 'round' }));
      s.at([-0.2, 0.38, 0.08], 10, () =>
        f.stackOfBooks(s, [plain('#C8553D'), plain('#F4F1EA'), plain('#2F4A53')]),
      );
    },
    24,
  ],
  floor_lamp: [
    '#E8E4DE',
    s => s.at([-0.45, 0, 0], 0, () => f.floorLamp(s, { metal: brass, shade: gloss('#F3EDE2'), kind: 'arc' })),
    38,
    1,
  ],
  dining_chair: [
    '#E3E8EC',
    s => s.at([0, 0, 0], 28, () => f.chair(s, { frame: black, cloth: fabric('#6D8797') })),
    22,
  ],
  dining_chair_oat: [
    '#ECE6DC',
    s => s.at([0, 0, 0], 28, () => f.chair(s, { frame: black, cloth: fabric('#DCCFB8') })),
    22,
  ],
  dining_table: diningTable(marble('#F4F2EE', '#8C8780')),
  dining_table_black: diningTable(marble('#23211F', '#B98F5A')),
  bed: bed(wood('#C39767')),
  sideboard: [
    '#EAE6DF',
    s =>
      s.at([0, 0, 0], 18, () => {
        f.sideboard(s, { body: wood('#B98D5E'), front: plain('#F2EDE4'), width: 1.5, height: 0.62 });
        s.at([-0.4, 0.74, 0], 0, () => f.tableLamp(s, { body: gloss('#2F4A53') }));
        s.at([0.3, 0.74, 0], 0, () => f.bowl(s, gloss('#DDB892')));
      }),
    32,
  ],
  plant: [
    '#EDEBE4',
    s => f.plant(s, { kind: 'fig', height: 1.35, seed: 9, pot: gloss('#F3EEE5') }),
    32,
    0.65,
  ],
  basin: [
    '#E4EBEC',
    s =>
      s.at([0, -0.25, 0], 22, () =>
        f.basin(s, { body: gloss('#FDFCFA'), top: marble('#F3F0EB'), front: wood('#B98D5E'), width: 1.05 }),
      ),
    26,
    0.5,
  ],
  vase: [
    '#F1E6DD',
    s => {
      s.at([-0.08, 0, 0], 0, () => f.vase(s, { body: gloss('#C98A6B'), height: 0.34 }));
      s.at([0.16, 0, 0.08], 0, () => f.vase(s, { body: gloss('#F3EDE2'), height: 0.2, shape: 'round' }));
      // Same x and z as the tall vase, and 0.06 below its height of 0.34, so that the stems begin
      // inside it.
      s.at([-0.08, 0.28, 0], 0, () => f.branches(s, { height: 0.45, seed: 7, count: 6 }));
    },
    13,
    0.34,
  ],
  bathtub: ['#E6ECEB', s => s.at([0, 0, 0], 24, () => f.bathtub(s, gloss('#FDFCFA'))), 30, 0.32],
};

/** The icons of the home page's menu as small 3D objects. */
const MENUS = {
  gift: s =>
    s.at([0, 0, 0], 28, () => {
      s.box(gloss('#FF8E70'), [0, 0, 0], [0.78, 0.56, 0.78], 0.03);
      // Overlaps the box by 0.02, so no gap shows under the lid, and ends at 0.7. The ribbons
      // reach 0.71 and are 0.02 longer than the lid, so they stand out by 0.01 on top and at each
      // end.
      s.box(gloss('#FF7A59'), [0, 0.54, 0], [0.88, 0.16, 0.88], 0.04);
      const ribbon = gloss('#FFF3DC');
      s.box(ribbon, [0, 0, 0], [0.14, 0.71, 0.9], 0.01);
      s.box(ribbon, [0, 0, 0], [0.9, 0.71, 0.14], 0.01);
      for (const side of [-1, 1])
        s.tube(
          ribbon,
          [
            [0, 0.7, 0],
            [side * 0.2, 0.92, 0],
            [side * 0.34, 0.86, 0],
            [side * 0.24, 0.74, 0],
            [0, 0.71, 0],
          ],
          0.04,
          { fine: 6 },
        );
    }),
  materials: s =>
    s.at([0, 0, 0], 30, () => {
      const boards = [marble('#F3F0EB', '#8F8981'), wood('#C39767'), gloss(TEAL), wood('#8A5F3D', 1)];
      // The turns are spread evenly around zero: -19.5, -6.5, 6.5 and 19.5 degrees. Boards 0.12
      // thick at steps of 0.13 leave narrow gaps, and the last one ends at 0.51, just under the
      // ornament at 0.52.
      for (const [i, board] of boards.entries())
        s.at([-0.06 * i, i * 0.13, 0], (i - 1.5) * 13, () =>
          s.box(board, [0, 0, 0], [1 - i * 0.08, 0.12, 0.72 - i * 0.05], 0.015),
        );
      s.at([0.04, 0.52, 0], 0, () =>
        s.lathe(
          gloss('#FFB547'),
          [0, 0, 0],
          [
            [0, 0],
            [0.15, 0.02],
            [0.19, 0.12],
            [0.14, 0.25],
            [0, 0.3],
          ],
        ),
      );
    }),
  design: s => {
    s.at([-0.12, 0, 0], 28, () => f.armchair(s, { cloth: fabric(TEAL), legs: brass }));
    s.at([0.5, 0, -0.1], 0, () => f.plant(s, { kind: 'fig', height: 0.95, seed: 4, pot: gloss('#F6F1E8') }));
  },
  custom: s =>
    s.at([0, 0, 0], 26, () => {
      s.box(gloss('#FFB547'), [0, 0, 0], [1.1, 0.95, 0.5], 0.05);
      for (const x of [-0.26, 0.26]) {
        // Centred on the cabinet's front at z 0.25, so half of the door's thickness stands out.
        // The handles use x * 0.25, which puts both beside the middle gap.
        s.box(gloss('#FFF3DC'), [x, 0.06, 0.25], [0.48, 0.83, 0.03], 0.02);
        s.box(brass, [x * 0.25, 0.42, 0.28], [0.03, 0.2, 0.04], 0.014);
      }
    }),
  steward: s =>
    s.at([0, 0, 0], 30, () => {
      s.box(gloss('#FFFFFF'), [0, 0, 0], [0.8, 0.55, 0.62], 0.03);
      for (const side of [-1, 1])
        s.surface(gloss('#FF8E70'), (u, v) => [side * v * 0.52, 0.92 - v * 0.42, (u - 0.5) * 0.78], 1, 1);
      // A surface has no thickness, so a second pair of slopes 0.05 lower gives the roof an
      // underside.
      for (const side of [-1, 1])
        s.surface(gloss('#FF8E70'), (u, v) => [side * v * 0.515, 0.87 - v * 0.42, (u - 0.5) * 0.78], 1, 1);
      // The width shrinks to zero at v = 1, which turns the rectangle into a triangle. Its tip at
      // 0.87 meets the ridge of the lower roof layer, and its base starts 0.02 below the top of
      // the walls.
      for (const z of [-0.31, 0.31])
        s.surface(gloss('#FFFFFF'), (u, v) => [(u - 0.5) * 0.8 * (1 - v), 0.53 + v * 0.34, z], 1, 1);
      s.box(gloss(TEAL), [0, 0, 0.31], [0.2, 0.36, 0.03], 0.015);
      s.box(gloss('#BFE9F2'), [0.42, 0.18, 0.05], [0.03, 0.2, 0.26], 0.012);
    }),
  quotation: s =>
    s.at([0, 0, 0], 24, () => {
      s.box(gloss('#4C95F1'), [0, 0, 0], [0.72, 0.98, 0.08], 0.035);
      s.box(gloss('#FFFFFF'), [0, 0.06, 0.045], [0.6, 0.8, 0.025], 0.012);
      s.box(gloss('#FFB547'), [0, 0.88, 0.05], [0.3, 0.1, 0.07], 0.03);
      // Shifting by half the difference in width keeps the lines aligned on the left: the short
      // one is centred at -0.08 and starts at -0.21, like the two of 0.42.
      for (const [i, w] of [0.42, 0.42, 0.26].entries())
        s.box(gloss('#C6DCF8'), [(w - 0.42) / 2, 0.62 - i * 0.14, 0.07], [w, 0.055, 0.012], 0.006);
    }),
  shop: s =>
    s.at([0, 0, 0], 26, () => {
      s.box(gloss('#8E89FF'), [0, 0, 0], [0.82, 0.74, 0.36], 0.05);
      for (const z of [-0.1, 0.1])
        s.tube(
          gloss('#6A64E8'),
          [
            [-0.2, 0.7, z],
            [-0.18, 0.95, z],
            [0, 1.02, z],
            [0.18, 0.95, z],
            [0.2, 0.7, z],
          ],
          0.03,
          { fine: 6 },
        );
      // Its axis lies in the front face of the bag, so only the front half of the knob is visible.
      s.lathe(
        gloss('#FFFFFF'),
        [0, 0.25, 0.18],
        [
          [0, 0],
          [0.07, 0.02],
          [0.1, 0.1],
          [0.07, 0.18],
          [0, 0.2],
        ],
      );
    }),
  worker: s =>
    s.at([0, 0.1, 0], 30, () => {
      s.lathe(
        gloss('#FFC53D'),
        [0, 0.12, 0],
        [
          [0.5, 0],
          [0.49, 0.2],
          [0.36, 0.42],
          [0.15, 0.52],
          [0, 0.53],
        ],
        { sides: 40, fine: 6 },
      );
      // The dome is open below; this closed disc covers the opening. It reaches 0.135 while the
      // dome starts at 0.12, and its shift in z makes the brim longer at the front.
      s.pillar(gloss('#FFB21F'), [0, 0.08, 0.08], 0.62, 0.055, { sides: 48, round: 0.025 });
      // Each rib is an arc from back to front, 1.45 radians to either side of the top. The outer
      // ribs are scaled to about 0.96 of the height, because the dome is lower away from its
      // middle.
      for (const x of [-0.17, 0, 0.17])
        s.tube(
          gloss('#FFDB7D'),
          [-1, -0.5, 0, 0.5, 1].map(t => [
            x,
            0.13 + 0.53 * Math.cos(t * 1.45) * (1 - Math.abs(x) * 0.25),
            0.5 * Math.sin(t * 1.45),
          ]),
          0.045,
          { fine: 6 },
        );
    }),
  insurance: s => {
    // Returns a shape function for Stage.surface. Scaling happens around y 0.5, so a smaller
    // shield sits inside a larger one: with size 0.72 the top moves from 1 to 0.86.
    const shield = (size, z, thick) => (u, v) => {
      const y = 1 - v * 1.06;
      // Full width down to v 0.45, then an arc that closes to a point at v 1. Stage also samples
      // slightly beyond 1 to find normals, where the root would be of a negative number; Math.max
      // keeps NaN out of them.
      const half = 0.43 * size * (v < 0.45 ? 1 : Math.sqrt(Math.max(0, 1 - ((v - 0.45) / 0.55) ** 2)) ** 0.8);
      const x = (u - 0.5) * 2;
      return [
        x * half,
        0.5 + (y - 0.5) * size,
        z + thick * Math.max(0, 1 - x ** 6) * Math.max(0, 1 - (v * 2 - 1) ** 6),
      ];
    };
    s.at([0, 0, 0], 22, () => {
      s.surface(gloss('#2ECF96'), shield(1, 0, 0.14), 30, 30);
      s.surface(gloss('#B9F1DC'), shield(0.72, 0.1, 0.09), 30, 30);
      // With fine 1 the tube has rows only at the three given points, so the tick keeps its
      // straight strokes. At z 0.24 it clears the inner shield, which bulges to 0.1 + 0.09 = 0.19.
      s.tube(
        gloss('#12A873'),
        [
          [-0.16, 0.52, 0.24],
          [-0.04, 0.4, 0.25],
          [0.18, 0.66, 0.24],
        ],
        0.036,
        { fine: 1 },
      );
    });
  },
  live: s =>
    s.at([0, 0.08, 0], 24, () => {
      s.box(gloss('#FF7A6B'), [0, 0.1, 0], [1.05, 0.72, 0.4], 0.1);
      s.box(gloss('#5A3A40'), [-0.12, 0.2, 0.2], [0.66, 0.52, 0.03], 0.06);
      // The height shrinks to nothing as v grows, which makes a triangle pointing right. It lies
      // at 0.225, in front of the screen's face at 0.215.
      s.surface(
        gloss('#FFFFFF'),
        (u, v) => [-0.22 + v * 0.24, 0.46 + (u - 0.5) * 0.28 * (1 - v), 0.225],
        1,
        1,
      );
      for (const y of [0.34, 0.56])
        s.lathe(
          gloss('#FFE3DE'),
          [0.37, y, 0.2],
          [
            [0, -0.05],
            [0.05, 0],
            [0, 0.05],
          ],
        );
      for (const x of [-1, 1])
        s.tube(
          gloss('#5A3A40'),
          [
            [0, 0.8, 0],
            [x * 0.24, 1.08, 0],
          ],
          0.018,
        );
      // The legs are 0.12 high and the case starts at 0.1, so they run a little way into it.
      for (const x of [-1, 1]) s.pillar(gloss('#5A3A40'), [x * 0.32, 0, 0], 0.05, 0.12);
    }),
  site: s => {
    s.box(gloss('#FF8E3C'), [0, 0, 0], [0.86, 0.08, 0.86], 0.035);
    // Gives the [radius, height] outline of one band. All bands use the same slope and each starts
    // where the last one ends, so they join without a step: at 0.28 both neighbours have a radius
    // of about 0.275. The 0.07 sinks the lowest band slightly into the base plate.
    const cone = (from, to) =>
      [from, (from + to) / 2, to].map(y => [0.31 * (1 - y / 1.08) + 0.045, 0.07 + y]);
    for (const [from, to, hex] of [
      [0, 0.28, '#FF8E3C'],
      [0.28, 0.48, '#FFFFFF'],
      [0.48, 0.66, '#FF8E3C'],
      [0.66, 0.8, '#FFFFFF'],
      [0.8, 0.93, '#FF8E3C'],
    ])
      s.lathe(gloss(hex), [0, 0, 0], cone(from, to), { sides: 40 });
  },
  measure: s =>
    s.at([0, 0.02, 0], 22, () => {
      s.box(gloss('#5B8DEF'), [0, 0, 0], [0.82, 0.8, 0.34], 0.17);
      s.at([0, 0.4, 0.175], 0, () =>
        s.surface(
          gloss('#FFFFFF'),
          (u, v) => [Math.cos(u * 6.2832) * v * 0.24, Math.sin(u * 6.2832) * v * 0.24, 0],
          40,
          1,
        ),
      );
      // The case ends at z 0.17, and the discs follow at 0.175 and 0.18. Separate depths keep the
      // flat faces from coinciding.
      s.at([0, 0.4, 0.18], 0, () =>
        s.surface(
          gloss('#FFC53D'),
          (u, v) => [Math.cos(u * 6.2832) * v * 0.1, Math.sin(u * 6.2832) * v * 0.1, 0],
          30,
          1,
        ),
      );
      s.box(gloss('#FFC53D'), [0.62, 0.06, 0], [0.5, 0.02, 0.2], 0.006);
      // Draws six marks, from 0.46 to 0.81. They start inside the tape and end 0.002 above it, so
      // they stay visible.
      for (let x = 0.46; x < 0.84; x += 0.07) s.box(black, [x, 0.076, 0.05], [0.012, 0.006, 0.1], 0.001);
      s.box(gloss('#3A6BD0'), [0.87, -0.02, 0], [0.03, 0.12, 0.22], 0.012);
    }),
  // Each row is x, z and the number of coins. The offset repeats as 0, 0.012 and 0.024, which
  // makes the piles slightly uneven but the same in every render.
  loan: s => {
    for (const [x, z, n] of [
      [-0.26, 0, 6],
      [0.24, -0.1, 9],
      [0.12, 0.36, 3],
    ])
      for (let i = 0; i < n; i++)
        s.pillar(
          gloss(i % 2 ? '#FFC53D' : '#FFD873'),
          [x + ((i * 7) % 3) * 0.012, i * 0.085, z],
          0.25,
          0.08,
          { sides: 40, round: 0.02 },
        );
  },
};

/** Banners with objects on the right and space for text on the left. */
const BANNERS = {
  season: {
    ground: '#BFE7E4',
    ink: '#0F4A4C',
    texts: ['新房装修季', '0元量房 · 30天出设计方案', '立即预约'],
    build: s => {
      s.at([0.55, 0, 0], -8, () =>
        f.sofa(s, {
          cloth: fabric('#F3EEE4'),
          pillows: [f.softCloth('#FF8E70'), f.softCloth('#35C4C4')],
          width: 1.7,
          arms: 'round',
        }),
      );
      s.at([1.85, 0, 0], 0, () => f.plant(s, { kind: 'fig', height: 1.2, seed: 9, pot: gloss('#FFFFFF') }));
      s.at([-0.55, 0, 0.1], 0, () =>
        f.roundTable(s, { top: gloss('#FFB547'), radius: 0.22, height: 0.46, base: 'stem' }),
      );
      s.at([-0.55, 0.46, 0.1], 0, () => f.vase(s, { body: gloss('#FFFFFF'), height: 0.2 }));
    },
  },
  custom: {
    ground: '#F3DDC2',
    ink: '#5A3720',
    texts: ['三分钟看懂全屋定制', '板材、五金、收纳，一次说清', '看视频'],
    build: s => {
      s.at([0.7, 0, -0.1], -10, () =>
        f.sideboard(s, { body: wood('#B98D5E'), front: plain('#F7F2EA'), width: 1.7, height: 0.62 }),
      );
      // Lamp, vase and branches are placed in the scene's own axes, not inside the sideboard's
      // turn. Moving or turning the sideboard means choosing their x and z again.
      s.at([0.25, 0.74, -0.1], 0, () => f.tableLamp(s, { body: gloss('#C8553D') }));
      s.at([1.15, 0.74, -0.1], 0, () => f.vase(s, { body: gloss('#5F7A66'), height: 0.26 }));
      s.at([1.15, 0.96, -0.1], 0, () => f.branches(s, { height: 0.3, seed: 5, count: 4 }));
      s.at([-0.45, 0, 0.2], 28, () => f.chair(s, { frame: wood('#8A5F3D', 1), cloth: fabric('#E9E1D3') }));
    },
  },
  steward: {
    ground: '#D9DCF6',
    ink: '#2E3470',
    texts: ['装修管家全程陪伴', '工地直播 · 节点验收 · 先验后付', '了解服务'],
    build: s => {
      // Reuses the menu icons. Stage.at combines nested placements, so each icon keeps its own
      // turn and lift and is only shifted here; a change to an icon also changes this banner.
      s.at([0.2, 0, 0], 0, () => MENUS.steward(s));
      s.at([1.15, 0, 0.1], 0, () => MENUS.worker(s));
      s.at([-0.55, 0, 0.25], 0, () => MENUS.site(s));
      s.at([2.0, 0, -0.1], 0, () => MENUS.quotation(s));
    },
  },
};

/**
 * The strings go into the markup as they are, so characters such as & or < must already be escaped
 * in them. The size of the SVG matches the size of the banner.
 */
function caption([title, subtitle, button], ink) {
  const font = `font-family="Noto Sans CJK SC, PingFang SC, sans-serif" fill="${ink}"`;
  // The button allows 25 per character, the size of its font, plus 22 on each side, so four
  // characters give 144. This fits full-width characters. The label reuses the font attributes
  // with the ink colour swapped for white.
  return `<svg width="1090" height="264" xmlns="http://www.w3.org/2000/svg">
    <text x="52" y="92" font-size="50" font-weight="700" ${font}>${title}</text>
    <text x="52" y="140" font-size="27" opacity="0.78" ${font}>${subtitle}</text>
    <rect x="52" y="168" width="${button.length * 25 + 44}" height="50" rx="25" fill="${ink}"/>
    <text x="74" y="202" font-size="25" font-weight="500" ${font.replace(ink, '#FFFFFF')}>${button}</text>
  </svg>`;
}

export const OBJECTS = [
  ...Object.entries(BANNERS).map(([name, { ground, ink, texts, build }]) => ({
    name: `banners/${name}`,
    size: [1090, 264],
    samples: 12,
    quality: 82,
    light: { target: 0.62, white: 1.25 },
    caption: caption(texts, ink),
    // Both points have the same x, so the camera looks straight ahead, and shiftX alone moves the
    // objects aside to leave room for the caption.
    scene: () =>
      studio(build, { from: [0.2, 1.25, 5.2], to: [0.2, 0.5, 0], angle: 15.5, ground, shiftX: -0.36 }),
  })),
  ...Object.entries(PRODUCTS).map(([name, [ground, build, angle, middle = 0.4]]) => ({
    name: `products/${name}`,
    size: [750, 750],
    samples: 20,
    quality: 78,
    light: { target: 1.05, white: 1.9 },
    // One factor scales all angles of the table, so the products keep their relative framing: 34
    // becomes about 25 degrees.
    scene: () => studio(build, { from: [0.4, 1.5, 5.2], to: [0, middle, 0], angle: angle * 0.74, ground }),
  })),
  ...Object.entries(MENUS).map(([name, build]) => ({
    name: `menus/${name}`,
    size: [264, 180],
    samples: 36,
    quality: 88,
    light: { target: 0.72, white: 1.6 },
    // Without a ground, studio() adds no cloth. The angle is the same for all icons and shows a
    // height of about 1.3 at the aim point, so a new icon has to fit into that.
    scene: () => studio(build, { from: [0, 1.7, 5], to: [0.02, 0.46, 0], angle: 14.5 }),
  })),
];
