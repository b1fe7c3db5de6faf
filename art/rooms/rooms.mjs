/*
 * Builds a furnished room as a scene ready for rendering. The exported function at the end picks a
 * room function and a style; the room function creates a Room, whose constructor puts floor,
 * ceiling, walls, window and daylight on a fresh stage. The function then adds furniture to that
 * same stage and ends with finish, which settles the camera and returns the scene. Coordinates are
 * shared throughout: x is 0 in the middle of the room, y rises from the floor, and z runs from the
 * back wall at 0 towards the camera at about 5.
 */
import * as f from './furniture.mjs';
import {
  artwork,
  black,
  brass,
  fabric,
  lampLight,
  marble,
  mirror,
  outside,
  plain,
  planks,
  plaster,
  print,
  steel,
  tiles,
  wood,
} from './materials.mjs';
import { Stage } from './stage.mjs';

/** The colours and materials of the decoration styles. */
const STYLES = {
  cream: {
    wall: '#EFE7DA',
    panel: '#E6DACA',
    floor: ['planks', '#D9BD95'],
    wood: '#D8B98F',
    sofa: '#EFE8DC',
    pillows: ['#D9B99B', '#C9A27E', '#F3EEE4'],
    rug: ['#F1EBE0', '#DCCDB8', '#C9AE90'],
    art: ['#F2EBDF', '#D5A98A', '#B9876A', '#E0C4A8', '#8F6F5B'],
    curtain: '#F1EBE1',
    metal: brass,
    accent: '#DDB892',
    light: 'dome',
  },
  japandi: {
    wall: '#EDE8DF',
    panel: '#CBA77C',
    floor: ['planks', '#C79E6C'],
    wood: '#C39767',
    sofa: '#DCD5C8',
    pillows: ['#8E9C84', '#B7A690', '#6F7F6E'],
    rug: ['#E4DCCB', '#B9AA90', '#8E9C84'],
    art: ['#EFE9DD', '#6F7F6E', '#B7A690', '#3F4A42', '#D2B48C'],
    curtain: '#E9E3D6',
    metal: black,
    accent: '#8E9C84',
    light: 'paper',
  },
  modern: {
    wall: '#E4E4E2',
    panel: '#8E8F8F',
    floor: ['tiles', '#CFCCC6'],
    wood: '#7A5B43',
    sofa: '#8B8F93',
    pillows: ['#D7D9DA', '#C56B3E', '#3B4045'],
    rug: ['#D6D5D2', '#8B8F93', '#4A4F54'],
    art: ['#ECEBE8', '#C56B3E', '#2E3338', '#9AA0A4', '#D9B08C'],
    curtain: '#C9CACB',
    metal: black,
    accent: '#C56B3E',
    light: 'ring',
  },
  wabi: {
    wall: '#D3C5B3',
    panel: '#B9A791',
    floor: ['tiles', '#BEB0A0'],
    wood: '#6E5440',
    sofa: '#C8B8A3',
    pillows: ['#8C7762', '#A58C74', '#DDD1C1'],
    rug: ['#CBBBA6', '#A58C74', '#8C7762'],
    art: ['#D9CCBB', '#7C6753', '#A58C74', '#4A3D33', '#C0A98F'],
    curtain: '#D8CCBC',
    metal: black,
    accent: '#8C7762',
    light: 'paper',
  },
  luxury: {
    wall: '#E6E1DA',
    panel: '#54453B',
    floor: ['marble', '#EAE6E0'],
    wood: '#5B4234',
    sofa: '#D5CCC1',
    pillows: ['#2F4A53', '#B98F5A', '#E9E3DA'],
    rug: ['#DCD5CB', '#2F4A53', '#B9A78F'],
    art: ['#E9E4DB', '#2F4A53', '#B98F5A', '#7F9AA0', '#1F2C31'],
    curtain: '#B9AFA3',
    metal: brass,
    accent: '#2F4A53',
    light: 'globe',
  },
  french: {
    wall: '#F0ECE4',
    panel: '#F0ECE4',
    floor: ['herringbone', '#B98D5E'],
    wood: '#8A5F3D',
    sofa: '#5F7A66',
    pillows: ['#E8D3B9', '#C98A6B', '#F0E8DA'],
    rug: ['#EADFCB', '#A9674A', '#5F7A66'],
    art: ['#F0E6D5', '#5F7A66', '#C98A6B', '#D9B15F', '#34453B'],
    curtain: '#EFE6D8',
    metal: brass,
    accent: '#5F7A66',
    light: 'globe',
  },
  nordic: {
    wall: '#EEF0EF',
    panel: '#A9BCC4',
    floor: ['planks', '#E0C9A6'],
    wood: '#DDBE94',
    sofa: '#A9B8C2',
    pillows: ['#F2C14E', '#F1F1EE', '#6D8797'],
    rug: ['#F0EFEA', '#A9BCC4', '#6D8797'],
    art: ['#F4F2EC', '#F2C14E', '#6D8797', '#E58C6B', '#2F4552'],
    curtain: '#F0F1EF',
    metal: black,
    accent: '#6D8797',
    light: 'dome',
  },
  chinese: {
    wall: '#EBE3D5',
    panel: '#6B4630',
    floor: ['planks', '#8E6443'],
    wood: '#6B432C',
    sofa: '#E6DDCE',
    pillows: ['#B44A35', '#3F5A54', '#D9C5A4'],
    rug: ['#DED2BD', '#3F5A54', '#B44A35'],
    art: ['#F0E8D9', '#3F5A54', '#7C9188', '#2C3B38', '#B44A35'],
    curtain: '#E3D8C6',
    metal: black,
    accent: '#B44A35',
    light: 'paper',
  },
  sweet: {
    wall: '#F6E9E4',
    panel: '#EFC9BE',
    floor: ['planks', '#E3C6A0'],
    wood: '#E2C39B',
    sofa: '#F0C5BB',
    pillows: ['#F8F1EA', '#E39B8B', '#A9CDBF'],
    rug: ['#FBF3EC', '#F0C5BB', '#A9CDBF'],
    art: ['#FDF5EE', '#E39B8B', '#A9CDBF', '#F2C66D', '#8FA8C9'],
    curtain: '#FBEFEA',
    metal: brass,
    accent: '#A9CDBF',
    light: 'globe',
  },
};

/**
 * Functions rather than finished materials, so that a floor is made when a room asks for it. The
 * first entry of a style's floor pair must be a key here, because the constructor calls the result
 * of the lookup directly and an unknown key would throw.
 */
const FLOORS = {
  planks: hex => planks(hex),
  herringbone: hex => planks(hex, { herringbone: true }),
  tiles: hex => tiles(hex, [0.9, 0.9], { grout: '#AFAAA2', polish: 0.75, vary: 0.02 }),
  marble: hex => marble(hex, '#A79F94', { scale: 0.9 }),
};

