import { imContext } from '@/vesk_im/im_context';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { wireIm } from './im_wiring';

const URL = 'https://other.example/page.html';
const enter = jest.spyOn(VeskWebView, 'enter').mockResolvedValue('17');

beforeAll(wireIm);

test('a chat gets the result of a web page that it has opened', async () => {
  expect(await imContext.onWebViewUrlClick!(URL, '', true)).toBe('17');
});

test.each(['秋季家装节', ''])('an advertisement opens with a bar that shows its title "%s"', title => {
  imContext.onAdvertisingBannerClick!('1', title, URL);
  expect(enter).toHaveBeenLastCalledWith({ url: URL, title, appBar: true, statusBar: true });
});
