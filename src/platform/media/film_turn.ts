import { File, type FileHandle, FileMode } from 'expo-file-system';

type Place = [start: number, end: number];

/** How far before the end of a track's head its turn and its width stand. A sound has no width. */
const TURN = 44;
const WIDTH = 8;
/** Where a dot to the right and a dot below are shown: both across and down, in four bytes each. */
const DIRECTIONS = [0, 12];

function read(film: FileHandle, start: number, length: number) {
  film.offset = start;
  const { buffer, byteOffset } = film.readBytes(length);
  return new DataView(buffer, byteOffset);
}

/** What the boxes called `name` hold that lie side by side in this place of an MP4. */
function boxesIn(film: FileHandle, [start, end]: Place, name: string) {
  const found: Place[] = [];
  for (let next = start; next < end;) {
    const head = read(film, next, 16);
    const length = head.getUint32(0);
    // A long box tells its length behind its name, and the last one none if it fills the rest.
    const size = length === 1 ? head.getUint32(8) * 2 ** 32 + head.getUint32(12) : length || end - next;
    const its = String.fromCharCode(...[4, 5, 6, 7].map(it => head.getUint8(it)));
    if (its === name) found.push([next + 8, next + size]);
    next += size;
  }
  return found;
}

function turnTrack(film: FileHandle, [, end]: Place, direction: 1 | -1) {
  if (!read(film, end - WIDTH, 4).getUint32(0)) return;
  const turn = read(film, end - TURN, 20);
  for (const at of DIRECTIONS) {
    const [across, down] = [turn.getInt32(at), turn.getInt32(at + 4)];
    turn.setInt32(at, -down * direction);
    turn.setInt32(at + 4, across * direction);
  }
  film.offset = end - TURN;
  film.writeBytes(new Uint8Array(turn.buffer, turn.byteOffset, turn.byteLength));
}

/** Players will show the film turned by a quarter, to the right (1) or to the left (-1). */
export function turnFilm(address: string, direction: 1 | -1) {
  const film = new File(address).open(FileMode.ReadWrite);
  try {
    let places: Place[] = [[0, film.size!]];
    for (const name of ['moov', 'trak', 'tkhd']) places = places.flatMap(it => boxesIn(film, it, name));
    for (const it of places) turnTrack(film, it, direction);
  } finally {
    film.close();
  }
}
