/** A camera in the cloud of its vendor. */
interface Camera {
  serialNo: string;
  /** The access token for the camera's stream. */
  token: string;
  /** The still picture that the sandbox shows instead of a stream. */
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
  // Anna's cameras. The last two are not bound yet.
  camera('A2001', 'paint'),
  camera('A2002', 'tiles'),
  camera('A2003', 'sealing', false),
  camera('A2005', 'wood'),
  camera('A2006', 'walls'),
  // The cameras in the gallery of controls, `#/_gallery`.
  camera('C10000001', 'paint'),
  camera('C20000002', 'walls'),
];
