/*
 * Generates short looping vector animations and writes them as compressed protobuf files. The
 * helpers for shapes return plain objects in the form of the schema below, and `movie` samples the
 * motion of its sprites at fixed steps into frames. This happens when the module loads;
 * `writeAnimations` only encodes, compresses and stores the results. A motion must give the same
 * picture at time 1 as at time 0, or the loop jumps.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { deflateSync } from 'node:zlib';

import protobuf from 'protobufjs';

/**
 * Players find fields by number, not by name, so the numbers and their gaps must stay as they are.
 */
const { root } = protobuf.parse(`
  syntax = "proto3";
  message MovieEntity { string version = 1; MovieParams params = 2; repeated SpriteEntity sprites = 4; }
  message MovieParams { float viewBoxWidth = 1; float viewBoxHeight = 2; int32 fps = 3; int32 frames = 4; }
  message SpriteEntity { string imageKey = 1; repeated FrameEntity frames = 2; }
  message FrameEntity { float alpha = 1; Layout layout = 2; Transform transform = 3; repeated ShapeEntity shapes = 5; }
  message Layout { float x = 1; float y = 2; float width = 3; float height = 4; }
  message Transform { float a = 1; float b = 2; float c = 3; float d = 4; float tx = 5; float ty = 6; }
  message ShapeEntity {
    int32 type = 1;
    ShapeArgs shape = 2;
    RectArgs rect = 3;
    EllipseArgs ellipse = 4;
    ShapeStyle styles = 10;
  }
  message ShapeArgs { string d = 1; }
  message RectArgs { float x = 1; float y = 2; float width = 3; float height = 4; float cornerRadius = 5; }
  message EllipseArgs { float x = 1; float y = 2; float radiusX = 3; float radiusY = 4; }
  message ShapeStyle { Color fill = 1; Color stroke = 2; float strokeWidth = 3; int32 lineCap = 4; int32 lineJoin = 5; }
  message Color { float r = 1; float g = 2; float b = 3; float a = 4; }
`);
const MovieEntity = root.lookupType('MovieEntity');

const FPS = 60;
/**
 * Stands in for the shapes in later frames and tells the player to keep those of the frame before,
 * so that outlines are stored once.
 */
const KEEP = { type: 3 };
const ROUND = { lineCap: 1, lineJoin: 1 };

const TEAL = '#35C4C4';
const LIGHT_TEAL = '#53D5CC';
const CORAL = '#FF8F7A';
const WHITE = '#FFFFFF';

// Shapes.

const color = (hex, a = 1) => ({
  r: parseInt(hex.slice(1, 3), 16) / 255,
  g: parseInt(hex.slice(3, 5), 16) / 255,
  b: parseInt(hex.slice(5, 7), 16) / 255,
  a,
});
const filled = (hex, alpha) => ({ fill: color(hex, alpha) });
const line = (hex, strokeWidth, alpha) => ({ stroke: color(hex, alpha), strokeWidth, ...ROUND });
const path = (d, styles) => ({ type: 0, shape: { d }, styles });
const dot = (radius, styles) => ({
  type: 2,
  ellipse: { x: 0, y: 0, radiusX: radius, radiusY: radius },
  styles,
});

/**
 * The arc is centred on the top of the circle, with half its angle on either side. A radius of 27
 * and 80 degrees give x = 17.355 and y = -20.683. The large-arc flag is 0, so this works only up
 * to 180 degrees.
 */
function arc(radius, degrees, styles) {
  const half = (degrees * Math.PI) / 360;
  const [x, y] = [radius * Math.sin(half), -radius * Math.cos(half)].map(it => it.toFixed(3));
  return path(`M${-x} ${y} A${radius} ${radius} 0 0 1 ${x} ${y}`, styles);
}

const HEART = 'M0 7 C-9 1 -8 -6 -4 -6 C-1.6 -6 -0.4 -4.4 0 -3.4 C0.4 -4.4 1.6 -6 4 -6 C8 -6 9 1 0 7 Z';
const HOUSE = 'M-9 0 L0 -8.5 L9 0 M-6.5 -1 L-6.5 8 L6.5 8 L6.5 -1';
const TRIANGLE = 'M-4.5 -7 L7 0 L-4.5 7 Z';