/**
 * Made once when the module loads and shared by the shelves and stacks of books in all rooms.
 * Changing one of these materials in place would therefore change later pictures too.
 */
const BOOKS = ['#C8553D', '#2F4A53', '#E9DCC7', '#8E9C84', '#D9A566', '#F4F1EA', '#5B4B41', '#A9BCC4'].map(
  hex => plain(hex, { polish: 0.3 }),
);

/** Camera positions other than straight in front of the back wall. */
const VIEWS = {
  // Each view takes the look of the room function and returns just the fields it changes. Here the
  // camera and its target move in opposite directions, which turns the line of sight: a living
  // room look from x 0.35 to x 0.02 becomes one from -1.15 to 0.47.
  left: ({ from: [x, y, z], to }) => ({
    from: [x - 1.5, y + 0.1, z - 0.4],
    to: [to[0] + 0.45, to[1], to[2]],
  }),
  right: ({ from: [x, y, z], to }) => ({
    from: [x + 1.5, y + 0.1, z - 0.4],
    to: [to[0] - 0.45, to[1], to[2]],
  }),
  // Moves camera and target to the left together, so the direction changes little, and narrows the
  // angle to come closer: 52 becomes about 34.3. It is the one view that returns an angle; with
  // the others the room's own angle stays.
  near: ({ from: [x, y, z], to, angle }) => ({
    from: [x - 0.9, y - 0.05, z],
    to: [to[0] - 0.55, to[1] - 0.12, to[2]],
    angle: angle * 0.66,
  }),
  // The eye height is fixed at 2.35, whatever the room function chose, so a room with this view
  // needs a ceiling above that. Aiming at 0.55 and a little in front of the wall makes the camera
  // look down on the furniture.
  high: ({ from: [x, y, z], to }) => ({ from: [x + 0.4, 2.35, z], to: [to[0], 0.55, to[2] + 0.6] }),
};

/** The walls and windows of a room, and the objects that most rooms have. */
class Room {
  stage = new Stage();

  /**
   * A window value other than left, right or back gives a closed room: all three walls are solid,
   * no daylight is added and the sun stays unset. The view and look options are just stored here
   * and take effect in finish.
   */
  constructor(
    style,
    {
      width = 4.4,
      depth = 5.2,
      height = 2.75,
      window = 'left',
      seed = 1,
      evening = false,
      wide = false,
      view,
      look,
      floor,
    },
  ) {
    Object.assign(this, { style, width, depth, height, seed, evening, wide, view, windowSide: window });
    this.ownLook = look;
    const s = this.stage;
    const wall = plaster(style.wall);
    const white = plaster('#F7F5F1', 0.02);
    const [kind, hex] = style.floor;
    // The floor is wider than the room by 3 on each side and runs 0.5 past it at the back and
    // front, so its edges lie outside the walls. The style's floor is not built at all when the
    // caller passes a floor material.
    s.sheet(floor ?? FLOORS[kind](hex), [0, 0, depth / 2], [width + 6, 0, 0], [0, 0, depth + 1]);
    s.box(white, [0, height, depth / 2], [width, 0.1, depth], 0.002);
    // A recess along the ceiling, with indirect light.
    s.box(white, [0, height - 0.09, 0.2], [width, 0.09, 0.4], 0.004);
    // A window in the back wall brings its own pieces of wall, so the solid back wall is left out
    // then; it would close the opening.
    const inside = window === 'back' ? [] : [0];
    for (const at of inside) s.box(wall, [0, 0, at - 0.06], [width + 0.4, height, 0.12], 0.002);
    for (const side of ['left', 'right']) {
      // The walls are 0.12 thick and their centres lie 0.06 outside this x, so the inner faces
      // stand exactly at half the width. The skirting boards are 0.016 thick and shifted 0.008
      // inwards, which puts their backs on those faces.
      const x = side === 'left' ? -width / 2 : width / 2;
      if (window === side) this.#openWall(wall, x, side === 'left' ? 1 : -1);
      else s.box(wall, [x + (side === 'left' ? -0.06 : 0.06), 0, depth / 2], [0.12, height, depth], 0.002);
      s.box(white, [x + (side === 'left' ? 0.008 : -0.008), 0, depth / 2], [0.016, 0.08, depth], 0.002);
    }
    // The skirting board along the back is left out with a back window, since that opening starts
    // at 0.05 and a board 0.08 high would stand in front of its lower edge.
    if (window === 'back') this.#backWindow(wall);
    else s.box(white, [0, 0, 0.008], [width, 0.08, 0.016], 0.002);
  }

  get glow() {
    // A window in the back wall is in the picture. With full brightness it would make the rest of the room look dark.
    return this.windowSide === 'back' ? 1.5 : 3.2;
  }

  /**
   * In the evening the view outside gets a fixed, low brightness and darker colours, and the glow
   * that depends on the window's side is not used.
   */
  get scenery() {
    return this.evening ? outside(0.55, { sky: '#38506E', trees: '#26384A' }) : outside(this.glow);
  }

