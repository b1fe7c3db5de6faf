import { launcher } from '@/platform/app/launcher';

import { withMarker } from '../vesk_web_view';
import { colorFromHex } from './color_from_hex';
import { WebPageViewModel, withoutToken } from './web_page_view_model';

const PAYMENT = 'https://pay.example.com/h5?id=1';

function modelWith(payHost = 'pay.example.com') {
  const host = { load: jest.fn(), reload: jest.fn(), canGoBack: () => false };
  const referrer = { host: payHost, referrer: 'https://shop.example.com/' };
  return { host, model: new WebPageViewModel('标题', () => host as never, referrer) };
}

test('loads only web pages, and opens payment apps outside of the app', () => {
  const open = jest.spyOn(launcher, 'open').mockResolvedValue();
  const { model } = modelWith();
  const asked = [
    'https://a.example.com/',
    'HTTP://b.example.com/',
    'tel:10086',
    'file:///x/http.html',
    'weixin://pay',
  ];
  expect(asked.map(url => model.shouldLoad(url))).toEqual([true, true, false, false, false]);
  expect(open.mock.calls).toEqual([['weixin://pay']]);
});

test('loads a payment page again with the merchant as its referrer', () => {
  const { host, model } = modelWith();
  expect(model.shouldLoad(PAYMENT)).toBe(false);
  expect(host.load).toHaveBeenCalledWith(PAYMENT, { Referer: 'https://shop.example.com/' });
  expect(model.shouldLoad(PAYMENT)).toBe(true);
  expect(host.load).toHaveBeenCalledTimes(1);
});

test.each([
  ['file:///x?pay.example.com', false],
  ['javascript:alert(1)//pay.example.com', false],
  ['https://', false],
  ['https://other.example.com/?pay.example.com', true],
  ['https://pay.example.com.other.example.com/', true],
  ['https://pay.example.com@other.example.com/', true],
])('does not treat %s as a payment page', (url, loads) => {
  const { host, model } = modelWith();
  expect(model.shouldLoad(url)).toBe(loads);
  expect(host.load).not.toHaveBeenCalled();
});

test('treats no page as a payment page when no payment host is set', () => {
  const { host, model } = modelWith('');
  expect(model.shouldLoad(PAYMENT)).toBe(true);
  expect(host.load).not.toHaveBeenCalled();
});

test('keeps its title when the web page reports an address or an empty title', () => {
  const { model } = modelWith();
  for (const title of ['', '""', 'https://a.example.com/']) model.setTitle(title);
  expect(model.title).toBe('标题');
  model.setTitle('"新房"');
  expect(model.title).toBe('新房');
});

test('shows the loading view until the page is loaded to 75 %, and again only for a retry', () => {
  const { host, model } = modelWith();
  const busyAt = (progress: number) => {
    model.updateProgress(progress);
    return model.isLoading;
  };
  expect([0.75, 0.76, 0.1].map(busyAt)).toEqual([true, false, false]);
  model.webOccurAnError('connect');
  model.retry();
  expect([host.reload.mock.calls.length, model.hasNoNet]).toEqual([1, false]);
  expect([0.1, 0.76].map(busyAt)).toEqual([true, false]);
});

test('notices a new history entry while the page is still loading, and renders once', () => {
  const { host, model } = modelWith();
  const draws = () => model.refreshCount;
  model.followHistory();
  const before = draws();
  host.canGoBack = () => true;
  model.followHistory();
  model.followHistory();
  expect([model.canGoBack, draws() - before]).toEqual([true, 1]);
});

test('shows a back button while the page loads, after an error and on foreign pages', () => {
  const { model } = modelWith();
  const offers = [
    () => model.updateProgress(0.5),
    () => model.updateProgress(1),
    () => model.webOccurAnError('other'),
    () => model.pageFinished(),
    () => model.pageFinished({ isForeign: true }),
  ].map(step => {
    step();
    return model.needsWayBack;
  });
  expect(offers).toEqual([true, false, true, false, true]);
  expect(model.hasNoNet).toBe(false);
});

test.each([
  ['a/index.html', 'a/index.html?native=true'],
  ['a/index.html?id=1', 'a/index.html?id=1&native=true'],
  ['a/index.html#/detail', 'a/index.html?native=true#/detail'],
  ['a/index.html?id=1#/detail', 'a/index.html?id=1&native=true#/detail'],
  ['a/index.html#/detail?id=1', 'a/index.html?native=true#/detail?id=1'],
  ['a/index.html#a#b', 'a/index.html#a?native=true#b'],
])('adds `native=true` to the query of the address %s', (url, marked) => {
  expect(withMarker(url)).toBe(marked);
});

test('masks the session in an address for the log', () => {
  expect(withoutToken('https://a/b?x=1&token=secret&y=2#token=secret')).toBe(
    'https://a/b?x=1&token=***&y=2#token=***',
  );
});

test.each([
  ['#1E90FF', '#1E90FF'],
  ['1e90ff', '#1E90FF'],
  ['#fff', '#103580'],
  ['', '#103580'],
  ['12345G', '#103580'],
  ['FF1E90FF', '#103580'],
])('reads the colour "%s" as %s', (text, color) => {
  expect(colorFromHex(text)).toBe(color);
});
