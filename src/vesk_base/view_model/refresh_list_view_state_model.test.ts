import { connectivity } from '@/platform/device/connectivity';

import { RefreshListViewStateModel } from './refresh_list_view_state_model';
import { ViewState } from './view_state_model';

type Page = number[];

/** Its pages are answered by the test, in any order. */
class Model extends RefreshListViewStateModel<number> {
  readonly asked: { pageNum: number; answer: (page: Page) => void; fail: () => void }[] = [];

  override get pageSize() {
    return 2;
  }

  /** Zeros cannot be told apart. */
  protected override idOf(row: number) {
    return row || null;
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
  const done = model.refresh();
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

test('a row that has moved on to the next page stands in the list once', async () => {
  const model = await listWith([1, 2]);
  for (const page of [
    [2, 0],
    [0, 3],
  ]) {
    const done = pullUp(model);
    model.asked.pop()!.answer(page);
    await done;
  }
  expect(model.list).toEqual([1, 2, 0, 0, 3]);
});

test('a server that repeats its last page for ever has come to its end', async () => {
  const model = await listWith([1, 2]);
  const ends: string[] = [];
  for (const page of [
    [1, 2],
    [3, 4],
    [3, 4],
    [3, 4],
  ]) {
    const done = pullUp(model);
    model.asked.pop()!.answer(page);
    await done;
    ends.push(model.statuses[1]!);
  }
  expect([model.list, ends]).toEqual([
    [1, 2, 3, 4],
    ['idle', 'idle', 'idle', 'noMore'],
  ]);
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

/** Answers the one question that is open, which has to be for this page. */
async function reply(model: Model, pageNum: number, page: Page | 'failure') {
  await networkChecked();
  const questions = model.asked.splice(0);
  expect(questions.map(it => it.pageNum)).toEqual([pageNum]);
  if (page === 'failure') questions[0]!.fail();
  else questions[0]!.answer(page);
  await networkChecked();
}

test('after a pull that has failed the list goes on where it was', async () => {
  const model = await listWith([1, 2]);
  void pullUp(model);
  await reply(model, 2, [3, 4]);
  void pull(model);
  await reply(model, 1, 'failure');
  void pullUp(model);
  await reply(model, 3, [5]);
  expect([model.list, model.statuses[1]]).toEqual([[1, 2, 3, 4, 5], 'noMore']);
});

test.each<[string, Page | 'failure', number | null, number[], string]>([
  ['a full page', [7, 8], 2, [7, 8, 9], 'noMore'],
  ['a failure', 'failure', 3, [1, 2, 3, 4, 9], 'noMore'],
  ['the only page', [7], null, [7], 'noMore'],
  ['an empty page', [], null, [], 'idle'],
])('the end of the list waits for a slow pull that brings %s', async (_, first, next, list, loadStatus) => {
  const model = await listWith([1, 2]);
  void pullUp(model);
  await reply(model, 2, [3, 4]);

  void pull(model);
  const waiting = Promise.all([pullUp(model), model.loadMore()]);
  await reply(model, 1, first);
  if (next) await reply(model, next, [9]);
  await waiting;
  expect([model.list, model.statuses[1], model.asked]).toEqual([list, loadStatus, []]);
});

test.each<[string, Page | 'failure', ViewState]>([
  ['rows', [1], ViewState.idle],
  ['nothing', [], ViewState.empty],
  ['a failure', 'failure', ViewState.error],
])('a refresh that overtakes the first load ends the spinner with %s', async (_, page, state) => {
  const model = new Model();
  const first = model.initData();
  await networkChecked();
  const overtaken = model.asked.pop()!;
  void model.refresh();
  await reply(model, 1, page);
  overtaken.answer([5]);
  await first;
  expect(model.viewState).toBe(state);
});

test.each([
  ['refresh', ViewState.error],
  ['refresh', ViewState.noNet],
  ['loadMore', ViewState.error],
] as const)('%s brings the first page in the place of %s', async (load, state) => {
  const model = new Model();
  model.setViewState(state);
  void model[load]();
  await reply(model, 1, [1, 2]);
  expect([model.viewState, model.list]).toEqual([ViewState.idle, [1, 2]]);
});