  /** A tall window in a side wall, with sunlight. */
  #openWall(wall, x, inward) {
    const { stage: s, depth, height } = this;
    // The opening follows the size of the room. With the default depth of 5.2 and height of 2.75
    // it runs from z 0.9 to 4.1 and from y 0.04 to 2.5. A depth of 2 or less would leave no
    // opening.
    const [from, to, sill, top] = [0.9, depth - 1.1, 0.04, height - 0.25];
    const out = x - inward * 0.06;
    // Builds a piece of wall from its edges, because a box wants the middle in x and z but the
    // bottom in y. Four pieces leave the opening free: one on each side of it, one below and one
    // above.
    const part = (z1, z2, y1, y2) => s.box(wall, [out, y1, (z1 + z2) / 2], [0.12, y2 - y1, z2 - z1], 0.002);
    part(-0.1, from, 0, height);
    part(to, depth, 0, height);
    part(from, to, 0, sill);
    part(from, to, top, height);
    // Compares with the imported brass material itself, so a copy of brass in a style would not
    // match and the frame would turn black.
    const frame = this.style.metal === brass ? plain('#F4F1EC') : black;
    for (const z of [from, (from * 2 + to) / 3, (from + to * 2) / 3, to])
      s.box(frame, [out, sill, z], [0.05, top - sill, 0.045], 0.004);
    for (const y of [sill, top - 0.05])
      s.box(frame, [out, y, (from + to) / 2], [0.05, 0.045, to - from], 0.004);
    // The picture of the outdoors hangs 1.6 behind the wall and is much larger than the window, so
    // that slanting views through the glass still meet it and not its edge.
    s.sheet(this.scenery, [x - inward * 1.6, 1.4, depth / 2], [0, 0, depth * 2.4], [0, 5, 0]);
    // The light covers the opening from 0.02 inside the wall's inner face, facing into the room.
    // That keeps the frame, which lies within the thickness of the wall, behind it.
    const middle = [x + inward * 0.02, (sill + top) / 2, (from + to) / 2];
    s.light(
      middle,
      [0, 0, to - from],
      [0, top - sill, 0],
      [inward, 0, 0],
      this.daylight,
      this.evening ? 0.7 : 5,
    );
    // The spread makes a new material with the extra flag and leaves the one returned by fabric as
    // it was. The curtains are turned by 90 degrees because they hang along a side wall; those of
    // the back window are not turned.
    const cloth = { ...fabric(this.style.curtain, 0.08), sheer: true };
    for (const z of [from - 0.12, to + 0.1])
      s.at([x + inward * 0.11, 0.02, z], 90, () =>
        f.curtain(s, cloth, { width: 0.62, height: height - 0.12 }),
      );
    // The direction points from the room out through the window and upwards, so its x must have
    // the opposite sign of inward. For a left window it is about -0.77, 0.58, 0.26 after scaling
    // to length 1. In the evening the field becomes false, which finish turns into null.
    this.sun = !this.evening && {
      to: unit([-inward * 1.25, 0.95, 0.42]),
      size: 0.035,
      colour: [5.6, 4.7, 3.6].map(it => it * 0.62),
    };
  }

  /**
   * Counterpart of the side window for the back wall, with the opening measured along x. At a
   * width of 4.4 it runs from -1.65 to 1.65. The sun's direction has a negative z here, since
   * outdoors lies behind the back wall.
   */
  #backWindow(wall) {
    const { stage: s, width, height } = this;
    const [left, right, sill, top] = [-width / 2 + 0.55, width / 2 - 0.55, 0.05, height - 0.3];
    const part = (x1, x2, y1, y2) => s.box(wall, [(x1 + x2) / 2, y1, -0.06], [x2 - x1, y2 - y1, 0.12], 0.002);
    part(-width / 2 - 0.1, left, 0, height);
    part(right, width / 2 + 0.1, 0, height);
    part(left, right, 0, sill);
    part(left, right, top, height);
    const frame = this.style.metal === brass ? plain('#F4F1EC') : black;
    // Four posts divide the opening into three equal parts, with the first and last on its edges:
    // -1.65, -0.55, 0.55 and 1.65 at a width of 4.4.
    for (let i = 0; i <= 3; i++)
      s.box(frame, [left + ((right - left) * i) / 3, sill, -0.06], [0.045, top - sill, 0.05], 0.004);
    for (const y of [sill, top - 0.045]) s.box(frame, [0, y, -0.06], [right - left, 0.045, 0.05], 0.004);
    s.sheet(this.scenery, [0, 1.6, -2], [width * 3, 0, 0], [0, 6, 0]);
    s.light(
      [0, (sill + top) / 2, 0.02],
      [right - left, 0, 0],
      [0, top - sill, 0],
      [0, 0, 1],
      this.daylight,
      this.evening ? 0.7 : 5,
    );
    const cloth = { ...fabric(this.style.curtain, 0.08), sheer: true };
    for (const x of [left - 0.12, right + 0.12])
      s.at([x, 0.02, 0.12], 0, () => f.curtain(s, cloth, { width: 0.7, height: height - 0.12 }));
    this.sun = !this.evening && {
      to: unit([0.62, 0.85, -1.05]),
      size: 0.035,
      colour: [5.6, 4.7, 3.6].map(it => it * 0.55),
    };
  }

  get daylight() {
    return this.evening ? [0.35, 0.5, 0.8] : [1.02, 1.04, 1.08];
  }

  /** A framed picture on the back wall. */
  art(x, y, width, height, { kind = 'shapes', seed = this.seed, z = 0.02, frame = this.style.wood } = {}) {
    const s = this.stage;
    s.box(
      typeof frame === 'string' ? wood(frame) : frame,
      [x, y - height / 2, z],
      [width + 0.04, height + 0.04, 0.03],
      0.004,
    );
    const [u, v] = [
      [width, 0, 0],
      [0, height, 0],
    ];
    // The front of the frame lies 0.015 before z, and the picture 0.002 before that, so the two
    // surfaces do not coincide. The print gets the same middle and edges as the sheet so that the
    // drawing fits it exactly.
    const middle = [x, y + 0.02, z + 0.017];
    s.sheet(print(middle, u, v, artwork(seed, this.style.art, kind)), middle, u, v);
  }

  /**
   * The rug starts 0.002 above the floor so that its underside does not coincide with it. A round
   * rug takes its radius from the width; the depth then just stretches the drawing, so both should
   * be equal for an undistorted pattern.
   */
  rug(x, z, width, depth, { kind = 'border', seed = this.seed, round = false } = {}) {
    const s = this.stage;
    const draw = artwork(seed, this.style.rug, kind);
    const cloth = print([x, 0, z], [width, 0, 0], [0, 0, depth], draw);
    if (round) s.pillar(cloth, [x, 0.002, z], width / 2, 0.014, { sides: 64 });
    else s.box(cloth, [x, 0.002, z], [width, 0.014, depth], 0.006);
  }

  /** Panels on the back wall, with narrow dark gaps between them. */
  panels(from, to, { material, height = this.height - 0.09, count = 4 } = {}) {
    const s = this.stage;
    // The panels share the stretch evenly and each gives up 0.006 for the gap: four panels over
    // 4.2 are 1.05 apart and 1.044 wide. The default height ends at the underside of the ceiling
    // recess.
    const each = (to - from) / count;
    // This black sheet lies in front of the plaster but behind the faces of the panels, which
    // reach to 0.024. It shows through the gaps and makes them dark.
    s.sheet(black, [(from + to) / 2, height / 2, 0.006], [to - from, 0, 0], [0, height, 0]);
    for (let i = 0; i < count; i++)
      s.box(
        material ?? wood(this.style.panel, 1),
        [from + each * (i + 0.5), 0.08, 0.012],
        [each - 0.006, height - 0.08, 0.024],
        0.003,
      );
  }

  /** Narrow vertical slats, as on a feature wall. */
  slats(from, to, material = wood(this.style.panel, 1)) {
    // Slats of 0.034 at steps of 0.055 leave gaps of 0.021. The first is centred on the start, and
    // the last may end short of the other side, as the step is not fitted to the length.
    for (let x = from; x < to; x += 0.055)
      this.stage.box(material, [x, 0, 0.018], [0.034, this.height - 0.09, 0.036], 0.003);
  }

  /** French wall mouldings. */
  mouldings(from, to, count = 3) {
    const s = this.stage;
    const paint = plaster(this.style.wall, 0.02);
    const each = (to - from) / count;
    // Each section gets a low frame and a tall one above it. The sections are 0.22 wider than the
    // frames, which keeps neighbours apart. At a room height of 2.75 the tall frame goes from 0.95
    // to 2.4, so it grows with the room and the low one does not.
    for (let i = 0; i < count; i++) {
      const x = from + each * (i + 0.5);
      const w = each - 0.22;
      for (const [y, h] of [
        [0.2, 0.55],
        [0.95, this.height - 1.3],
      ]) {
        // One pass draws two strips of the frame: -1 gives the left and the bottom one, 1 gives
        // the right and the top one. The top strip is lowered by its own thickness of 0.03 to end
        // at the frame's height.
        for (const side of [-1, 1]) {
          s.box(paint, [x + (side * w) / 2, y, 0.008], [0.03, h, 0.024], 0.008);
          s.box(paint, [x, side < 0 ? y : y + h - 0.03, 0.008], [w, 0.03, 0.024], 0.008);
        }
      }
    }
  }

  /**
   * Call this last, after all objects are on the stage. It changes the look it is given, in a
   * fixed order: the view, then the limit at the walls, then the wide factor, then the caller's
   * own look. An unknown or missing view changes nothing.
   */
  finish(look) {
    Object.assign(look, VIEWS[this.view]?.(look));
    const [x, ...place] = look.from;
    const side = this.width / 2 - 0.25;
    // Keeps the camera at least 0.25 from the side walls, as a view can push it through them. In a
    // bedroom 4.2 wide, the right view moves x from 0.75 to 2.25, and this brings it back to 1.85.
    look.from = [Math.min(Math.max(x, -side), side), ...place];
    if (this.wide) look.angle *= 0.8;
    // Comes last, so values from the caller replace everything computed before and are neither
    // limited nor scaled. A camera position given this way may lie outside the walls.
    Object.assign(look, this.ownLook);
    const ambient = this.evening ? [0.16, 0.13, 0.11] : [0.46, 0.45, 0.43];
    return this.stage.scene({ look, sun: this.sun || null, ambient });
  }
}

