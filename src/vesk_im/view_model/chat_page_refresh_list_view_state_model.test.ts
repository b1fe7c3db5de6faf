import { ChatPageRefreshListViewStateModel } from './chat_page_refresh_list_view_state_model';

type Row = { id: string | null };

class Chat extends ChatPageRefreshListViewStateModel<Row> {
  readonly asked: number[] = [];
  /** Completes the current request. Null makes it fail. */
  answer!: (page: Row[] | null) => void;

  protected idOf = (row: Row) => row.id;

  protected loadData({ pageNum }: { pageNum: number }) {
    this.asked.push(pageNum);
    return new Promise<Row[]>((resolve, reject) => {
      this.answer = page => (page ? resolve(page) : reject(new Error('500')));
    });
  }
}

const rows = (...ids: (string | null)[]) => ids.map(id => ({ id }));
const fullPage = () => rows(...Array.from({ length: 20 }, (_, index) => `m${index}`));

it.each([
  ['a page', rows('c', 'b', 'a'), [null, 'c', 'b', 'a'], 'noMore'],
  ['a page that has newer ones', rows('d', 'c', 'b', 'a'), [null, 'd', 'c', 'b', 'a'], 'noMore'],
  ['a page that has only the newest', rows('c'), [null, 'c', 'b'], 'noMore'],
  ['an empty page', [], [null, 'c', 'b'], 'noMore'],
  ['a failure', null, [null, 'c', 'b'], 'idle'],
])('keeps new entries when the first load ends with %s', async (_name, page, ids, loadStatus) => {
  const chat = new Chat();
  const loading = chat.initData();
  chat.list.unshift(...rows(null, 'c', 'b'));
  chat.answer(page);
  await loading;
  expect([chat.list.map(it => it.id), chat.idle, chat.refreshController.loadStatus]).toEqual([
    ids,
    true,
    loadStatus,
  ]);
});

it('loads one older page at a time, and retries a failed one', async () => {
  const chat = new Chat();
  const statuses = [];
  for (const page of [fullPage(), null, rows('old')]) {
    const loading = chat.list.length ? chat.loadMore() : chat.initData();
    await chat.loadMore();
    chat.answer(page);
    await loading;
    statuses.push(chat.refreshController.loadStatus);
  }
  expect([chat.asked, statuses, chat.list.length]).toEqual([[1, 2, 2], ['idle', 'failed', 'noMore'], 21]);
});
