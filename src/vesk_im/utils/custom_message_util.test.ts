/*
 * Checks how custom messages turn into previews, cards and records. Types with a record of their
 * own are read through it, and others are filled into a template from the map in the shared
 * `templates` instance, which tests may replace. Invalid input has to end in null or the text for
 * unsupported messages, never in an exception, as the messages come from other users.
 */
import { MessageEntity } from '@/easy_im/entity/message_entity';

import staffTemplates from '../assets/data/staff_message_template.json';
import userTemplates from '../assets/data/user_message_template.json';
import { VeskIMMsgTemplateApplication } from '../vesk_im_msg_template_application';
import { CusTemplateMsgParseUtil } from './cus_template_msg_parse_util';
import { CustomMessageUtil } from './custom_message_util';

const UNSUPPORTED = '[暂不支持的消息类型]';
const templates = VeskIMMsgTemplateApplication.instance;

// Some tests put another map into the shared instance, so each one starts again with the
// customers' templates.
beforeEach(() => (templates.msgTypeTemplateMap = userTemplates));

// Empty `params` give an empty text, but missing ones make the message unsupported. "toString" is
// a name that plain objects inherit, and "version" is a key of the template map without being a
// template, so neither may be taken for a known type.
test.each([
  [{ type: 'file_message', content: 5 }, '5'],
  [{ type: 'sys_serve_grabbing_orders' }, '您有一个待抢服务单'],
  [{ type: 'single_room_call_action', params: { callType: 1 } }, '[语音通话]'],
  [{ type: 'single_room_call_action', params: { callType: 3 } }, ''],
  [{ type: 'sys_case_comment', params: { nickname: 'Ben', content: 'Nice' } }, 'Ben: Nice'],
  [
    { type: 'sys_receive_like_msg', params: { customerName: 'Ben', title: 'T', parentType: 0 } },
    'Ben: 点赞了您的[T]短视频',
  ],
  [{ type: 'sys_receive_collection_msg', params: { title: 'T', parentType: 7 } }, ': 收藏了您的[T]'],
  [{ type: 'group_customer_answer', params: { content: 'Say "hi" \\o/' } }, 'Say "hi" \\o/'],
  [{ type: 'group_customer_answer', params: {} }, ''],
  [{ type: 'group_customer_answer' }, UNSUPPORTED],
  [{ type: 'sys_case_comment', params: { content: 1 } }, UNSUPPORTED],
  [{ type: 'sys_case_comment' }, UNSUPPORTED],
  [{ type: 'toString', params: {} }, UNSUPPORTED],
  [{ type: 'version', params: {} }, UNSUPPORTED],
  [{}, UNSUPPORTED],
])('previews %j as "%s"', (message, text) => {
  expect(CustomMessageUtil.getCustomMessageContent(message)).toBe(text);
});

test('does not support a template with an unknown layout', () => {
  // The layout is checked after filling, so the valid summary "New" must not appear either.
  templates.msgTypeTemplateMap = { new: { template: 'hologram', summary: 'New' } };
  expect(CustomMessageUtil.getCustomMessageContent({ type: 'new', params: {} })).toBe(UNSUPPORTED);
});

/**
 * Each string consists of one placeholder only, which lets an array replace the string together
 * with its quotes. Other values stay inside the quotes, so the number 2 becomes "2".
 */
const entry = {
  type: 'x',
  template: 'order',
  body: { name: '${name}', goods: '${goods}', count: '${count}' },
};
const fill = (params: object) => CusTemplateMsgParseUtil.render(entry, { ...params })?.body ?? null;

