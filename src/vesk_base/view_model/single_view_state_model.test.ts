/*
 * Checks how loading one object moves the view state, what happens to data already shown, and
 * which reply wins when loads overlap. The model takes its replies from a queue given to the
 * constructor, one for each load, while `goOnline` sets what the network check sees. `initData`
 * turns the page busy and checks the network first; `fetchData` does neither, which is why reloads
 * are tested through it.
 */
import { connectivity } from '@/platform/device/connectivity';

import { SingleViewStateModel } from './single_view_state_model';
import { ViewState } from './view_state_model';

type Load = () => Promise<string | null>;

class Model extends SingleViewStateModel<string> {
  readonly loadData = jest.fn<Promise<string | null>, []>();
  constructor(...loads: Load[]) {
    super();
    // The loads are used up in the order of the arguments, one per call of `loadData`.
    for (const load of loads) this.loadData.mockImplementationOnce(load);
  }
}

const goOnline = (online: boolean) =>
  jest.spyOn(connectivity, 'current').mockResolvedValue(online ? 'wifi' : 'none');

beforeEach(() => {
  goOnline(true);
  jest.spyOn(console, 'log').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test.each<[string, Load, ViewState, string | null]>([
  ['a result', async () => 'house', ViewState.idle, 'house'],
  ['no result', async () => null, ViewState.empty, null],
  ['a failure', () => Promise.reject(new Error('500')), ViewState.error, null],
])('a first load with %s sets the view state and the data', async (_, load, state, data) => {
  const model = new Model(load);
  const done = model.initData();
  // Holds before any await, since `initData` sets the state before it checks the network.
  expect(model.busy).toBe(true);
  await done;
  expect([model.viewState, model.data]).toEqual([state, data]);
});

// The offline attempt leaves the queued load unused, so the retry gets it.
test('sends no request while offline, and loads when retried online', async () => {
  const model = new Model(async () => 'house');
  goOnline(false);
  await model.initData();
  expect(model.noNet).toBe(true);
  expect(model.loadData).not.toHaveBeenCalled();

  goOnline(true);
  await model.initData();
  expect(model.idle).toBe(true);
});

test('a failed reload keeps the loaded data on the page', async () => {
  const model = new Model(
    async () => 'house',
    () => Promise.reject(new Error('500')),
  );
  await model.initData();
  // The page is idle, not busy, so the failure does not bring up the error view.
  await model.fetchData({ fetch: false });
  expect([model.viewState, model.data]).toEqual([ViewState.idle, 'house']);
});

test('drops the stale reply of an older load', async () => {
  let answerOld = (_: string) => {};
  // Stays pending until `answerOld` is called, after the second load has finished and raised the
  // run number to 2.
  const model = new Model(
    () => new Promise(resolve => (answerOld = resolve)),
    async () => 'new',
  );
  const old = model.fetchData();
  await model.fetchData();
  answerOld('old');
  await old;
  expect(model.data).toBe('new');
});

test('`refreshVM: false` calls the listeners without re-rendering the page; a disposed model does neither', () => {
  const model = new Model();
  const listener = jest.fn();
  model.addListener(listener);
  model.setBusy();
  model.notifyListeners({ refreshVM: false });
  // `refreshCount` starts at -1: `setBusy` raises it to 0, and the second notification reaches the
  // listener only.
  expect([listener.mock.calls.length, model.refreshCount]).toEqual([2, 0]);

  model.dispose();
  model.setError('late');
  expect([listener.mock.calls.length, model.refreshCount]).toEqual([2, 0]);
});

test.each([ViewState.busy, ViewState.error, ViewState.noNet, ViewState.empty])(
  'data loaded by `fetchData` replaces the state %s',
  async state => {
    const model = new Model(async () => 'house');
    model.setViewState(state);
    // With `fetch: false` an empty state would survive if it were not reset before `onCompleted`.
    await model.fetchData({ fetch: false });
    expect([model.viewState, model.data]).toEqual([ViewState.idle, 'house']);
  },
);
