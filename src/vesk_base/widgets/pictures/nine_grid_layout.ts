/** The layouts that end in "Gp" compose a group's picture from its members' pictures. The others show plain rows. */
export enum NineGridType {
  normal = 'NineGridType.normal',
  weiBo = 'NineGridType.weiBo',
  weChat = 'NineGridType.weChat',
  weChatGp = 'NineGridType.weChatGp',
  dingTalkGp = 'NineGridType.dingTalkGp',
  qqGp = 'NineGridType.qqGp',
}

interface Point {
  x: number;
  y: number;
}

export interface GridCell {
  left: number;
  top: number;
  width: number;
  height: number;
  /** A circle, or the outline of a circle with a cut-out for its neighbour. */
  clip?: 'circle' | Point[];
}

/** Arranges up to nine cells in a square with the length `side`. */
export function layOutGrid(type: NineGridType, side: number, space: number, itemCount: number): GridCell[] {
  switch (type) {
    case NineGridType.dingTalkGp:
      return tiles(side, space, Math.min(itemCount, 4));
    case NineGridType.weChatGp:
      return centredRows(side, space, Math.min(itemCount, 9));
    case NineGridType.qqGp:
      return circles(side, space, Math.min(itemCount, 5));
    default:
      return plainRows(side, space, Math.min(itemCount, 9));
  }
}

const cells = (count: number, cell: (index: number) => GridCell) =>
  Array.from({ length: count }, (_, index) => cell(index));

const square = (left: number, top: number, size: number) => ({ left, top, width: size, height: size });

function tiles(side: number, space: number, count: number) {
  const half = (side - space) / 2;
  return cells(count, index => {
    // The last of three cells is below the second one.
    const place = count === 3 && index === 2 ? 3 : index;
    return {
      left: (half + space) * (place % 2),
      top: (half + space) * Math.floor(place / 2),
      width: count === 1 ? side : half,
      height: count <= 2 || (count === 3 && index === 0) ? side : half,
    };
  });
}

function plainRows(side: number, space: number, count: number) {
  const size = (side - 2 * space) / 3;
  const columns = count === 4 ? 2 : 3;
  return cells(count, index =>
    square((size + space) * (index % columns), (size + space) * Math.floor(index / columns), size),
  );
}

/** Centred rows. If the cells do not fill all rows, the first row has fewer. */
function centredRows(side: number, space: number, count: number) {
  const columns = count === 1 ? 1 : count <= 4 ? 2 : 3;
  const rows = Math.ceil(count / columns);
  const size = (side - space * (columns - 1)) / columns;
  const short = count % columns;
  const margin = (length: number) => (side - size * length - space * (length - 1)) / 2;
  return cells(count, index => {
    const inShortRow = index < short;
    const column = inShortRow ? index : (index - short) % columns;
    const row = inShortRow ? 0 : Math.floor((index - short) / columns) + (short ? 1 : 0);
    return square(
      margin(inShortRow ? short : columns) + (size + space) * column,
      margin(rows) + (size + space) * row,
      size,
    );
  });
}

const toRadians = (degrees: number) => (degrees * Math.PI) / 180;
const toDegrees = (radians: number) => (radians * 180) / Math.PI;

/** Directions are degrees, clockwise from straight up. */
const towards = ({ x, y }: Point, direction: number, distance: number): Point => ({
  x: x + distance * Math.sin(toRadians(direction)),
  y: y - distance * Math.cos(toRadians(direction)),
});

/** For each number of circles: the square's side in radii, and the direction from the first circle to its neighbour. */
const RINGS: Record<number, [radii: number, meeting: number]> = {
  2: [2 + Math.SQRT2, 135],
  3: [4, 210],
  4: [4, 180],
  5: [3 + Math.sqrt(5), 126],
};

/** Circles on a ring, each touching the next one. */
function circles(side: number, space: number, count: number): GridCell[] {
  const ring = RINGS[count];
  if (!ring) return cells(count, () => ({ ...square(0, 0, side), clip: 'circle' }));

  const [radii, meeting] = ring;
  const radius = side / radii;
  const halfAngle = Math.PI / count;
  const orbit = radius / Math.sin(halfAngle);
  const isEven = count % 2 === 0;
  // A ring with an odd number of circles extends further up than down.
  const height = 2 * radius + orbit * (1 + Math.cos(halfAngle));
  const centre = { x: side / 2, y: isEven ? side / 2 : (side - height) / 2 + radius + orbit };

  return cells(count, index => {
    const turn = (360 * index) / count;
    const { x, y } = towards(centre, isEven ? turn - 45 : turn, orbit);
    const isWhole = count === 2 && index === 1;
    return {
      ...square(x - radius, y - radius, 2 * radius),
      clip: isWhole ? 'circle' : bittenCircle(radius, meeting + turn, space),
    };
  });
}

/** The outline of a circle with a cut-out, which leaves a gap to the neighbour in the given direction. */
function bittenCircle(radius: number, direction: number, space: number): Point[] {
  const centre = { x: radius, y: radius };
  const neighbour = towards(centre, direction, 2 * radius);
  const gap = toDegrees(Math.acos((radius - Math.min(radius, space)) / radius));
  const gapEnd = towards({ x: 0, y: 0 }, gap, radius);
  const reach = 2 * radius + gapEnd.y;
  const bite = toDegrees(Math.atan(gapEnd.x / reach));
  return [
    ...arc(centre, radius, direction + gap, direction + 360 - gap),
    ...arc(neighbour, Math.hypot(gapEnd.x, reach), direction + 180 - bite, direction + 180 + bite).reverse(),
  ];
}

function arc(centre: Point, radius: number, from: number, to: number) {
  const points: Point[] = [];
  for (let direction = from; direction <= to; direction++) points.push(towards(centre, direction, radius));
  return points;
}
