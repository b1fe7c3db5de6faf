/*
 * Checks where a link is cut before it opens: at a line break, a full-width character or a final
 * "[", but not at the brackets within `b[]=1`.
 */
import { imContext } from '../im_context';
import { openLink } from './open_link';

test.each([
  ['https://mall.cn/a?b[]=1', 'https://mall.cn/a?b[]=1'],
  ['https://mall.cn/a\nhttps://mall.cn/b', 'https://mall.cn/a'],
  ['https://mall.cn/a[', 'https://mall.cn/a'],
  ['https://mall.cn/a！', 'https://mall.cn/a'],
  ['www.mall.cn/%E5%AE%B6?b=1&c=(2)#/d', 'http://www.mall.cn/%E5%AE%B6?b=1&c=(2)#/d'],
])('the link %j opens %s', (link, address) => {
  const open = jest.fn();
  Object.assign(imContext, { onWebViewUrlClick: open });
  openLink(link);
  expect(open).toHaveBeenCalledWith(address, '', true);
});