test.each([
  [
    { name: 'a\nb', goods: [{ id: 1 }], count: 2 },
    { name: 'ab', goods: [{ id: 1 }], count: '2' },
  ],
  [{ name: null }, { name: '', goods: '', count: '' }],
  [
    { name: '${count}', count: 3 },
    { name: '3', goods: '', count: '3' },
  ],
  [{ name: 'a","url":"http://evil' }, { name: 'a","url":"http://evil', goods: '', count: '' }],
  [{ name: '\\' }, { name: '\\', goods: '', count: '' }],
  [{ name: 'a\\u0041\\"' }, { name: 'aA"', goods: '', count: '' }],
  [{ name: '#L#{"url":1}#L#L#' }, { name: '#L#{"url":1}#L#L#', goods: '', count: '' }],
  [{ goods: ['"#L#', '$&'] }, { name: '', goods: ['"#L#', '$&'], count: '' }],
  [{ name: '\t\u0000' }, { name: '\t\u0000', goods: '', count: '' }],
])('the values %j cannot break out of their placeholders', (params, body) =>
  expect(fill(params)).toEqual(body),
);

test('rejects a message whose values contain each other’s placeholders and grow too long', () => {
  // Each level multiplies the placeholders by 12. If they are filled in this order, 1728 copies of
  // "${depositAmount}" take 27,648 characters, and the next step would need 290,304, far above the
  // limit of 50,000. The error thrown there makes `render` return null.
  const many = (name: string) => `\${${name}}`.repeat(12);
  const params = {
    title: many('goodsNum'),
    goodsNum: many('goodsAmount'),
    goodsAmount: many('depositAmount'),
    depositAmount: many('orderStatus'),
    orderStatus: many('orderStatusName'),
  };
  const message = { type: 'group_share_order_card', params };
  expect(CustomMessageUtil.getCustomMessageContent(message)).toBe(UNSUPPORTED);
});

test.each([
  ['customers', userTemplates],
  ['the staff', staffTemplates],
])('fills all placeholders of every packaged template for %s', (_, map) => {
  templates.msgTypeTemplateMap = map;
  const types = Object.keys(map).filter(it => it !== 'version');
  // Has a value for every name. Values are looked up with `Object.hasOwn`, which asks for a
  // property descriptor, and a proxy may report a property that its target lacks only as
  // configurable.
  const params = new Proxy({}, { getOwnPropertyDescriptor: () => ({ configurable: true }), get: () => 'x' });
  for (const type of types) {
    const card = CustomMessageUtil.getCard({ type, params });
    expect(card).toMatchObject({ type, body: expect.any(Object) });
    // A placeholder that was left unfilled would still contain its dollar sign.
    expect(JSON.stringify(card)).not.toContain('$');
  }
  const layouts = types.map(type => (map as unknown as Record<string, { template: string }>)[type]!.template);
  // The customers' templates use eight different layouts, the staff's seven.
  expect(new Set(layouts).size).toBe(8 - Number(map === staffTemplates));
});

test('reads media messages and unknown types as records, and invalid ones as null', () => {
  expect(CustomMessageUtil.getCustomMessage({ type: 'img_message', width: 100 })).toMatchObject({
    width: 100,
  });
  // A width that is not a whole number makes reading the record throw, which `attempt` turns into
  // null.
  const broken = { type: 'img_message', width: 100.5 };
  expect(CustomMessageUtil.getCustomMessage(broken)).toBeNull();
  expect(CustomMessageUtil.getCustomMessageContent(broken)).toBe('[暂不支持的消息类型]');
  expect(CustomMessageUtil.getCustomMessageContent({ type: { toString: 1 } })).toBe('[暂不支持的消息类型]');
  // Only the type, the event type and the content of an unknown message are kept, so `more` is
  // dropped.
  expect(CustomMessageUtil.getCustomMessage({ type: 'other', content: 'c', more: 1 })?.toJson()).toEqual({
    type: 'other',
    eventType: null,
    content: 'c',
  });
  expect(CustomMessageUtil.getCustomMessage({ content: 'c' })).toBeNull();
});

test('reads only custom messages that contain a JSON object', () => {
  const read = (data: string) =>
    CustomMessageUtil.read(MessageEntity.fromJson({ elemType: 2, node: { nodeType: 2, data } }));
  // "[]" and "1" are valid JSON but not objects, and are rejected like broken or empty data.
  expect(['{', '[]', '1', '', '{"type":5}'].map(read)).toEqual([null, null, null, null, { type: 5 }]);
  expect(CustomMessageUtil.getCustomMessageType({ type: 5 })).toBe('5');
});
