/*
 * Checks the display texts of design topics and their products, and which fields survive reading
 * and writing.
 */
import { ListVideo } from '../cases/design_video_entity';
import { DesignAndCaseEntity, SpecialDetailEntity, SpecialStoreEntity } from './design_entities';

// Prices are whole fen, so 1250 becomes 12.50 yuan; a missing price shows as zero, not as an empty
// text.
test.each([
  [undefined, '0.00'],
  [1, '0.01'],
  [1250, '12.50'],
  [123456, '1234.56'],
])('shows a price of %s fen as %s', (price, text) => {
  expect(SpecialStoreEntity.fromJson({ price }).getPrice()).toBe(text);
});

// An empty video text counts as no video. With several thumbnails the first one is the cover.
test('a topic without pictures, videos and panoramas has no icons and no cover', () => {
  const empty = DesignAndCaseEntity.fromJson({ video: '', thumbnailList: [] });
  expect([empty.isShowVideoIcon(), empty.isShowPanoIcon(), empty.getImageUrl()]).toEqual([false, false, '-']);
  expect(DesignAndCaseEntity.fromJson({ thumbnailList: ['a', 'b'] }).getImageUrl()).toBe('a');
});

// Each field is set on reading, so its absence afterwards comes from `toJson`.
test('does not write the read-only fields', () => {
  expect(ListVideo.fromJson({ id: 1, shareLinks: 'a' }).toJson()).not.toHaveProperty('shareLinks');
  expect(SpecialStoreEntity.fromJson({ newProduct: true }).toJson()).not.toHaveProperty('newProduct');
  expect(SpecialDetailEntity.fromJson({ servicerName: 'a' }).toJson()).not.toHaveProperty('servicerName');
});

test('throws for an id that is a string', () =>
  expect(() => ListVideo.fromJson({ id: '7' })).toThrow(TypeError));