/**
 * Scales a vector to length 1. A vector of zeros would give NaN in every part.
 */
const unit = it => it.map(part => part / Math.hypot(...it));

/** Decorates the back wall to suit the style. */
function backWall(room, from, to, variant) {
  const { style } = room;
  // The French style gets mouldings whatever variant is asked for. It is recognised by being the
  // same object as the table entry, so styles must be passed on uncopied. A missing or unknown
  // variant leaves the plaster bare.
  if (style === STYLES.french || variant === 'mouldings') room.mouldings(from, to);
  else if (variant === 'slats') room.slats(from, to);
  else if (variant === 'panels') room.panels(from, to);
  else if (variant === 'stone')
    room.panels(from, to, {
      material: marble(style.panel, '#D9CDBB', { scale: 0.8, polish: 0.5 }),
      count: 2,
    });
}

const pillowsOf = style => style.pillows.map(hex => f.softCloth(hex));

/**
 * Like the other room functions, it puts its own sizes before the options, so the caller's values
 * win. Furniture has fixed positions and does not move with a changed width or depth, so large
 * changes need new positions too.
 */
function livingRoom(style, o) {
  const room = new Room(style, { width: 4.6, ...o });
  const { stage: s } = room;
  // Mirrors the arrangement for a window on the right. Positions multiplied by this swap sides,
  // and angles multiplied by it turn the other way, so the armchair stays on the window's side and
  // the plant opposite. A left or back window gives 1.
  const side = room.windowSide === 'right' ? -1 : 1;
  backWall(room, -2.3, 2.3, o.wall);
  room.rug(0.1 * side, 1.75, 2.9, 2.1, { kind: o.rug ?? 'border' });
  s.at([0.12 * side, 0, 0.62], 0, () =>
    f.sofa(s, {
      cloth: fabric(style.sofa),
      pillows: pillowsOf(style),
      width: 2.4,
      arms: o.arms ?? 'round',
      seats: o.seats ?? 2,
      legs: wood(style.wood, 1),
    }),
  );
  const top = o.table === 'stone' ? marble('#EFECE6', '#9A938A') : wood(style.wood);
  s.at([0.05, 0, 1.72], 0, () =>
    f.roundTable(s, {
      top,
      leg: o.table === 'stone' ? style.metal : top,
      radius: 0.46,
      height: 0.33,
      base: o.base ?? 'drum',
    }),
  );
  s.at([0.5 * side, 0, 2.1], 0, () =>
    f.roundTable(s, { top: plain(style.accent, { polish: 0.5 }), radius: 0.27, height: 0.42, base: 'stem' }),
  );
  // Things on the table repeat its height of 0.33 by hand. The branches start at 0.5, just below
  // the rim of the vase, which ends at 0.53. A new table height must be carried over to all three.
  s.at([-0.08, 0.33, 1.68], 20, () => f.stackOfBooks(s, BOOKS));
  s.at([0.16, 0.33, 1.62], 0, () =>
    f.vase(s, { body: plain('#F2EDE4', { polish: 0.7 }), height: 0.2, shape: 'round' }),
  );
  s.at([0.16, 0.5, 1.62], 0, () => f.branches(s, { height: 0.42, seed: room.seed, count: 4 }));
  s.at([1.72 * side, 0, 0.5], 0, () =>
    f.plant(s, { kind: o.plant ?? 'fig', height: 1.7, seed: room.seed, pot: plain(o.pot ?? '#EAE4DA') }),
  );
  s.at([-1.62 * side, 0, 0.45], 0, () =>
    f.floorLamp(s, { metal: style.metal, shade: plain('#EFE6D6'), kind: 'drum' }),
  );
  s.at([-1.45 * side, 0, 2.2], 62 * side, () =>
    f.armchair(s, { cloth: fabric(o.chair ?? style.accent), legs: wood(style.wood, 1) }),
  );
  // Two pictures get different seeds, so that their drawings can differ. The single picture is
  // left out with a back window, where there is no wall to hang it on.
  if (o.art === 'pair') {
    for (const x of [-0.42, 0.42])
      room.art(x + 0.12 * side, 1.6, 0.58, 0.78, { seed: room.seed + (x > 0 ? 4 : 0), kind: o.artKind });
  } else if (o.art !== 'none' && o.window !== 'back')
    room.art(0.12 * side, 1.62, 1.25, 0.82, { kind: o.artKind ?? 'shapes' });
  if (o.pendant !== false)
    s.at([0.05, room.height, 1.7], 0, () =>
      f.pendant(s, { kind: style.light, metal: style.metal, shade: plain(style.accent), drop: 0.55 }),
    );
  return room.finish({
    from: [o.eye ?? 0.35 * side, 1.22, 5.05],
    to: [0.02, 1.12, 0],
    angle: 52,
    shift: -0.06,
  });
}