// Motion: each sprite is drawn around its own centre. `move` returns its position for a time from 0 to 1.

const wave = (time, phase = 0) => Math.sin((time + phase) * 2 * Math.PI);
/** 0 at both ends of the loop, 1 in its middle. */
const swell = (time, phase = 0) => (1 - Math.cos((time + phase) * 2 * Math.PI)) / 2;
const fraction = time => time - Math.floor(time);

/** Rounds a number to few binary digits, so that the file compresses well. Adding 0 turns -0 into 0. */
const short = (value, places = 512) => Math.round(value * places) / places + 0;

/**
 * A sprite without `move` rests in the middle. Time is `frame / frames` and never reaches 1: 1.2
 * seconds make 72 frames, the last at 71/72, so the first picture isn't shown twice when the loop
 * restarts.
 */
function movie({ width, height, seconds, sprites }) {
  const frames = Math.round(seconds * FPS);
  return {
    version: '2.0.0',
    params: { viewBoxWidth: width, viewBoxHeight: height, fps: FPS, frames },
    sprites: sprites.map(({ shapes, move = () => ({}) }, index) => ({
      imageKey: `${index}.vector`,
      frames: Array.from({ length: frames }, (_, frame) => {
        const at = {
          x: width / 2,
          y: height / 2,
          alpha: 1,
          scale: 1,
          stretch: 1,
          turn: 0,
          ...move(frame / frames),
        };
        // `turn` counts whole turns, so 0.25 is 90 degrees. `stretch` acts along the sprite's own
        // vertical axis, before the turn.
        const [sin, cos] = [Math.sin(at.turn * 2 * Math.PI), Math.cos(at.turn * 2 * Math.PI)];
        const [scaleX, scaleY] = [at.scale, at.scale * at.stretch];
        return {
          alpha: short(at.alpha, 128),
          layout: { width, height },
          transform: {
            a: short(cos * scaleX),
            b: short(sin * scaleX),
            c: short(-sin * scaleY),
            d: short(cos * scaleY),
            tx: short(at.x, 64),
            ty: short(at.y, 64),
          },
          shapes: frame === 0 ? shapes : [KEEP],
        };
      }),
    })),
  };
}

// The animations.

/** Two equal arcs that overtake each other: together they look like one that grows and shrinks as it turns. */
const spinner = (radius, hex, strokeWidth) => [
  { shapes: [dot(radius, line(hex, strokeWidth, 0.18))] },
  ...[0.11, -0.11].map(lead => ({
    shapes: [arc(radius, 80, line(hex, strokeWidth))],
    // Both arcs make one turn per loop, with opposite leads. At time 0.25 they are 0.22 turns or
    // 79.2 degrees apart; since each is 80 degrees long, they still just overlap. A larger lead
    // would open a gap between them.
    move: time => ({ turn: time + lead * wave(time) }),
  })),
];

const refreshHeader = hex =>
  movie({
    width: 64,
    height: 64,
    seconds: 1.2,
    sprites: [
      ...spinner(27, hex, 4),
      { shapes: [path(HOUSE, line(hex, 3.5))], move: time => ({ scale: 0.92 + 0.12 * swell(time) }) },
    ],
  });

/**
 * The stroke around the filled triangle rounds its corners.
 */
const videoLoading = movie({
  width: 64,
  height: 64,
  seconds: 1.2,
  sprites: [
    ...spinner(27, WHITE, 4),
    {
      shapes: [path(TRIANGLE, { ...filled(WHITE), ...line(WHITE, 3) })],
      move: time => ({ alpha: 0.6 + 0.4 * swell(time) }),
    },
  ],
});

const liveLoading = movie({ width: 48, height: 48, seconds: 1.2, sprites: spinner(19, WHITE, 5) });

/**
 * The bars reach from y = -22 to 0, so their origin is the lower end: stretching moves only the
 * top, while the foot stays at y = 27. Heights go from 7.7 to 22.
 */
const livingBars = movie({
  width: 32,
  height: 32,
  seconds: 1,
  sprites: [0, 0.35, 0.7].map((phase, index) => ({
    shapes: [
      { type: 1, rect: { x: -2.5, y: -22, width: 5, height: 22, cornerRadius: 2.5 }, styles: filled(WHITE) },
    ],
    move: time => ({ x: 7 + 9 * index, y: 27, stretch: 0.35 + 0.65 * swell(time, phase) }),
  })),
});

