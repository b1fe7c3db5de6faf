import { act, fireEvent, render, screen } from '@testing-library/react';

import { NetworkImageUtil } from '../../utils/network_image';
import { ZoomPicture } from './zoom_picture';

test('loads a failed picture again when the network is back', () => {
  const url = 'http://oss/a.png';
  const isAskedFor = () => Array.from(document.images).some(it => it.src === url);
  render(<ZoomPicture address={url} />);
  fireEvent.error(Array.from(document.images).find(it => it.src === url)!);
  screen.getByText('图片加载失败');
  expect(isAskedFor()).toBe(false);
  act(() => NetworkImageUtil.retryFailed());
  expect(isAskedFor()).toBe(true);
});