function tvWall(style, o) {
  const room = new Room(style, { width: 4.6, ...o });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  backWall(room, -1.5, 1.5, o.wall ?? 'stone');
  for (const x of [-1.9, 1.9])
    s.at([x, 0, 0.17], 0, () =>
      f.shelf(s, {
        body: wood(style.wood, 1),
        width: 0.76,
        height: 2.6,
        rows: 6,
        seed: x > 0 ? 2 : 5,
        colours: BOOKS,
      }),
    );
  s.at([0, 0, 0.24], 0, () =>
    f.sideboard(s, {
      body: wood(style.wood),
      width: 2.9,
      height: 0.32,
      doors: 4,
      floating: true,
      handle: style.metal,
    }),
  );
  // The screen spans z 0.04 to 0.08 and so stands clear of the wall panels, which end at 0.024.
  s.box(black, [0, 0.92, 0.06], [1.66, 0.94, 0.04], 0.008);
  s.box(lampLight, [0, 0.2, 0.2], [2.7, 0.01, 0.02], 0.002);
  // A warm light facing down beside the glowing strip, which is the visible part of this lighting.
  // If the strip moves, the light must move with it.
  s.light([0, 0.22, 0.3], [2.6, 0, 0], [0, 0, 0.03], [0, -1, 0], [1, 0.82, 0.58], 3);
  room.rug(0, 2.1, 2.8, 2, { kind: o.rug ?? 'lines' });
  s.at([0, 0, 2.0], 0, () =>
    f.table(s, { top: marble('#F0EDE8'), legs: style.metal, width: 1.2, depth: 0.65, height: 0.36 }),
  );
  s.at([0.2, 0.36, 2.0], 0, () => f.bowl(s, plain(style.accent, { polish: 0.6 })));
  s.at([-0.25, 0.36, 1.95], 8, () => f.stackOfBooks(s, BOOKS));
  s.at([-1.35 * side, 0, 1.9], 75 * side, () =>
    f.armchair(s, { cloth: fabric(style.sofa), legs: wood(style.wood, 1) }),
  );
  s.at([1.5 * side, 0, 2.45], -112 * side, () =>
    f.sofa(s, { cloth: fabric(style.sofa), pillows: pillowsOf(style).slice(0, 2), width: 2 }),
  );
  s.at([-0.95, 0.57, 0.22], 0, () => f.vase(s, { body: plain('#EDE6DA'), height: 0.3 }));
  s.at([-0.95, 0.82, 0.22], 0, () => f.branches(s, { height: 0.6, seed: room.seed }));
  s.at([0, room.height, 2], 0, () => f.pendant(s, { kind: 'ring', metal: style.metal, drop: 0.5 }));
  return room.finish({ from: [-0.5 * side, 1.3, 5.1], to: [0.05 * side, 1.1, 0], angle: 52, shift: -0.05 });
}

function bedroom(style, o) {
  const room = new Room(style, { width: 4.2, ...o });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  backWall(room, -2.1, 2.1, o.wall ?? 'panels');
  // Bed, rug, bedside tables, lamps and the picture share this shift, so they stay in line with
  // each other when the room is mirrored.
  const offset = 0.1 * side;
  room.rug(offset, 1.75, 3, 2, { kind: o.rug ?? 'border' });
  s.at([offset, 0, 0.12], 0, () =>
    f.bed(s, {
      frame: wood(style.wood),
      head: fabric(o.head ?? style.sofa),
      sheet: fabric('#F5F2EC', 0.05),
      blanket: fabric(o.blanket ?? '#F0EAE0', 0.08),
      throwCloth: fabric(style.accent, 0.3, 0.012),
      pillows: [fabric('#F7F4EF', 0.05), f.softCloth(style.pillows[0])],
    }),
  );
  for (const x of [-1, 1]) {
    s.at([offset + x * 1.38, 0, 0.26], 0, () =>
      f.nightstand(s, { body: wood(style.wood), handle: style.metal }),
    );
    // Lamps hanging from the ceiling take the place of the table lamps, so the bedside tables stay
    // free. The table lamps stand at 0.5, which must agree with the height of the tables.
    if (o.hanging)
      s.at([offset + x * 1.38, room.height, 0.3], 0, () =>
        f.pendant(s, { kind: 'globe', metal: style.metal, drop: 1.45 }),
      );
    else
      s.at([offset + x * 1.38, 0.5, 0.24], 0, () =>
        f.tableLamp(s, { body: plain(x > 0 ? '#EFE8DC' : style.accent, { polish: 0.6 }) }),
      );
  }
  if (o.art !== 'none' && o.window !== 'back')
    room.art(offset, 1.72, 1.05, 0.62, { kind: o.artKind ?? 'hills' });
  s.at([-1.5 * side, 0, 2.5], 48 * side, () =>
    f.armchair(s, { cloth: fabric(style.pillows[1]), legs: wood(style.wood, 1) }),
  );
  s.at([1.72 * side, 0, 1.3], 0, () =>
    f.plant(s, { kind: o.plant ?? 'olive', height: 1.5, seed: room.seed + 3 }),
  );
  s.at([offset, room.height, 1.9], 0, () =>
    f.pendant(s, { kind: style.light, metal: style.metal, shade: plain(style.accent), drop: 0.4 }),
  );
  return room.finish({ from: [0.75 * side, 1.35, 5.0], to: [0, 0.95, 0.2], angle: 50, shift: -0.02 });
}

