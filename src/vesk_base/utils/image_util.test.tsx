/*
 * Checks the URLs that `ImageUtil` builds for remote pictures, the choice between a remote and a
 * packaged picture, and the layers of a tinted one. The URL rows need no setup; the other tests
 * rely on pictures registered beforehand.
 */
import { render } from '@testing-library/react';

import { registerAssets } from '@/platform/app/assets';

import { R } from '../res/r';
import { ImageUtil, ScaleType } from './image_util';

// The call passes both 50 and 720, but the scale type picks one: the width 720 or the ratio of 50
// percent. A URL that already contains the process key comes back unchanged.
test.each([
  [
    'http://oss/a.png',
    ScaleType.scaleByWidth,
    'http://oss/a.png?x-oss-process=image/resize,w_720,m_lfit,limit_1/format,webp',
  ],
  [
    'http://oss/a.png',
    ScaleType.scaleByRatio,
    'http://oss/a.png?x-oss-process=image/resize,p_50/format,webp',
  ],
  [
    'http://oss/a?b=1',
    ScaleType.scaleByRatio,
    'http://oss/a?b=1?x-oss-process=image/resize,p_50/format,webp',
  ],
  ['http://oss/a?x-oss-process=style', ScaleType.scaleByWidth, 'http://oss/a?x-oss-process=style'],
  ['http://oss/a?x-oss-process=style', ScaleType.scaleByRatio, 'http://oss/a?x-oss-process=style'],
])('the URL %s with the scale type %s becomes %s', (url, type, expected) => {
  expect(ImageUtil.formatImgURL(url, type, 50, 720)).toBe(expected);
});

describe('packaged pictures', () => {
  beforeAll(() => {
    // The numbers 1 and 2 stand in for picture sources, so that a result tells which picture was
    // chosen.
    registerAssets('vesk_base', { [R.libAssetsStateImgLoadingError]: () => 1 });
    registerAssets('vesk_im', { 'holder.png': () => 2 });
    registerAssets('', { 'icon.png': () => ({ uri: 'icon.png' }) as unknown as number });
  });

  // A URL wins over the placeholder. Without either, the error picture of 'vesk_base' is used,
  // even though the caller names another package.
  test('replace a remote picture that has no URL', () => {
    expect([
      ImageUtil.getImageProvider('http://oss/a.png', { holderImg: 'holder.png', package: 'vesk_im' }),
      ImageUtil.getImageProvider('', { holderImg: 'holder.png', package: 'vesk_im' }),
      ImageUtil.getImageProvider(null, { package: 'vesk_im' }),
    ]).toEqual([{ uri: 'http://oss/a.png' }, 2, 1]);
  });

  // Counts the tints by their `feFlood`: React Native Web renders each one as an SVG filter with this element.
  test.each([
    ['no colour', undefined, { layers: 1, tints: 0 }],
    ['an opaque colour', '#D0021B', { layers: 1, tints: 1 }],
    ['a translucent colour', '#D0021B66', { layers: 2, tints: 1 }],
    ['a colour without any opacity', 'transparent', { layers: 1, tints: 0 }],
  ])('tinted with %s (%s) have the layers %j', (_, color, expected) => {
    // The alpha 66 of '#D0021B66' is 102 of 255, or 0.4: neither 0 nor 1, so a tinted layer lies
    // above the plain picture.
    const { container } = render(ImageUtil.loadAssetImage('icon.png', { width: 16, height: 16, color }));
    expect({
      layers: container.querySelectorAll('img').length,
      tints: container.querySelectorAll('feFlood').length,
    }).toEqual(expected);
  });
});
