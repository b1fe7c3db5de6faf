import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { withSandbox } from '../../../../sandbox/testing';
import { CommentReplyApi } from '../../api/comments/comment_apis';
import { CommentAndReplyExpandStatus } from '../../entity/comments/comment_entity';
import { DeleteCommentSuccessEvent, SendCommentSuccessEvent } from '../../event/comments/comment_events';
import { CommentAndReplyVM } from './comment_and_reply_vm';

const sandbox = withSandbox();
const { eventBus } = VeskApplication;
const { Expand, Close } = CommentAndReplyExpandStatus;
const failOnce = (name: string) => sandbox.spoil({ path: `/app/caseComment/${name}`, status: 503, times: 1 });
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

let model: CommentAndReplyVM;
afterEach(() => model.dispose());

const open = (caseId: number, count: number) => (model = new CommentAndReplyVM(caseId, count)).start();
const until = (holds: () => boolean) =>
  new Promise<void>(resolve => model.addListener(() => holds() && resolve()));

test('loads the comments in pages, and retries a failed page instead of ending the list', async () => {
  await failOnce('list');
  await open(7001, 21);
  expect(model.error).toBe(true);
  await model.initData();

  await failOnce('list');
  await model.refresh();
  await failOnce('list');
  await model.loadMore();
  expect([model.list.length, model.refreshController.loadStatus]).toEqual([10, 'failed']);
  await model.loadMore();
  expect([new Set(model.list.map(it => it.id)).size, model.list.length]).toEqual([13, 13]);
  expect(model.refreshController.loadStatus).toBe('noMore');
});

test('loads further replies once on repeated taps, and collapses them to two', async () => {
  await open(7001, 21);
  const comment = model.list[0]!;
  const state = () => [comment.secondComments!.length, comment.secondCount, comment.expandStatus];
  await failOnce('secondList');
  await model.secondList(comment);
  expect(state()).toEqual([2, 5, Expand]);
  await Promise.all([model.secondList(comment), model.secondList(comment)]);
  expect(state()).toEqual([7, 0, Close]);
  model.closeSecondComment(comment);
  expect(state()).toEqual([2, 5, Expand]);
});

test('shows an error, not an empty list, if the reload fails after the user has posted the first comment', async () => {
  await sandbox.signIn('anna');
  await open(7004, 0);
  expect(model.empty).toBe(true);
  await new CommentReplyApi().start({ caseId: 7004, content: '好看', id: null });
  await failOnce('list');
  eventBus.fire(new SendCommentSuccessEvent(7004, null, 1));
  eventBus.fire(new DeleteCommentSuccessEvent(7001, 20));
  await until(() => model.error);
  await model.initData();
  expect([model.commentCount, model.list.map(it => it.content)]).toEqual([1, ['好看']]);
});