function diningRoom(style, o) {
  const room = new Room(style, { width: 4.2, ...o });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  backWall(room, -2.1, 2.1, o.wall);
  const chairs = {
    frame: style.metal === brass ? wood(style.wood, 1) : style.metal,
    cloth: fabric(o.chair ?? style.accent),
  };
  room.rug(0, 1.85, 2.9, 2.3, { kind: 'border' });
  const top = o.table === 'stone' ? marble('#F1EEE9', '#8F8981') : wood(style.wood);
  if (o.round) {
    s.at([0, 0, 1.85], 0, () => f.roundTable(s, { top, leg: top, radius: 0.66, height: 0.75, base: 'stem' }));
    for (const a of [35, 145, 215, 325]) {
      const t = (a * Math.PI) / 180;
      s.at([Math.cos(t) * 0.86, 0, 1.85 - Math.sin(t) * 0.86], a - 270, () => f.chair(s, chairs));
    }
  } else {
    s.at([0, 0, 1.85], 0, () => f.table(s, { top, legs: chairs.frame, width: 1.8, depth: 0.9, slab: 0.04 }));
    for (const x of [-0.46, 0.46]) {
      s.at([x, 0, 1.25], 0, () => f.chair(s, chairs));
      s.at([x + 0.03, 0, 2.5], 176, () => f.chair(s, chairs));
    }
  }
  s.at([0.05, 0.745, 1.8], 0, () => f.vase(s, { body: plain('#EFE9DF', { polish: 0.7 }), height: 0.26 }));
  s.at([0.05, 0.96, 1.8], 0, () =>
    f.branches(s, { height: 0.62, seed: room.seed, bloom: plain(o.bloom ?? '#7E9A6B') }),
  );
  s.at([-0.42, 0.745, 1.95], 0, () => f.bowl(s, plain(style.pillows[1], { polish: 0.6 })));
  for (const x of [0.4, 0.52])
    s.at([x, 0.745, 1.9 + (x - 0.4)], 0, () => f.cup(s, plain('#F3EFE8', { polish: 0.8 })));
  // One large lamp hangs over a round table, three in a row over a long one. Some lamp kinds are
  // replaced: over the long table a ring becomes a dome and paper becomes a globe, while over the
  // round one a globe becomes a dome.
  if (o.round)
    s.at([0, room.height, 1.85], 0, () =>
      f.pendant(s, {
        kind: style.light === 'globe' ? 'dome' : style.light,
        metal: style.metal,
        shade: plain(style.accent),
        drop: 0.95,
      }),
    );
  else
    for (const x of [-0.5, 0, 0.5])
      s.at([x, room.height, 1.85], 0, () =>
        f.pendant(s, {
          kind: style.light === 'ring' ? 'dome' : style.light === 'paper' ? 'globe' : style.light,
          metal: style.metal,
          shade: plain(style.accent),
          drop: 1,
        }),
      );
  s.at([-0.35 * side, 0, 0.28], 0, () =>
    f.sideboard(s, { body: wood(style.wood), width: 1.8, height: 0.62, handle: style.metal }),
  );
  s.at([-0.95 * side, 0.74, 0.26], 0, () => f.tableLamp(s, { body: plain(style.accent, { polish: 0.6 }) }));
  s.at([0.12 * side, 0.74, 0.26], 0, () => f.stackOfBooks(s, BOOKS));
  room.art(-0.25 * side, 1.62, 0.95, 0.72, { kind: o.artKind ?? 'shapes' });
  s.at([1.55 * side, 0, 0.5], 0, () => f.plant(s, { kind: o.plant ?? 'palm', height: 1.6, seed: room.seed }));
  return room.finish({ from: [0.6 * side, 1.42, 5.0], to: [0, 1.02, 0.6], angle: 50, shift: -0.02 });
}

function kitchen(style, o) {
  const room = new Room(style, { width: 3.8, floor: o.floor, ...o });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  const front = o.fronts ? plain(o.fronts, { polish: 0.35, rough: 0.3 }) : wood(style.wood, 1);
  const splash =
    o.splash === 'stone'
      ? marble('#EFECE7', '#8D8880')
      : tiles(o.tile ?? '#F2EEE7', [0.15, 0.075], { shifted: true, vary: 0.08 });
  const top = marble('#F2F0EB', '#A29B92', { polish: 0.8 });
  s.at([0, 0, 0.3], 0, () =>
    f.kitchenRow(s, {
      front,
      top,
      width: 3.6,
      handle: style.metal,
      upper: o.upper ? plain(o.upper, { polish: 0.3 }) : front,
      splash,
    }),
  );
  if (o.island !== false) {
    s.box(
      o.islandFront ? plain(o.islandFront, { polish: 0.3 }) : front,
      [0, 0, 2.15],
      [1.9, 0.86, 0.72],
      0.008,
    );
    // The slab lies on the island and ends at 0.905, which is the height where the bowl and the
    // vase stand. The branches start at 1.12, inside the vase that ends at 1.165.
    s.box(top, [0, 0.86, 2.2], [2.05, 0.045, 0.95], 0.008);
    for (const x of [-0.5, 0.25])
      s.at([x, 0, 2.82], 180, () => f.stool(s, { frame: style.metal, cloth: fabric(style.accent) }));
    for (const x of [-0.45, 0.45])
      s.at([x, room.height, 2.15], 0, () =>
        f.pendant(s, {
          kind: style.light === 'globe' ? 'globe' : 'dome',
          metal: style.metal,
          shade: plain(style.accent),
          drop: 0.95,
        }),
      );
    s.at([0.5, 0.905, 2.1], 0, () => f.bowl(s, plain(style.pillows[0], { polish: 0.6 })));
    // Three oranges at different spots in the bowl. The profile is a list of radius and height; it
    // begins and ends with radius 0, which closes the shape at both ends.
    for (const [x, z] of [
      [0.47, 2.08],
      [0.54, 2.12],
      [0.5, 2.15],
    ])
      s.lathe(
        plain('#D98A3D', { polish: 0.4 }),
        [x, 0.93, z],
        [
          [0, 0],
          [0.03, 0.012],
          [0.036, 0.036],
          [0.02, 0.062],
          [0, 0.066],
        ],
      );
    s.at([-0.55, 0.905, 2.1], 0, () =>
      f.vase(s, { body: plain('#E9E3D9', { polish: 0.7 }), height: 0.26, shape: 'tall' }),
    );
    s.at([-0.55, 1.12, 2.1], 0, () => f.branches(s, { height: 0.5, seed: room.seed }));
  }
  // Three jars on the worktop, each 0.035 lower than the one before: 0.2, 0.165 and 0.13. They
  // stay on the left, at x -0.95, -1.07 and -1.2, also when the room is mirrored.
  for (const [i, x] of [0.35, 0.47, 0.6].entries())
    s.pillar(
      plain(['#E8D9C2', '#C9A27E', '#F1ECE3'][i]),
      [x * -1 - 0.6, 0.895, 0.16],
      0.045,
      0.2 - i * 0.035,
    );
  s.at([1.45 * side, 0.895, 0.2], 0, () =>
    f.plant(s, { kind: 'palm', height: 0.5, seed: 8, pot: plain('#EDE6DA') }),
  );
  return room.finish({ from: [0.55 * side, 1.4, 5.0], to: [0, 1.08, 0.3], angle: 48, shift: -0.02 });
}

