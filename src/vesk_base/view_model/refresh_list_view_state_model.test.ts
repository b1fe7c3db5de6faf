/*
 * Checks how refreshes, page loads and disposal affect the rows, the view state and the header and
 * footer statuses when replies come late, fail or overtake each other. The model keeps each
 * request open in `asked` until the test answers it, so the test decides the order of replies. No
 * list view is attached, so `pull` and `pullUp` first set the controller's status and then call
 * the model, as the view would. Requests that follow a network check or a running refresh are sent
 * later, so those tests must wait with `networkChecked` before they look into `asked`.
 */
import { connectivity } from '@/platform/device/connectivity';

import { RefreshListViewStateModel } from './refresh_list_view_state_model';
import { ViewState } from './view_state_model';

type Page = number[];

/** Records its requests in `asked`, so that a test can answer them in any order. */
class Model extends RefreshListViewStateModel<number> {
  readonly asked: { pageNum: number; answer: (page: Page) => void; fail: () => void }[] = [];

  /**
   * Two rows make a full page and one row a last page, which keeps the lists in the tests short.
   */
  override get pageSize() {
    return 2;
  }

  /** Rows with the value 0 have no id. */
  protected override idOf(row: number) {
    return row || null;
  }

  protected override loadData({ pageNum }: { pageNum: number }) {
    // The executor runs at once, so a request is in `asked` as soon as `refresh` returns, without
    // any wait.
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
  // Calls `refresh` without a pull, so the header's status stays `idle`.
  const done = model.refresh();
  model.asked.pop()!.answer(page);
  await done;
  return model;
}

/** Does what the list view does when the user has pulled far enough. */
const pull = (model: Model) => {
  // Without this status `refreshCompleted` and `refreshFailed` would do nothing.
  model.refreshController.requestRefresh();
  return model.refresh();
};
const pullUp = (model: Model) => {
  model.refreshController.requestLoading();
  return model.loadMore();
};

/**
 * A timer fires after the pending promise callbacks, so by then `initData` has passed `checkNet`
 * and sent its request.
 */
const networkChecked = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => {
  jest.spyOn(connectivity, 'current').mockResolvedValue('mobile');
  jest.spyOn(console, 'log').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

// With a page size of 2, two rows leave the footer `idle` and one row gives `noMore`. An empty
// page leaves the footer as it was, since the empty view replaces the list.
test.each<[string, Page, ViewState, string]>([
  ['a full page', [1, 2], ViewState.idle, 'idle'],
  ['a short page', [1], ViewState.idle, 'noMore'],
  ['an empty page', [], ViewState.empty, 'idle'],
])('a first load of %s %j gives the state %s and the footer %s', async (_, page, state, loadStatus) => {
  const model = new Model();
  const done = model.initData();
  await networkChecked();
  expect(model.busy).toBe(true);
  model.asked.pop()!.answer(page);
  await done;
  expect([model.viewState, model.list, ...model.statuses]).toEqual([state, page ?? [], 'idle', loadStatus]);
});

test('a failed first load shows the error view', async () => {
  const model = new Model();
  const done = model.initData();
  await networkChecked();
  model.asked.pop()!.fail();
  await done;
  expect(model.error).toBe(true);
});

// The failure keeps the state `idle` because `endBusyWithError` acts only on a busy model.
test.each<[string, Page | 'failure', ViewState, number[], string]>([
  ['a page', [5, 6], ViewState.idle, [5, 6], 'completed'],
  ['an empty page', [], ViewState.empty, [], 'completed'],
  ['a failure', 'failure', ViewState.idle, [1, 2], 'failed'],
])(
  'a refresh that brings %s %j gives the state %s, the rows %j and the header %s',
  async (_, page, state, list, refreshStatus) => {
    const model = await listWith([1, 2]);
    const done = pull(model);
    const question = model.asked.pop()!;
    if (page === 'failure') question.fail();
    else question.answer(page);
    await done;
    expect([model.viewState, model.list, model.statuses[0]]).toEqual([state, list, refreshStatus]);
  },
);

// The page number moves on only when a page with rows is appended, so all three calls ask for page
// 2. Even `noMore` does not block a direct call of `loadMore`.
test('requests the same page again after a failure or an empty page', async () => {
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

// The known 2 is dropped, but both zeros stay, since rows without an id are not compared.
test('drops rows of the next page that are in the list already', async () => {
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

// The first [1, 2] is a single repeat, and the new rows [3, 4] reset the count. Only the last two
// pages are repeats in a row, so just the fourth load gives `noMore`.
test('stops loading more after two pages in a row that had only duplicates', async () => {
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
])('ignores a stale page load that %s after a refresh', async (_, end) => {
  const model = await listWith([1, 2]);
  const more = pullUp(model);
  const stale = model.asked.pop()!;
  // Raises the generation while page 2 is still loading, which makes that reply stale whichever
  // way it ends.
  const refresh = pull(model);
  model.asked.pop()!.answer([7, 8]);
  await refresh;
  end(stale);
  await more;
  expect([model.list, model.statuses]).toEqual([
    [7, 8],
    ['completed', 'idle'],
  ]);

  // The stale page 2 must not have moved the page number, or this call would ask for page 3.
  void pullUp(model);
  expect(model.asked.pop()!.pageNum).toBe(2);
});

// `dispose` raises the generation too, so the rows stay [1, 2], and the disposed controller keeps
// its last status, `refreshing`.
test('ignores a reply that arrives after `dispose`', async () => {
  const model = await listWith([1, 2]);
  const done = pull(model);
  model.dispose();
  model.asked.pop()!.answer([3]);
  await done;
  expect([model.list, model.statuses[0]]).toEqual([[1, 2], 'refreshing']);
});

/** Answers the only pending request, which must be for the page `pageNum`. */
async function reply(model: Model, pageNum: number, page: Page | 'failure') {
  await networkChecked();
  // Empties `asked`, so a later call sees only newer requests and an unexpected extra one fails
  // the comparison.
  const questions = model.asked.splice(0);
  expect(questions.map(it => it.pageNum)).toEqual([pageNum]);
  if (page === 'failure') questions[0]!.fail();
  else questions[0]!.answer(page);
  await networkChecked();
}

// Two pages are loaded when the refresh fails. The page number stays 2 with the old rows, so page
// 3 follows.
test('after a failed refresh, `loadMore` continues with the next page of the old list', async () => {
  const model = await listWith([1, 2]);
  void pullUp(model);
  await reply(model, 2, [3, 4]);
  void pull(model);
  await reply(model, 1, 'failure');
  void pullUp(model);
  await reply(model, 3, [5]);
  expect([model.list, model.statuses[1]]).toEqual([[1, 2, 3, 4, 5], 'noMore']);
});

// `next` is the page that must be requested after the refresh: 2 after a new first page, 3 after a
// failure that kept two pages, null if there is nothing more to load. After an empty page the
// footer returns from `loading` to `idle`.
test.each<[string, Page | 'failure', number | null, number[], string]>([
  ['a full page', [7, 8], 2, [7, 8, 9], 'noMore'],
  ['a failure', 'failure', 3, [1, 2, 3, 4, 9], 'noMore'],
  ['the only page', [7], null, [7], 'noMore'],
  ['an empty page', [], null, [], 'idle'],
])('`loadMore` waits for a slow refresh that brings %s', async (_, first, next, list, loadStatus) => {
  const model = await listWith([1, 2]);
  void pullUp(model);
  await reply(model, 2, [3, 4]);

  void pull(model);
  // Both calls wait for the refresh and then share one request; `reply` would fail on a second
  // one.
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
])('a refresh that starts during the first load and brings %s ends the spinner', async (_, page, state) => {
  const model = new Model();
  const first = model.initData();
  await networkChecked();
  // Taken out of `asked` so that `reply` finds only the refresh. Its late answer [5] must change
  // nothing.
  const overtaken = model.asked.pop()!;
  void model.refresh();
  await reply(model, 1, page);
  overtaken.answer([5]);
  await first;
  expect(model.viewState).toBe(state);
});

// The list is empty in these states, so `loadMore` asks for page 1 instead of 2 and shows the
// reply like a refresh.
test.each([
  ['refresh', ViewState.error],
  ['refresh', ViewState.noNet],
  ['loadMore', ViewState.error],
] as const)('%s loads the first page in the state %s', async (load, state) => {
  const model = new Model();
  model.setViewState(state);
  void model[load]();
  await reply(model, 1, [1, 2]);
  expect([model.viewState, model.list]).toEqual([ViewState.idle, [1, 2]]);
});
