import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { CollectionStatusApi } from '../../api/cases/case_apis';
import { ALL_KINDS } from '../../api/favorites/favorites_apis';
import { ListVideo } from '../../entity/cases/design_video_entity';
import { checkboxShape } from './checkbox_shape';
import { FavoritesTypedPageViewModel as Tab } from './favorites_typed_page_view_model';
import { FavoritesViewModel, SelectMode } from './favorites_view_model';

const sandbox = withSandbox();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const LIST = '/app/case/collection/list';
const UPDATE = '/app/case/collection/update';
const ids = ({ list }: Tab) => list.map(it => it.id!);
const removals = async () =>
  (await sandbox.requests(UPDATE)).filter(it => it.method === 'POST').map(it => it.body);

let page: FavoritesViewModel;
const tabs: Tab[] = [];
beforeEach(async () => {
  page = new FavoritesViewModel();
  await sandbox.signIn('anna');
});
afterEach(() => {
  for (const it of tabs.splice(0)) it.dispose();
  jest.clearAllMocks();
});

function turnTo(kind: number) {
  const tab = new Tab(kind, page);
  tabs.push(tab);
  page.showTab(tab);
  return tab;
}

async function manage(kind = ALL_KINDS) {
  const tab = turnTo(kind);
  await tab.initData();
  page.changeSelectMode();
  return tab;
}

test('"select all" includes favourites that load later, but no favourite that the user has unticked', async () => {
  const tab = await manage();
  tab.selectAll(true);
  await sandbox.spoil({ path: LIST, status: 503, times: 1 });
  await tab.loadMore();
  await tab.loadMore();
  const [kept, ...others] = ids(tab);
  expect([others.length, tab.selectedLength]).toEqual([26, 27]);

  tab.changeSelectedStatus(kept!);
  await Promise.all([tab.cancelFavorites(), tab.cancelFavorites()]);
  expect(await removals()).toEqual([{ collections: others, isAll: false }]);
  expect([ids(tab), tab.selectedLength, page.selectMode]).toEqual([[kept], 0, SelectMode.Select]);
  const { result } = await new CollectionStatusApi().start({ id: String(others[0]) });
  expect(result!.isCollection).toBe(false);
});

test('hides the manage button when a tab becomes empty, and removes its cases from the other tabs', async () => {
  const all = turnTo(ALL_KINDS);
  await all.initData();
  const videos = await manage(ListVideo.shortVideo);
  const collections = ids(videos);
  const reloaded = new Promise<void>(done =>
    all.addListener(() => !ids(all).includes(collections[0]!) && done()),
  );
  videos.selectAll(true);
  await videos.cancelFavorites();
  await reloaded;

  expect(await removals()).toEqual([{ parentType: 0, collections, isAll: true }]);
  expect([videos.empty, page.selectMode]).toEqual([true, SelectMode.Hide]);
  expect(new Set(all.list.map(it => it.parentType))).toEqual(new Set([1, 2]));
});

test('after removing all favourites has failed, the next removal affects only the ticked one', async () => {
  const tab = await manage();
  tab.selectAll(true);
  await sandbox.spoil({ path: '/app/case/collection/*', status: 503, times: 2 });
  await tab.cancelFavorites();
  expect([refusal.mock.calls.length, tab.list.length, tab.selectedLength]).toEqual([1, 20, 0]);

  tab.changeSelectedStatus(7301);
  await tab.cancelFavorites();
  expect((await removals()).at(-1)).toEqual({ collections: [7301], isAll: false });
});

test('unticks all favourites when manage mode ends, and one that is missing after a refresh', async () => {
  const tab = await manage();
  await tab.loadMore();
  for (const place of [0, 25]) tab.changeSelectedStatus(ids(tab)[place]!);
  await tab.refresh();
  expect([tab.selectedLength, tab.checkSelected(ids(tab)[0]!)]).toEqual([1, true]);
  page.changeSelectMode();
  expect(tab.selectedLength).toBe(0);
});

test('keeps manage mode when another tab finishes loading later', async () => {
  const all = turnTo(ALL_KINDS);
  await all.initData();
  const loading = turnTo(ListVideo.panorama).initData();
  expect(page.selectMode).toBe(SelectMode.Hide);
  page.showTab(all);
  page.changeSelectMode();
  await loading;
  expect(page.selectMode).toBe(SelectMode.Select);
});

test('retries a failed first load', async () => {
  const tab = turnTo(ALL_KINDS);
  await sandbox.spoil({ path: LIST, status: 503, times: 1 });
  await tab.initData();
  expect([tab.error, page.selectMode]).toEqual([true, SelectMode.Hide]);
  await tab.initData();
  expect([tab.list.length, page.selectMode]).toEqual([20, SelectMode.Normal]);
});

test('hides the manage button for a user without favourites', async () => {
  await sandbox.signIn('ben');
  const tab = new Tab(ALL_KINDS, page);
  tabs.push(tab);
  await tab.initData();
  expect([tab.empty, page.selectMode]).toEqual([true, SelectMode.Hide]);
});

test.each([
  [0, { radius: 9, ring: 2, mark: [] }],
  [0.5, { radius: 8, ring: 8, mark: [] }],
  [
    0.75,
    {
      radius: 8.5,
      ring: 0,
      mark: [
        [4.14, 9.72],
        [8.1, 12.6],
        [8.1, 12.6],
      ],
    },
  ],
])('at %d of its animation, the check box has the shape %j', (progress, shape) =>
  expect(checkboxShape(progress)).toEqual(shape),
);
