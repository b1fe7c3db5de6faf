/*
 * Checks that collecting a case ends in the state the user asked for, although the server only
 * offers a toggle. The tests lose replies, spoil requests or overlap them, then compare the result
 * shown to the user with the state that the sandbox server reports.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { gatewayTimeout, loseReply, withSandbox } from '../../../sandbox/testing';
import { CollectionStatusApi } from '../api/cases/case_apis';
import { CollectionPostApi } from '../api/cases/collection_post_api';
import { CollectionEntity } from '../entity/favorites/collection_entity';
import { CaseMarks } from '../pages/cases/case_marks';
import { markAsUnsure } from './case_mark';
import { LikeSaveManager } from './like_save_manager';

const sandbox = withSandbox();
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

const target = CollectionEntity.fromJson({ authorId: 3001, bizType: 0, relationId: 7001, subBizType: 2 });
const isCollected = async () =>
  (await new CollectionStatusApi().start({ id: '7001' })).result?.isCollection ?? null;

// The keys of uncertain marks contain the user's id, so the sign-in must come before a test marks
// or changes anything.
beforeEach(() => sandbox.signIn('anna'));

test.each([
  ['a lost reply', undefined],
  ['a gateway error', gatewayTimeout()],
])('a case stays collected when the user collects it again after %s', async (_, answer) => {
  loseReply(CollectionPostApi, answer);
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(false);
  expect(await isCollected()).toBe(true);
  // The failed attempt left the mark unsure, so this one reads the state first, finds the case
  // collected and succeeds without a second toggle.
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(true);
  expect(await isCollected()).toBe(true);

  expect(await LikeSaveManager.updateCollectionApi(target, false)).toBe(true);
  expect(await isCollected()).toBe(false);
});

test('a collected case stays collected when its state failed to load and the user collects it again', async () => {
  await LikeSaveManager.updateCollectionApi(target, true);
  const marks = new CaseMarks(target, () => {});
  await sandbox.spoil({ path: '/app/case/getStates', status: 503 });
  await marks.fetchStatus();
  // The state still can't be read, so no toggle is sent and the page goes back to showing the case
  // as not collected.
  await marks.toggleCollection();
  expect(marks.values.isCollection).toBe(false);

  await sandbox.spoil({ path: '/app/case/getStates' });
  await marks.toggleCollection();
  expect([marks.values.isCollection, await isCollected()]).toEqual([true, true]);
});

test('collects a case once when the user presses in the list and again on its page', async () => {
  await sandbox.spoil({ path: '/app/collection', delay: 300, times: 1 });
  const inList = LikeSaveManager.updateCollectionApi(target, true);
  const marks = new CaseMarks(target, () => {});
  await marks.fetchStatus();
  // The second change waits for the delayed one and then reads the state. Two plain toggles would
  // cancel each other out.
  await Promise.all([inList, marks.toggleCollection()]);
  expect([marks.values.isCollection, await isCollected()]).toEqual([true, true]);
});

test('collects a case for which the server returns no marks', async () => {
  markAsUnsure([{ id: 7001 }]);
  const body = '{"code":1,"message":"","data":null}';
  await sandbox.spoil({ path: '/app/case/getStates', status: 200, body, times: 1 });
  // The reply succeeds but holds no marks, which counts as not collected, so the toggle is sent.
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(true);
  expect(await isCollected()).toBe(true);
});
