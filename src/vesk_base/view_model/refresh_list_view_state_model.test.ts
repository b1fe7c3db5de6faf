import { connectivity } from '@/platform/device/connectivity';

import { RefreshListViewStateModel } from './refresh_list_view_state_model';
import { ViewState } from './view_state_model';

type Page = number[] | null;

/** Its pages are answered by the test, in any order. */
class Model extends RefreshListViewStateModel<number> {
  readonly asked: { pageNum: number; answer: (page: Page) => void; fail: () => void }[] = [];

  override get pageSize() {
    return 2;
  }

  protected override loadData({ pageNum }: { pageNum: number }) {
    return new Promise<Page>((answer, reject) =>
      this.asked.push({ pageNum, answer, fail: () => reject(new Error('500')) }),
    );
  }

  get statuses() {
    return [this.refreshController.refreshStatus, this.refreshController.loadStatus];
  }
}

/** A list that shows `page` already. */
async function listWith(page: number[]) {
  const model = new Model();
  const done = model.refresh({ init: true });
  model.asked.pop()!.answer(page);
  await done;
  return model;
}

/** As the list view does it when the finger has pulled far enough. */
const pull = (model: Model) => {
  model.refreshController.requestRefresh();
  return model.refresh();
};
const pullUp = (model: Model) => {
  model.refreshController.requestLoading();
  return model.loadMore();
};

const networkChecked = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => {
  jest.spyOn(connectivity, 'current').mockResolvedValue('mobile');
  jest.spyOn(console, 'log').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test.each<[string, Page, ViewState, string]>([
  ['a full page', [1, 2], ViewState.idle, 'idle'],
  ['a short page', [1], ViewState.idle, 'noMore'],
  ['an empty page', [], ViewState.empty, 'idle'],
  ['nothing', null, ViewState.empty, 'idle'],
])('the first load brings %s', async (_, page, state, loadStatus) => {
  const model = new Model();
  const done = model.initData();
  await networkChecked();
  expect(model.busy).toBe(true);
  model.asked.pop()!.answer(page);
  await done;
  expect([model.viewState, model.list, ...model.statuses]).toEqual([state, page ?? [], 'idle', loadStatus]);
});

test('a first load that fails ends in the error view', async () => {
  const model = new Model();
  const done = model.initData();
  await networkChecked();
  model.asked.pop()!.fail();
  await done;
  expect(model.error).toBe(true);
});

test.each<[string, Page | 'failure', ViewState, number[], string]>([
  ['a page', [5, 6], ViewState.idle, [5, 6], 'completed'],
  ['an empty page', [], ViewState.empty, [], 'completed'],
  ['nothing', null, ViewState.idle, [1, 2], 'failed'],
  ['a failure', 'failure', ViewState.idle, [1, 2], 'failed'],
])('pulling down brings %s', async (_, page, state, list, refreshStatus) => {
  const model = await listWith([1, 2]);
  const done = pull(model);
  const question = model.asked.pop()!;
  if (page === 'failure') question.fail();
  else question.answer(page);
  await done;
  expect([model.viewState, model.list, model.statuses[0]]).toEqual([state, list, refreshStatus]);
});

test('a page that fails or is empty is asked for again', async () => {
  const model = await listWith([1, 2]);
  const answers: [(question: Model['asked'][number]) => void, string][] = [
    [it => it.fail(), 'failed'],
    [it => it.answer(null), 'failed'],
    [it => it.answer([]), 'noMore'],
    [it => it.answer([3, 4]), 'idle'],
  ];
  for (const [answer, loadStatus] of answers) {
    const done = pullUp(model);
    const question = model.asked.pop()!;
    expect(question.pageNum).toBe(2);
    answer(question);
    await done;
    expect(model.statuses[1]).toBe(loadStatus);
  }
  expect(model.list).toEqual([1, 2, 3, 4]);
});

test.each([
  ['brings a page', (it: Model['asked'][number]) => it.answer([3, 4])],
  ['fails', (it: Model['asked'][number]) => it.fail()],
])('a load that a refresh has overtaken and that %s leaves the new list alone', async (_, end) => {
  const model = await listWith([1, 2]);
  const more = pullUp(model);
  const stale = model.asked.pop()!;
  const refresh = pull(model);
  model.asked.pop()!.answer([7, 8]);
  await refresh;
  end(stale);
  await more;
  expect([model.list, model.statuses]).toEqual([
    [7, 8],
    ['completed', 'idle'],
  ]);

  void pullUp(model);
  expect(model.asked.pop()!.pageNum).toBe(2);
});

test('what arrives after the page has closed changes nothing', async () => {
  const model = await listWith([1, 2]);
  const done = pull(model);
  model.dispose();
  model.asked.pop()!.answer([3]);
  await done;
  expect([model.list, model.statuses[0]]).toEqual([[1, 2], 'refreshing']);
});
