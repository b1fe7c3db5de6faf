import { realText } from '@/vesk_base/utils/real_text';
import {
  BackEvent,
  CallPhoneEvent,
  DeviceAppEvent,
  DismissMantleEvent,
  H5NewTokenEvent,
  H5TokenExpiredEvent,
  JumpTabDesignEvent,
  LooKImageEvent,
  NextPageEvent,
  PushMessageEvent,
  RefreshRequestEvent,
  SelectSkuEvent,
  SendUserInfoEvent,
  SingleChatEvent,
  WebNeedTokenEvent,
} from '../event/web_events';
import { answerOf } from './answers';
import { CHANNELS, REQUESTS } from './requests';

const OWN = { isOwn: true };

test('has 36 channels, without duplicates', () => {
  expect(new Set(CHANNELS).size).toBe(36);
});

test.each<[string, string, object | null]>([
  ['openPage', '{"webUrl":"a.html"}', new NextPageEvent(null, 'a.html', false, true)],
  [
    'openPage',
    '{"title":"A","webUrl":"a.html","token":true,"isDarkTheme":false}',
    new NextPageEvent('A', 'a.html', true, false),
  ],
  ['openImages', '{"images":["a","b"],"image_index":1}', new LooKImageEvent(['a', 'b'], 1)],
  ['openChatCustomerService', '{"skuId":null}', new PushMessageEvent('', '', 0, '')],
  ['openSingleChat', '{"userId":2}', new SingleChatEvent('2', '', false, '')],
  ['callPhone', '{"phone":10086}', new CallPhoneEvent('10086')],
  ['getNewToken', '{}', new H5TokenExpiredEvent('')],
  ['jumpToTabDesignPage', '{}', new JumpTabDesignEvent(1, '')],
  ['pageBack', 'no json', new BackEvent()],
  ['pageBackAndSendUpdateMessage', 'refresh', new RefreshRequestEvent('refresh')],
  ['openDefaultBrowser', '{"url":"https://example.com/"}', new DeviceAppEvent('https://example.com/')],
  ['openDefaultBrowser', '{"url":"about:blank"}', null],
  ['openDefaultBrowser', '{"url":"javascript:alert(1)//http"}', null],
])('when a web page calls %s with %s, the app gets the event %p', (channel, message, event) => {
  const made = REQUESTS[`_APP_ACTION_${channel}`]!(message, OWN);
  expect(made).toEqual(event);
  expect(made?.constructor).toBe(event?.constructor);
});

test.each([
  ['callPhone', 'abc'],
  ['callPhone', '[1]'],
  ['jumpToTabDesignPage', '{"type":"1"}'],
  ['openImages', '{"image_index":0}'],
  ['openImages', '{"images":[1]}'],
  ['openPage', '{"webUrl":"a.html","token":"yes"}'],
])('the channel %s rejects the malformed message %s', (channel, message) => {
  expect(() => REQUESTS[`_APP_ACTION_${channel}`]!(message, OWN)).toThrow();
});

test.each(['openSingleChat', 'openChatCustomerService'])(
  "the channel %s accepts the text of a first message only from the platform's own pages",
  channel => {
    const read = (isOwn: boolean) => REQUESTS[`_APP_ACTION_${channel}`]!('{"textData":"我同意"}', { isOwn });
    expect([read(true), read(false)]).toMatchObject([{ textData: '我同意' }, { textData: '' }]);
  },
);

test.each([
  ['getNewToken', 's3cret'],
  ['getNewToken', '"s3cret"'],
  ['getNewToken', '{"token":s3cret}'],
  ['openPage', '{"token":"s3cret"}'],
])('when the channel %s gets the malformed message %s, the error does not quote it', (channel, message) => {
  const read = () => REQUESTS[`_APP_ACTION_${channel}`]!(message, OWN);
  expect(read).toThrow();
  expect(read).not.toThrow(/s3cret/);
});

/** The name of the called function in the web page, its argument, and whether the call is secret. */
function received(event: object) {
  const calls: unknown[] = [];
  const { script, secret = false } = answerOf(event)!;
  const name = /typeof (\w+)/.exec(script)![1]!;
  new Function(name, script)((value: unknown) => calls.push(value));
  return [name, ...calls, secret];
}

test.each<[object, unknown[]]>([
  [
    new RefreshRequestEvent('say "hi"\n\\ \u2028'),
    ['_APP_EVENT_onUpdateMessage', 'say "hi"\n\\ \u2028', false],
  ],
  [new DismissMantleEvent(), ['_APP_EVENT_canceMonolayer', '', false]],
  [new H5NewTokenEvent(null), ['_APP_EVENT_onNewToken', 'null', true]],
  [new WebNeedTokenEvent(''), ['_APP_EVENT_onNeedToken', '', true]],
  [new SendUserInfoEvent({ id: 1 }), ['_APP_EVENT_onLoginUserInfo', { id: 1 }, true]],
  [
    new SelectSkuEvent(3, '红', '89.00', ''),
    ['_APP_EVENT_selectSkuInfo', { skuId: 3, skuTextContent: '红', price: '89.00', mouldFile: '' }, false],
  ],
])('passes %p on to the web page', (event, expected) => {
  expect(received(event)).toEqual(expected);
});

test('does not pass other events on to web pages', () => {
  expect(answerOf(new BackEvent())).toBeNull();
});

test('web pages get whole numbers with a decimal point', () => {
  expect([24, 34.666666666666664, 0].map(realText)).toEqual(['24.0', '34.666666666666664', '0.0']);
});