function bathroom(style, o) {
  const wallTiles = tiles(o.tile ?? style.panel, o.size ?? [0.6, 1.2], {
    grout: o.grout ?? '#B8B1A6',
    polish: 0.6,
    vary: 0.04,
    shifted: o.shifted,
  });
  const room = new Room(style, {
    width: 3.4,
    depth: 4.4,
    floor: tiles(o.ground ?? '#D8D1C6', [0.6, 0.6], { grout: '#B8B1A6', polish: 0.8 }),
    ...o,
  });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  // The tiles cover the wall up to 2.66, the underside of the ceiling recess at the default
  // height, or up to 1.25 in the half version. Objects on this wall must lie in front of z 0.02,
  // the face of the tiles.
  s.box(wallTiles, [0, 0, 0.01], [3.4, o.half ? 1.25 : 2.66, 0.02], 0.002);
  s.at([-0.72 * side, 0, 0.28], 0, () =>
    f.basin(s, {
      body: plain('#FAF8F4', { polish: 1, rough: 0.03 }),
      top: marble('#F1EEE9'),
      front: wood(style.wood),
      handle: style.metal,
      width: 1.2,
    }),
  );
  if (o.roundMirror) {
    s.at([-0.72 * side, 0, 0], 0, () => {
      // Here u runs once around the circle and v from the inner to the outer edge, giving a
      // glowing ring from radius 0.4 to 0.43. The mirror disc below fills the inside with the same
      // radius and lies 0.005 further forward.
      s.surface(
        lampLight,
        (u, v) => [
          Math.cos(u * 6.2832) * (0.4 + v * 0.03),
          1.65 + Math.sin(u * 6.2832) * (0.4 + v * 0.03),
          0.04,
        ],
        64,
        1,
      );
      s.surface(
        mirror,
        (u, v) => [Math.cos(u * 6.2832) * v * 0.4, 1.65 + Math.sin(u * 6.2832) * v * 0.4, 0.045],
        64,
        1,
      );
    });
  } else {
    s.box(style.metal, [-0.72 * side, 1.22, 0.035], [0.84, 0.98, 0.03], 0.03);
    // Its middle at 1.71 is that of the frame, which starts at 1.22 and is 0.98 high. The mirror
    // is 0.04 smaller both ways, leaving a border of 0.02.
    s.sheet(mirror, [-0.72 * side, 1.71, 0.054], [0.8, 0, 0], [0, 0.94, 0]);
  }
  // The lamps hang 0.58 to either side of -0.72, the middle of the basin and mirror, so all of
  // them must be moved together.
  for (const x of [-1.3, -0.14])
    s.at([x * side, 2.5, 0.16], 0, () => f.pendant(s, { kind: 'globe', metal: style.metal, drop: 0.62 }));
  s.at([0.82 * side, 0, 1.35], 84, () => f.bathtub(s, plain('#FBFAF7', { polish: 1, rough: 0.04 })));
  s.tube(
    style.metal,
    [
      [1.4 * side, 0, 1.1],
      [1.4 * side, 0.85, 1.1],
      [1.32 * side, 0.95, 1.1],
      [1.12 * side, 0.88, 1.1],
    ],
    0.013,
    { fine: 8 },
  );
  s.at([-0.15 * side, 0, 1.75], 10, () =>
    f.roundTable(s, { top: wood(style.wood), radius: 0.17, height: 0.45, base: 'legs' }),
  );
  // Three folded towels on the small table. Each is 0.05 thick and starts 0.05 higher than the
  // last, from the table top at 0.45.
  for (let i = 0; i < 3; i++)
    s.box(
      fabric(['#F5F1E9', style.pillows[1], '#EAE2D5'][i], 0.3, 0.01),
      [-0.15 * side, 0.45 + i * 0.05, 1.75],
      [0.24, 0.05, 0.19],
      0.022,
      0.004,
    );
  s.at([1.25 * side, 0, 0.35], 0, () =>
    f.plant(s, { kind: o.plant ?? 'palm', height: 1.35, seed: room.seed }),
  );
  s.at([-1.15 * side, 0.81, 0.3], 0, () =>
    f.vase(s, { body: plain(style.accent, { polish: 0.6 }), height: 0.18 }),
  );
  s.at([-1.15 * side, 0.96, 0.3], 0, () => f.branches(s, { height: 0.3, seed: 4, count: 4 }));
  return room.finish({ from: [0.15 * side, 1.4, 4.3], to: [-0.05 * side, 1.08, 0], angle: 54, shift: -0.03 });
}

function study(style, o) {
  const room = new Room(style, { width: 4, ...o });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  backWall(room, -2, 2, o.wall);
  // Two shelves of 0.96 at steps of 0.98 stand side by side with a gap of 0.02. Different seeds
  // keep their contents from being filled from the same number.
  for (const i of [0, 1])
    s.at([(-1.45 + i * 0.98) * side, 0, 0.17], 0, () =>
      f.shelf(s, {
        body: wood(style.wood, 1),
        width: 0.96,
        height: 2.5,
        rows: 6,
        seed: room.seed + i * 3,
        colours: BOOKS,
      }),
    );
  room.rug(0.2 * side, 2, 2.6, 1.9, { kind: o.rug ?? 'border' });
  s.at([0.55 * side, 0, 1.5], 0, () =>
    f.table(s, { top: wood(style.wood), legs: style.metal, width: 1.6, depth: 0.72 }),
  );
  s.at([0.6 * side, 0, 0.85], 4, () => f.chair(s, { frame: style.metal, cloth: fabric(style.accent) }));
  s.at([1.15 * side, 0.74, 1.42], 0, () => f.tableLamp(s, { body: plain(style.accent, { polish: 0.6 }) }));
  s.box(steel, [0.5 * side, 0.742, 1.5], [0.32, 0.014, 0.22], 0.006);
  // The screen of the laptop starts at the edge of the keyboard that faces the camera and leans
  // 0.06 further that way. The chair stands on the far side of the desk, so the screen opens
  // towards the person sitting there.
  s.at([0.5 * side, 0.752, 1.62], 0, () =>
    s.surface(steel, (u, v) => [(u - 0.5) * 0.32, v * 0.2, v * 0.06], 1, 1),
  );
  s.at([0.0, 0.74, 1.45], 12, () => f.stackOfBooks(s, BOOKS));
  room.art(1.05 * side, 1.62, 0.72, 0.95, { kind: o.artKind ?? 'lines' });
  s.at([-1.25 * side, 0, 2.3], 58 * side, () =>
    f.armchair(s, { cloth: fabric(style.sofa), legs: wood(style.wood, 1) }),
  );
  s.at([1.6 * side, 0, 0.45], 0, () => f.plant(s, { kind: o.plant ?? 'fig', height: 1.5, seed: room.seed }));
  s.at([0.4 * side, room.height, 1.6], 0, () =>
    f.pendant(s, { kind: style.light, metal: style.metal, shade: plain(style.accent), drop: 0.5 }),
  );
  return room.finish({ from: [-0.3 * side, 1.36, 5.0], to: [0.05, 1.05, 0.2], angle: 49, shift: -0.03 });
}

