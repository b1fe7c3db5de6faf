/*
 * Tests the compression with a mocked `compressPicture`: no JPEG is written, and only the
 * arguments of the call count. File sizes are faked, so the paths need not exist.
 */
import { mediaTools } from '@/platform/media/media_tools';
import { shrunk } from '@/platform/media/shrunk';
import { files } from '@/platform/storage/files';

import { ImageCompressUtils } from './image_compress_utils';

jest.mock('@/platform/media/media_tools', () => ({ mediaTools: { compressPicture: jest.fn() } }));

const compress = jest.mocked(mediaTools.compressPicture);

// Limits are exclusive: 262144 bytes are exactly 256 KB, not above it, and get quality 1; one byte
// more gives 0.9.
test.each([
  [204799, null],
  [204800, 1],
  [262144, 1],
  [262145, 0.9],
  [524289, 0.8],
  [1048577, 0.7],
  [2097153, 0.6],
  [4194304, 0.6],
  [4194305, 0.5],
])('a picture of %d bytes is compressed with quality %s', async (size, quality) => {
  jest.spyOn(files, 'size').mockResolvedValue(size);
  compress.mockClear();
  const path = await ImageCompressUtils.imageCompressAndGetFile('/a.png');
  if (quality === null) expect([path, compress.mock.calls]).toEqual(['/a.png', []]);
  else expect(compress).toHaveBeenCalledWith('/a.png', path, quality, expect.anything());
});

test('converts a HEIC picture to JPEG although it is small', async () => {
  jest.spyOn(files, 'size').mockResolvedValue(1000);
  expect(await ImageCompressUtils.imageCompressAndGetFile('/a.HEIC')).toMatch(/\.jpg$/);
});

// The side that needs less shrinking decides: 4000 × 3000 is scaled by 1920 / 4000 = 0.48, not by
// 1080 / 3000 = 0.36. Pictures are never enlarged.
test.each([
  [4000, 3000, 1920, 1440],
  [3000, 4000, 1920, 2560],
  [1000, 9000, 1000, 9000],
])('a picture of %d × %d pixels becomes %d × %d', async (width, height, newWidth, newHeight) => {
  // The minimum size comes from the call that the HEIC test made, so that test has to run first.
  const least = compress.mock.lastCall![3];
  expect(shrunk({ width, height }, least)).toEqual({ width: newWidth, height: newHeight });
});

test('random digits never start with a zero', () => {
  for (let index = 0; index < 200; index++) expect(ImageCompressUtils.randomBit(10)).toMatch(/^[1-9]\d{9}$/);
});
