import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { withSandbox } from '../../../../../sandbox/testing';
import { CusMsgCommentAndReplyEntity } from '../../../entity/chat/custom_message_entities';

import { ChatCommentAndReplyViewModel } from './chat_comment_and_reply_view_model';

const sandbox = withSandbox();
const comment = (commentId: number) => CusMsgCommentAndReplyEntity.fromJson({ caseId: 7001, commentId });

let model: ChatCommentAndReplyViewModel;

beforeEach(async () => {
  await sandbox.signIn('anna');
  model = new ChatCommentAndReplyViewModel({ showName: '', conversationId: 'commentAndReply' });
});
afterEach(() => {
  model.dispose();
  jest.restoreAllMocks();
});

test('keeps a draft for each comment until it is sent, and sends it once', async () => {
  model.openReply(comment(90_001));
  model.writeDraft('谢谢');
  model.closeReply();
  model.openReply(comment(90_002));
  expect([model.draft, model.sendBtnEnabled]).toEqual(['', false]);
  model.openReply(comment(90_001));
  expect([model.draft, model.sendBtnEnabled]).toEqual(['谢谢', true]);

  expect(await Promise.all([model.saveComment(), model.saveComment()])).toEqual([true, false]);
  expect(await sandbox.requests('caseComment/save')).toHaveLength(1);
  expect(model.keyboardEnabled).toBe(false);
  model.openReply(comment(90_001));
  expect(model.draft).toBe('');
});

test('sends no blank reply, which the keyboard offers to send too', async () => {
  model.openReply(comment(90_001));
  model.writeDraft(' \n');
  expect([model.sendBtnEnabled, await model.saveComment()]).toEqual([false, false]);
  expect(await sandbox.requests('caseComment/save')).toEqual([]);
});

test.each([
  ['sends 500 characters', 90_001, 500, true, 1],
  ['keeps 501 characters in the box', 90_001, 501, false, 0],
  ['keeps a reply to a deleted comment in the box', 1, 5, false, 1],
])('%s', async (_, commentId, length, isSent, requests) => {
  const toast = jest.spyOn(ToastUtil, 'show');
  model.openReply(comment(commentId));
  model.writeDraft('好'.repeat(length));
  expect(await model.saveComment()).toBe(isSent);
  expect(model.draft).toHaveLength(isSent ? 0 : length);
  expect(await sandbox.requests('caseComment/save')).toHaveLength(requests);
  expect(toast.mock.calls.some(([it]) => it === '评论不能超过500字')).toBe(!requests);
});