const risingHearts = movie({
  width: 48,
  height: 96,
  seconds: 2.4,
  sprites: [
    ...[
      [LIGHT_TEAL, 0, 9],
      [CORAL, 1 / 3, -8],
      [TEAL, 2 / 3, 6],
    ].map(([hex, phase, drift]) => ({
      shapes: [path(HEART, filled(hex))],
      // The phases keep the hearts a third of the loop apart. Each jumps from the top back to the
      // bottom when `way` wraps from 1 to 0, which goes unseen because alpha is 0 at both ends: it
      // is full from 1/8 to 0.6 of the way.
      move: time => {
        const way = fraction(time + phase);
        return {
          x: 24 + drift * Math.sin(way * Math.PI * 1.5),
          y: 76 - 66 * way,
          scale: 0.5 + 0.6 * Math.min(way * 3, 1),
          turn: (drift / 160) * Math.sin(way * Math.PI * 2),
          alpha: Math.min(way * 8, 1, (1 - way) * 2.5),
        };
      },
    })),
    {
      shapes: [dot(14, filled(TEAL)), path(HEART, filled(WHITE))],
      // The factor must be a whole number for the loop to close; 3 gives a pulse every 0.8
      // seconds. This sprite comes last, so the hearts rise from behind its disc.
      move: time => ({ y: 80, scale: 0.94 + 0.06 * swell(time * 3) }),
    },
  ],
});

const connectingDots = movie({
  width: 120,
  height: 24,
  seconds: 1.5,
  sprites: [0, 1, 2, 3, 4, 5].map(index => ({
    shapes: [dot(5, filled(index % 2 ? LIGHT_TEAL : TEAL))],
    // The negative phase makes each dot light up a sixth of the loop after its left neighbour, and
    // after the sixth dot the wave goes on at the first. Squaring keeps the glow short.
    move: time => {
      const glow = swell(time, -index / 6) ** 2;
      return { x: 10 + 20 * index, scale: 0.55 + 0.45 * glow, alpha: 0.3 + 0.7 * glow };
    },
  })),
});

const callingDots = movie({
  width: 40,
  height: 20,
  seconds: 1.2,
  sprites: [0, 1, 2].map(index => ({
    shapes: [dot(3.5, filled(WHITE))],
    // Each dot follows its left neighbour by 0.16 of the loop, about 0.19 seconds, and hops from y
    // = 13 up to 7.
    move: time => {
      const hop = swell(time, -index * 0.16) ** 2;
      return { x: 7 + 13 * index, y: 13 - 6 * hop, alpha: 0.45 + 0.55 * hop };
    },
  })),
});

/**
 * The keys are paths below the root folder given to `writeAnimations`; existing files there are
 * overwritten.
 */
const ANIMATIONS = {
  'src/vesk_base/assets/video/video_loading.svga': videoLoading,
  'assets/images/home/ic_home_liveing.svga': livingBars,
  'assets/images/home/live_list_like.svga': risingHearts,
  'src/vesk_base/assets/refresh/refresh_header_primary.svga': refreshHeader(TEAL),
  'src/vesk_base/assets/refresh/refresh_header_white.svga': refreshHeader(WHITE),
  'src/vesk_im/assets/live/live_loading_animation.svga': liveLoading,
  'src/vesk_im/assets/live/ic_public_connect.svga': connectingDots,
  'src/vesk_im/assets/im/ic_rtc_call_dynamic.svga': callingDots,
};

/** Writes the app's SVGA animations. */
export async function writeAnimations(rootFolder = process.cwd()) {
  for (const [file, animation] of Object.entries(ANIMATIONS)) {
    const target = join(rootFolder, file);
    await mkdir(dirname(target), { recursive: true });
    const message = MovieEntity.encode(MovieEntity.fromObject(animation)).finish();
    // The format expects the message in a zlib wrapper, which `deflateSync` adds; raw deflate data
    // would not do.
    await writeFile(target, deflateSync(message, { level: 9 }));
  }
}
