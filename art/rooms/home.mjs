/*
 * Turns a table of camera shots into a flat list of picture jobs, one for each photo of each room.
 * Every job starts from the room's preset in one fixed style, and the photo's own settings are
 * laid over it. The order of that layering decides which value wins. The room keys of the table
 * must also exist in `ROOMS`, because the preset is looked up by the same key.
 */
import { ROOMS } from './cases.mjs';

const STYLE = 'japandi';

/**
 * The photos of users' houses. `look` is the camera: its position, the point it looks at, and the vertical angle of
 * view in degrees.
 */
const PHOTOS = {
  livingRoom: {
    whole: { wide: true },
    from_the_door: { look: [[-1.6, 1.35, 4.7], [0.45, 0.95, 0], 56] },
    sofa: { wide: true, look: [[-1, 1.15, 3.1], [-0.25, 0.55, 0.4], 40] },
    cushions: { look: [[0.35, 0.95, 2.2], [-0.8, 0.6, 0.5], 38] },
    table: { wide: true, look: [[0.75, 0.95, 3], [0.05, 0.42, 1.7], 34] },
    armchair: { look: [[-0.6, 1.2, 3.6], [1.55, 0.6, 2], 46] },
    lamp: { look: [[0.2, 1.3, 3], [1.6, 0.95, 0.4], 50] },
    olive_tree: { look: [[-0.3, 1.25, 2.8], [-1.7, 0.85, 0.4], 50] },
    from_above: { wide: true, look: [[0.4, 2.4, 4.9], [0, 0.4, 1.3], 50] },
    from_the_window: { wide: true, look: [[2, 1.4, 3.9], [-1.2, 0.8, 0.6], 50] },
    window: { wide: true, look: [[-2, 1.3, 2.7], [2.3, 1.15, 2.1], 56] },
    lantern: { look: [[-0.2, 1, 3.4], [0.1, 1.75, 0.4], 48] },
    side_table: { look: [[-1.3, 0.95, 3.4], [-0.45, 0.35, 2.05], 34] },
    rug: { wide: true, look: [[1.2, 0.55, 3.8], [-0.4, 0.4, 0.9], 42] },
    evening: { wide: true, evening: true },
  },
  bedroom: {
    whole: { wide: true },
    from_the_door: { look: [[-1.5, 1.35, 4.3], [0.25, 0.8, 0], 54] },
    bed: { wide: true, look: [[-0.1, 1.25, 2.9], [-0.1, 0.8, 0], 42] },
    bedside_lamp: { look: [[0.4, 1, 2], [1.25, 0.65, 0.2], 38] },
    pillows: { wide: true, look: [[-1.1, 1.15, 2.1], [0, 0.6, 0.4], 38] },
    armchair: { look: [[-1.2, 1.2, 3.8], [1.55, 0.6, 2.3], 48] },
    from_above: { wide: true, look: [[0.3, 2.4, 4.6], [-0.1, 0.4, 1.1], 50] },
    picture: { wide: true, look: [[0.6, 1.4, 2.6], [-0.1, 1.45, 0], 38] },
    evening: { wide: true, evening: true },
  },
  kitchen: {
    whole: { wide: true },
    from_the_left: { view: 'left' },
    from_the_right: { view: 'right' },
    worktop: { view: 'near' },
    from_above: { wide: true, view: 'high' },
  },
  diningRoom: {
    whole: { wide: true },
    from_the_left: { view: 'left' },
    from_the_right: { view: 'right' },
    table: { view: 'near' },
    evening: { wide: true, evening: true },
  },
  study: {
    desk: { wide: true },
    shelf: { view: 'near' },
  },
};

/**
 * Puts an underscore before each capital and lowers it, so `livingRoom` becomes `living_room` and
 * the first sofa photo is named `homes/living_room_sofa`.
 */
const snake = name => name.replace(/[A-Z]/g, it => `_${it.toLowerCase()}`);

/**
 * Later spreads win: a preset may replace the seed, but its `view` and `wide` are reset before the
 * photo's options apply. `look` comes last and is set even when undefined, so a preset's camera
 * never leaks into a photo without one. Wide photos are 1440 by 1080, and the others swap the two
 * sides.
 */
export const HOME = Object.entries(PHOTOS).flatMap(([room, photos]) =>
  Object.entries(photos).map(([photo, { look, ...options }]) => ({
    name: `homes/${snake(room)}_${photo}`,
    room,
    style: STYLE,
    options: {
      seed: 7,
      ...ROOMS[room][STYLE],
      view: undefined,
      wide: false,
      ...options,
      look: look && { from: look[0], to: look[1], angle: look[2] },
    },
    size: options.wide ? [1440, 1080] : [1080, 1440],
  })),
);