function childrensRoom(style, o) {
  const room = new Room(style, { width: 4, ...o });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  s.box(plaster(style.panel, 0.03), [0, 0, 0.006], [4, 1.3, 0.012], 0.002);
  room.rug(0.3 * side, 2.2, 1.9, 1.9, { kind: 'shapes', round: true });
  s.at([-0.6 * side, 0, 0.14], 0, () =>
    f.bed(s, {
      frame: wood(style.wood),
      head: wood(style.wood),
      sheet: fabric('#FBF8F3', 0.05),
      blanket: fabric(o.blanket ?? style.pillows[2], 0.08),
      throwCloth: fabric(style.accent, 0.2),
      pillows: [fabric('#FCFAF6', 0.05), f.softCloth(style.pillows[1])],
      width: 1.25,
    }),
  );
  // A frame in the shape of a house around the bed.
  const beam = wood(style.wood, 1);
  // The middle of the bed, repeated here because the beams are drawn in room coordinates and not
  // inside the bed's own placement. Moving the bed means changing this value as well.
  const x0 = -0.6 * side;
  for (const z of [0.12, 2.24]) {
    for (const x of [-0.72, 0.72]) s.box(beam, [x0 + x, 0, z], [0.06, 1.5, 0.06], 0.008);
    // Two sloping beams meet above the middle of the bed at 2.1, at the head and again at the
    // foot. The beam drawn after the loop joins both gables as the ridge.
    for (const x of [-1, 1])
      s.tube(
        beam,
        [
          [x0 + x * 0.76, 1.47, z],
          [x0, 2.1, z],
        ],
        0.034,
      );
  }
  s.tube(
    beam,
    [
      [x0, 2.08, 0.1],
      [x0, 2.08, 2.26],
    ],
    0.03,
  );
  s.at([1.25 * side, 0, 0.17], 0, () =>
    f.shelf(s, {
      body: wood(style.wood, 1),
      width: 1.1,
      height: 1.1,
      rows: 3,
      seed: room.seed,
      colours: BOOKS,
    }),
  );
  for (const [i, hex] of style.pillows.entries())
    s.lathe(
      plain(hex, { polish: 0.3 }),
      [(0.95 + i * 0.24) * side, 1.1, 0.18],
      [
        [0, 0],
        [0.06, 0],
        [0.075 - i * 0.01, 0.1],
        [0.04, 0.2],
        [0, 0.22],
      ],
    );
  s.at([0.5 * side, 0, 2.15], 0, () =>
    f.roundTable(s, { top: wood(style.wood), radius: 0.34, height: 0.45, base: 'legs' }),
  );
  // A teddy bear.
  s.at([1.15 * side, 0, 1.25], -25 * side, () => {
    const plush = fabric('#C79B72', 0.4, 0.012);
    // Takes the middle of the ball, while the lathe builds upwards from the bottom, hence y minus
    // r. The body with radius 0.22 around 0.24 goes from 0.02 to 0.46, and the head starts at
    // 0.39, so the two overlap and leave no gap.
    const ball = (x, y, z, r, material = plush) =>
      s.lathe(
        material,
        [x, y - r, z],
        [
          [0, 0],
          [r * 0.7, r * 0.28],
          [r, r],
          [r * 0.7, r * 1.72],
          [0, r * 2],
        ],
        { fine: 4 },
      );
    ball(0, 0.24, 0, 0.22);
    ball(0, 0.56, 0.02, 0.17);
    // Ears, arms, legs and eyes are made in pairs by changing the sign of x. The eyes sit at the
    // surface of the head, so a change of its size or place must be followed by them.
    for (const x of [-1, 1]) {
      ball(x * 0.13, 0.7, 0, 0.06);
      ball(x * 0.2, 0.32, 0.1, 0.08);
      ball(x * 0.15, 0.09, 0.2, 0.09);
      ball(x * 0.06, 0.59, 0.175, 0.013, black);
    }
    ball(0, 0.52, 0.16, 0.065, fabric('#E9D3B8'));
    ball(0, 0.545, 0.218, 0.018, black);
  });
  // The seeds are 3 apart, so the three pictures are drawn from different numbers. The middle one
  // hangs 0.06 higher for a looser row.
  for (const [i, x] of [0.75, 1.25, 1.7].entries())
    room.art(x * side, 1.75 + (i % 2) * 0.06, 0.34, 0.44, { seed: room.seed + i * 3 });
  s.at([0.35 * side, room.height, 1.8], 0, () => f.pendant(s, { kind: 'paper', drop: 0.4 }));
  return room.finish({
    from: [0.5 * side, 1.25, 5.0],
    to: [0.05 * side, 0.95, 0.1],
    angle: 49,
    shift: -0.02,
  });
}

function dressingRoom(style, o) {
  const room = new Room(style, { width: 3.8, depth: 4.6, ...o });
  const { stage: s } = room;
  const side = room.windowSide === 'right' ? -1 : 1;
  // Wardrobes of 1.24 at steps of 1.27 leave narrow gaps. The five picture colours and three
  // cushion colours make a list of eight, and each wardrobe takes six, starting one further along.
  // The third uses entries 2 to 7 and so reaches exactly the end.
  for (const i of [0, 1, 2]) {
    s.at([-1.27 + i * 1.27, 0, 0.3], 0, () =>
      f.wardrobe(s, {
        body: wood(style.wood, 1),
        width: 1.24,
        clothes: [...style.art, ...style.pillows].slice(i, i + 6).map(hex => fabric(hex, 0.1)),
        bags: fabric(style.pillows[i % 3]),
      }),
    );
  }
  room.rug(0, 2.2, 2.2, 1.6, { kind: 'border' });
  s.at([0.1 * side, 0, 2.1], 0, () => {
    s.box(fabric(style.sofa), [0, 0.14, 0], [1.15, 0.3, 0.55], 0.07, 0.02);
    // The legs are 0.16 high and the seat starts at 0.14, so they reach a little into it. The seat
    // ends at 0.44, just under the folded cloth placed at 0.45.
    for (const x of [-1, 1])
      for (const z of [-1, 1]) s.pillar(style.metal, [x * 0.48, 0, z * 0.2], 0.014, 0.16);
  });
  s.at([0.3 * side, 0.45, 2.1], 24, () =>
    s.box(f.softCloth(style.accent), [0, 0, 0], [0.36, 0.06, 0.28], 0.025, 0.01),
  );
  s.at([-1.45 * side, 0, 1.6], 62 * side, () => {
    s.box(style.metal, [0, 0, -0.02], [0.66, 1.85, 0.03], 0.02);
    // The glass is centred at half the frame's height of 1.85 and lies just in front of the frame,
    // whose face is at -0.005 in these local coordinates.
    s.sheet(mirror, [0, 0.925, 0.002], [0.61, 0, 0], [0, 1.79, 0]);
  });
  s.at([0, room.height, 2], 0, () => f.pendant(s, { kind: 'ring', metal: style.metal, drop: 0.45 }));
  return room.finish({ from: [0.35 * side, 1.35, 4.6], to: [0, 1.1, 0], angle: 54, shift: -0.02 });
}

/**
 * The function names are also the names that callers pass in, so renaming a function renames the
 * room for them. An unknown room name throws when it is called, and an unknown style fails as soon
 * as the room reads a colour from it.
 */
const ROOMS = {
  livingRoom,
  tvWall,
  bedroom,
  diningRoom,
  kitchen,
  bathroom,
  study,
  childrensRoom,
  dressingRoom,
};

/** The scene of a picture: a room in a style, varied by `options`. */
export const furnish = (room, style, options = {}) => ROOMS[room](STYLES[style], options);
