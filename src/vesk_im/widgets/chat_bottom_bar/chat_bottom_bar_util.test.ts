import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';
import { ChatBottomBarUtil } from './chat_bottom_bar_util';

const { conversationCache, conversationManager } = AppImClient.instance;
const saveDraft = jest.spyOn(conversationManager, 'setConversationDraft').mockResolvedValue();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const onSendText = jest.fn();
const drafts = () => saveDraft.mock.calls.map(([it]) => it.draftText);

function open({ draftText = null as string | null, needSaveDraft = true } = {}) {
  conversationCache.set('c2c_ben', ConversationEntity.fromJson({ draftText }));
  const bar = new ChatBottomBarUtil({
    userId: 'ben',
    conversationID: 'c2c_ben',
    needSaveDraft: () => needSaveDraft,
    onSendText,
    onScrollBottom() {},
  });
  bar.start();
  return bar;
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.useFakeTimers();
  imContext.tid = 'anna';
});
afterEach(() => jest.useRealTimers());

test.each([
  ['sends a text with the spaces around it', ' 你好 ', null],
  ['sends a text with an unfinished IME composition without its gaps', '好，o\u2006k', null, '好，ok'],
  ['sends a dictated text without the mark that iOS leaves in it', '明天见\uFFFC', null, '明天见'],
  ['sends a text of 2000 characters', '字'.repeat(2000), null],
  [
    'keeps a text of 2001 characters in the field, and says why',
    '字'.repeat(2001),
    '单条消息不能超过2000字符',
  ],
  ['keeps white space in the field, and says why', ' \n', '消息内容不能为空'],
])('%s', (_, text, refusal, sent = text) => {
  const bar = open();
  bar.textController.text = text;
  bar.sendText();
  expect({
    sent: onSendText.mock.calls.flat(),
    left: bar.textController.text,
    told: toast.mock.calls.flat(),
  }).toEqual(refusal ? { sent: [], left: text, told: [refusal] } : { sent: [sent], left: '', told: [] });
});

test('inserts emoji at the last caret position, and deletes each one as a whole', async () => {
  const bar = open({ draftText: 'h😀llo' });
  const { textController } = bar;
  textController.select(4);
  bar.functionNotifier.changeTextOrEmoji();
  textController.changeFocus(false);
  await bar.insertText('[微笑]', false);
  await bar.insertText('[强]', false);
  expect(textController.text).toBe('h😀l[微笑][强]lo');
  const left = Array.from({ length: 6 }, () => (bar.manualDelete(), textController.text));
  expect(left).toEqual(['h😀l[微笑]lo', 'h😀llo', 'h😀lo', 'hlo', 'lo', 'lo']);
});

test('replaces the last selection with the text of a withdrawn message', async () => {
  const bar = open({ draftText: '明天见' });
  const { textController } = bar;
  textController.attach({ focus: () => textController.select(3), blur() {}, showSelection() {} });
  textController.select(0, 2);
  textController.changeFocus(false);
  const inserting = bar.insertText('后天', true);
  jest.runAllTimers();
  await inserting;
  expect([textController.text, textController.selection.baseOffset]).toEqual(['后天见', 2]);
});

test('focuses the field anew for a withdrawn text if the back key has closed the keyboard', () => {
  const bar = open();
  const calls: string[] = [];
  bar.textController.attach({
    focus: () => calls.push('focus'),
    blur: () => calls.push('blur'),
    showSelection() {},
  });
  bar.textController.changeFocus(true);
  void bar.insertText('明天见', true);
  expect(calls).toEqual(['blur', 'focus']);
});

test('saves changes as the draft, including the last one before the chat closes', () => {
  const bar = open({ draftText: '你' });
  expect(bar.functionNotifier.canSend).toBe(true);
  bar.textController.text = '字'.repeat(2005);
  jest.runOnlyPendingTimers();
  bar.textController.text = '你好';
  bar.sendText();
  bar.textController.text = '再';
  bar.dispose();
  expect(drafts()).toEqual(['字'.repeat(2000), null, '再']);
});

test('saves no draft if `needSaveDraft` is false, or if another user has signed in', () => {
  const [unwanted, left] = [open({ draftText: '旧', needSaveDraft: false }), open()];
  expect(unwanted.textController.text).toBe('旧');
  unwanted.sendText();
  left.textController.text = '秘密';
  imContext.tid = 'ben';
  left.dispose();
  jest.runAllTimers();
  expect(drafts()).toEqual([]);
});
