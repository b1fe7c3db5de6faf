import { File, type FileHandle, FileMode } from 'expo-file-system';

type Place = [start: number, end: number];

/**
 * Where the rotation matrix and the width start, in bytes before the end of a track header. Audio tracks have the width
 * 0.
 */
const MATRIX = 44;
const WIDTH = 8;
/**
 * Offsets in the matrix of the two vectors to which the x axis and the y axis are mapped. Each has two 32-bit numbers.
 */
const AXES = [0, 12];

function read(video: FileHandle, start: number, length: number) {
  video.offset = start;
  const { buffer, byteOffset } = video.readBytes(length);
  return new DataView(buffer, byteOffset);
}

/** The contents of all boxes called `name` that lie directly in this part of an MP4 file. */
function boxesIn(video: FileHandle, [start, end]: Place, name: string) {
  const found: Place[] = [];
  for (let next = start; next < end;) {
    const head = read(video, next, 16);
    const length = head.getUint32(0);
    // A length of 1 means that a 64-bit length follows the name; 0 means that the box reaches to the end.
    const size = length === 1 ? head.getUint32(8) * 2 ** 32 + head.getUint32(12) : length || end - next;
    const its = String.fromCharCode(...[4, 5, 6, 7].map(it => head.getUint8(it)));
    if (its === name) found.push([next + 8, next + size]);
    next += size;
  }
  return found;
}

function turnTrack(video: FileHandle, [, end]: Place, direction: 1 | -1) {
  if (!read(video, end - WIDTH, 4).getUint32(0)) return;
  const turn = read(video, end - MATRIX, 20);
  for (const at of AXES) {
    const [across, down] = [turn.getInt32(at), turn.getInt32(at + 4)];
    turn.setInt32(at, -down * direction);
    turn.setInt32(at + 4, across * direction);
  }
  video.offset = end - MATRIX;
  video.writeBytes(new Uint8Array(turn.buffer, turn.byteOffset, turn.byteLength));
}

/**
 * Turns an MP4 by 90° for all players, clockwise (1) or counterclockwise (-1), by changing the rotation in its header.
 */
export function rotateVideo(address: string, direction: 1 | -1) {
  const video = new File(address).open(FileMode.ReadWrite);
  try {
    let places: Place[] = [[0, video.size!]];
    for (const name of ['moov', 'trak', 'tkhd']) places = places.flatMap(it => boxesIn(video, it, name));
    for (const it of places) turnTrack(video, it, direction);
  } finally {
    video.close();
  }
}
