import { Emitter } from '@/platform/emitter';
import { ChannelError, registerChannelHandler } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { SharePlatform, ShareResponseType, ShareUtil } from './share_util';

const { success, cancel, fail } = ShareResponseType;
const page = { url: 'http://h5/case', thumb: 'http://oss/a.png', title: '幸福里', description: '三室两厅' };

/** A fake app with configurable replies. */
function standIn(name: string) {
  const app = {
    events: new Emitter<unknown>(),
    installed: true,
    sent: [] as object[],
    refuses: false,
    invoke(method: string, args: Record<string, unknown>) {
      // Answered before the refusal below, so an app that refuses still counts as installed and
      // fails only when the share is sent.
      if (method === 'isInstalled') return app.installed;
      if (app.refuses) throw new ChannelError('refused');
      app.sent.push(args);
      return true;
    },
  };
  registerChannelHandler(`com.terravo.${name}`, app);
  return app;
}

const util = ShareUtil.instance;
let wechat: ReturnType<typeof standIn>;
let qq: ReturnType<typeof standIn>;
let weibo: ReturnType<typeof standIn>;
let broadcast: string[];

beforeEach(() => {
  [wechat, qq, weibo] = [standIn('wechat'), standIn('qq'), standIn('weibo')];
  util.reset();
  util.init();
  // The second call must not subscribe again, or each result would be broadcast twice.
  util.init();
  broadcast = [];
  util.shareMsgResp.listen(({ type, message }) => broadcast.push(`${type} ${message}`));
});

/**
 * A share first asks whether the app is installed. Waiting for a timer lets it get as far as
 * sending, so that an event emitted afterwards finds it waiting.
 */
const settled = () => new Promise(resolve => setTimeout(resolve, 0));

it('sends each app the fields that it supports', async () => {
  for (const platform of Object.values(SharePlatform)) void util.share(platform, page);
  // Without a description, WeChat gets the page's address in its place.
  void util.share(SharePlatform.wechatSession, { ...page, description: null });
  await settled();
  expect(wechat.sent).toMatchObject([
    { scene: 'session', url: page.url, thumbnail: page.thumb, description: '三室两厅' },
    { scene: 'timeline' },
    { description: page.url },
  ]);
  expect(qq.sent).toMatchObject([
    { scene: 'chat', summary: '三室两厅', targetUrl: page.url, imageUrl: page.thumb, appName: 'Terravo' },
    { scene: 'zone' },
  ]);
  expect(weibo.sent).toEqual([{ text: '幸福里-三室两厅 http://h5/case 想要了解更多，欢迎来到@Terravo' }]);
});

it('ignores results of other apps and of payments while it waits for its own share', async () => {
  const share = util.share(SharePlatform.wechatSession, page);
  await settled();
  wechat.events.emit({ kind: 'pay', code: 0, text: '' });
  // Weibo's result is broadcast, but the share waiting for WeChat stays open. The payment before
  // it is not even broadcast.
  weibo.events.emit({ code: 0, text: '' });
  expect(broadcast).toEqual([`${success} 分享成功`]);
  wechat.events.emit({ kind: 'share', code: -2, text: '用户取消' });
  expect(await share).toEqual({ type: fail, message: '用户取消' });
  expect(broadcast).toHaveLength(2);
});

// For 0 and -1 the message is a fixed one, while other codes pass on the app's own text.
it.each([
  [0, '', success, '分享成功'],
  [-1, '', cancel, '分享取消'],
  [-8, '网络异常', fail, '网络异常'],
])('reports the result %i ("%s") from Weibo as %s', async (code, text, type, message) => {
  const share = util.share(SharePlatform.sina, page);
  await settled();
  weibo.events.emit({ code, text });
  expect(await share).toEqual({ type, message });
});

it('tells the user when the app is not installed, and sends nothing', async () => {
  const toast = jest.spyOn(ToastUtil, 'show').mockReturnValue();
  qq.installed = false;
  expect(await util.share(SharePlatform.qq, page)).toBeNull();
  expect(toast).toHaveBeenCalledWith('QQ未安装');
  expect(qq.sent).toEqual([]);
});

it('reports a failure when the app refuses the share', async () => {
  jest.spyOn(console, 'log').mockReturnValue();
  wechat.refuses = true;
  expect((await util.share(SharePlatform.wechatSession, page))?.type).toBe(fail);
});
