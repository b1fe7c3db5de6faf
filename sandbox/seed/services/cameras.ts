/** A camera as its maker's cloud knows it. */
interface Camera {
  serialNo: string;
  /** Opens its stream. */
  token: string;
  /** What it looks at. */
  picture: string;
  isOnline: boolean;
}

const camera = (serialNo: string, picture: string, isOnline = true): Camera => ({
  serialNo,
  token: `at.${serialNo}`,
  picture: `{storage}sites/${picture}.webp`,
  isOnline,
});

export const cameraSeed = (): Camera[] => [
  camera('S1001', 'tiles'),
  camera('S1002', 'sealing'),
  camera('S1003', 'pipes'),
  camera('S4001', 'pipes'),
  camera('S6001', 'wood'),
  camera('S6002', 'tiles', false),
  camera('S7001', 'sealing'),
  // Anna's; the last two are in their boxes still.
  camera('A2001', 'paint'),
  camera('A2002', 'tiles'),
  camera('A2003', 'sealing', false),
  camera('A2005', 'wood'),
  camera('A2006', 'walls'),
  // Those of the gallery.
  camera('C10000001', 'paint'),
  camera('C20000002', 'walls'),
];
