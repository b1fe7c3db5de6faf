import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { ScaleType } from './image_util';
import { NetworkImageUtil } from './network_image';

const url = 'http://oss/a.png';
const views = { customHolderWidget: <Text>loading</Text>, customErrorWidget: <Text>failed</Text> };
const pictures = () => Array.from(document.images);

beforeEach(() => void jest.useFakeTimers());

test('shows the placeholder, then the picture', () => {
  render(NetworkImageUtil.loadNetworkImage(url, { ...views, scaleType: ScaleType.scaleByWidth }));
  expect(pictures().map(it => it.src)).toEqual([url]);
  expect(screen.queryByText('loading')).toBeTruthy();
  fireEvent.load(pictures()[0]!);
  expect(screen.queryByText('loading')).toBeTruthy();
  act(() => jest.advanceTimersByTime(500));
  expect(screen.queryByText('loading')).toBeNull();
  expect(pictures()).toHaveLength(1);
});

test('shows the error view for a failed picture, and requests it again only after `retryFailed`', () => {
  const url = 'http://oss/e.png';
  const { rerender } = render(NetworkImageUtil.loadNetworkImage(url, views));
  fireEvent.error(pictures()[0]!);
  rerender(NetworkImageUtil.loadNetworkImage(url, views));
  expect(screen.queryByText('failed')).toBeTruthy();
  expect(pictures()).toEqual([]);

  act(() => NetworkImageUtil.retryFailed());
  expect(screen.queryByText('loading')).toBeTruthy();
  expect(pictures().map(it => it.src)).toEqual([url]);

  rerender(NetworkImageUtil.loadNetworkImage('http://oss/b.png', views));
  expect(screen.queryByText('failed')).toBeNull();
  expect(pictures().map(it => it.src)).toEqual(['http://oss/b.png']);
});

test.each([null, ''])('requests nothing for the URL %j', address => {
  render(
    <>
      {NetworkImageUtil.loadNetworkImage(address)}
      {NetworkImageUtil.loadImageNoHolder(address)}
      {NetworkImageUtil.loadImageCustomPlaceHolder(address, { placeHolderWidget: <Text>holder</Text> })}
    </>,
  );
  expect(pictures()).toEqual([]);
  expect(screen.queryByText('holder')).toBeTruthy();
});

test('requests a smaller rendition with `useOriginImg: false`', () => {
  const options = { useOriginImg: false, scaleType: ScaleType.scaleByWidth, targetWidth: 120 };
  render(NetworkImageUtil.loadNetworkImage('http://oss/c.png', options));
  expect(pictures().map(it => it.src)).toEqual([
    `http://oss/c.png?x-oss-process=image/resize,w_120,m_lfit,limit_1/format,webp`,
  ]);
});

test('shows a known picture without a placeholder, and its small rendition while a larger one loads', () => {
  const small = { ...views, useOriginImg: false };
  const first = render(NetworkImageUtil.loadNetworkImage('http://oss/d.png', small));
  expect(screen.queryByText('loading')).toBeTruthy();
  const [address] = pictures().map(it => it.src);
  fireEvent.load(pictures()[0]!);
  first.unmount();

  const second = render(NetworkImageUtil.loadNetworkImage('http://oss/d.png', small));
  expect(screen.queryByText('loading')).toBeNull();
  expect(pictures().map(it => it.src)).toEqual([address]);
  fireEvent.load(pictures()[0]!);
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.queryByText('loading')).toBeNull();
  second.unmount();

  render(NetworkImageUtil.loadNetworkImage('http://oss/d.png', views));
  expect(screen.queryByText('loading')).toBeNull();
  expect(pictures().map(it => it.src)).toEqual([address, 'http://oss/d.png']);
  fireEvent.error(pictures()[1]!);
  expect(pictures().map(it => it.src)).toEqual([address]);
});

test('a small rendition has the larger one as its stand-in only the first time', () => {
  for (const [useOriginImg, count] of [
    [true, 1],
    [false, 2],
    [false, 1],
  ] as const) {
    const { unmount } = render(NetworkImageUtil.loadNetworkImage('http://oss/f.png', { useOriginImg }));
    expect(pictures()).toHaveLength(count);
    // The stand-in comes first in the document, but loads last.
    for (const picture of pictures().reverse()) fireEvent.load(picture);
    unmount();
  }
});

test.each([
  ['a known picture', {}],
  ['its small rendition', { useOriginImg: false }],
])('shows the placeholder after a moment if %s has left the cache', (name, options) => {
  const url = `http://oss/${name}.png`;
  const first = render(NetworkImageUtil.loadNetworkImage(url, { ...views, ...options }));
  fireEvent.load(pictures()[0]!);
  first.unmount();

  render(NetworkImageUtil.loadNetworkImage(url, views));
  expect(screen.queryByText('loading')).toBeNull();
  act(() => jest.advanceTimersByTime(300));
  expect(screen.queryByText('loading')).toBeTruthy();
});
