import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { zlibSync } from 'fflate';

import { protoFields } from './proto_fields';
import { decodeSvga } from './svga_movie';

const header = () =>
  new Uint8Array(readFileSync(join(__dirname, '../../assets/refresh/refresh_header_primary.svga')));

test('decodes a packaged animation', () => {
  const { width, height, fps, frameCount, sprites } = decodeSvga(header());
  expect({ width, height, fps, frameCount }).toEqual({ width: 64, height: 64, fps: 60, frameCount: 72 });

  const [ring, arc] = sprites;
  expect(ring!.frames[0]!.drawing.shapes[0]).toMatchObject({
    outline: { ellipse: [0, 0, 27, 27] },
    fill: 'none',
    strokeWidth: 4,
    lineCap: 'round',
  });
  expect(arc!.frames[0]!.matrix).toEqual([1, 0, 0, 1, 32, 32]);
  expect(arc!.frames[18]!.matrix).not.toEqual(arc!.frames[0]!.matrix);
  // Frames that only move a sprite share its drawing, so that it is not rendered again.
  expect(new Set(arc!.frames.map(it => it.drawing)).size).toBe(1);
});

test.each([
  ['no zlib data', new Uint8Array([80, 75, 3, 4])],
  ['another message', zlibSync(new Uint8Array([10, 1, 65]))],
  ['a field longer than its message', zlibSync(new Uint8Array([18, 200, 1, 0]))],
  ['a file cut short', header().slice(0, 900)],
])('`decodeSvga` throws for %s', (_, bytes) => {
  expect(() => decodeSvga(bytes)).toThrow();
});

test('reads numbers, bytes and floats of a protobuf message', () => {
  const message = new Uint8Array([8, 172, 2, 18, 2, 104, 105, 29, 0, 0, 192, 63]);
  expect([...protoFields(message)].map(({ no, number, bytes }) => [no, number, ...bytes])).toEqual([
    [1, 300],
    [2, 0, 104, 105],
    [3, 1.5],
  ]);
});
