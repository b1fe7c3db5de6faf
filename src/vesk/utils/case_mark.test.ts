import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { busyAnswer, loseAnswer, withSandbox } from '../../../sandbox/testing';
import { CollectionStatusApi } from '../api/cases/case_apis';
import { CollectionPostApi } from '../api/cases/collection_post_api';
import { CollectionEntity } from '../entity/favorites/collection_entity';
import { CaseMarks } from '../pages/cases/case_marks';
import { doubtCaseMarks } from './case_mark';
import { LikeSaveManager } from './like_save_manager';

const sandbox = withSandbox();
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

const target = CollectionEntity.fromJson({ authorId: 3001, bizType: 0, relationId: 7001, subBizType: 2 });
const isCollected = async () =>
  (await new CollectionStatusApi().start({ id: '7001' })).result?.isCollection ?? null;

beforeEach(() => sandbox.signIn('anna'));

test.each([
  ['the answer was lost in a tunnel', undefined],
  ['the server was too busy to know of it', busyAnswer()],
])('who collects a case again, since %s, has collected it', async (_, answer) => {
  loseAnswer(CollectionPostApi, answer);
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(false);
  expect(await isCollected()).toBe(true);
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(true);
  expect(await isCollected()).toBe(true);

  expect(await LikeSaveManager.updateCollectionApi(target, false)).toBe(true);
  expect(await isCollected()).toBe(false);
});

test('a case whose state could not be read is not given up by who wants to collect it', async () => {
  await LikeSaveManager.updateCollectionApi(target, true);
  const marks = new CaseMarks(target, () => {});
  await sandbox.spoil({ path: '/app/case/getStates', status: 503 });
  await marks.fetchStatus();
  await marks.toggleCollection();
  expect(marks.values.isCollection).toBe(false);

  await sandbox.spoil({ path: '/app/case/getStates' });
  await marks.toggleCollection();
  expect([marks.values.isCollection, await isCollected()]).toEqual([true, true]);
});

test('a press in the list and one in the case, before the first has arrived, collect it once', async () => {
  await sandbox.spoil({ path: '/app/collection', delay: 300, times: 1 });
  const inList = LikeSaveManager.updateCollectionApi(target, true);
  const marks = new CaseMarks(target, () => {});
  await marks.fetchStatus();
  await Promise.all([inList, marks.toggleCollection()]);
  expect([marks.values.isCollection, await isCollected()]).toEqual([true, true]);
});

test('a case of which the server has no marks to tell can be collected', async () => {
  doubtCaseMarks([{ id: 7001 }]);
  const body = '{"code":1,"message":"","data":null}';
  await sandbox.spoil({ path: '/app/case/getStates', status: 200, body, times: 1 });
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(true);
  expect(await isCollected()).toBe(true);
});
