/*
 * Tests the view models of the report and its stages against a sandbox, without rendering
 * components. `openReport` drives the list controller through the handlers that a real list would
 * call, and records the selected stages. The tests then move fake time forward and check the
 * selection, the offset and the toasts.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { Types } from '../../entity/progress/online_watcher_progress_entity';
import { BuildProgressPageVM } from './build_progress_page_vm';
import { BpDetailPageVM, generateTitle } from './detail/bp_detail_page_vm';
import { DetailPageViewVM } from './detail/detail_page_view_vm';

const sandbox = withSandbox();
/**
 * Replaces the toast and records its calls; they are cleared before each test, so none carries
 * over to the next.
 */
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const CARD = 400;

beforeEach(async () => {
  refusal.mockClear();
  await sandbox.signIn('anna');
});
// `openReport` installs fake timers, which would otherwise stay on for the tests after it.
afterEach(() => jest.useRealTimers());

/**
 * Opens a report with a fake list of twelve cards, of which one and a half are visible. Like a real list, it reports
 * scrolling with a delay.
 */
async function openReport(stageId?: number) {
  const model = new BuildProgressPageVM({ recordId: 5001, stageId });
  const list = model.cardListController;
  const scroll = (y: number) => list.props.onScroll({ nativeEvent: { contentOffset: { y } } } as never);
  list.props.ref({ scrollTo: ({ y }: { y: number }) => setTimeout(() => scroll(y), 8) } as never);
  // The visible height is 600 and the content 4800, so the largest offset is 4200.
  list.props.onLayout({ nativeEvent: { layout: { height: 1.5 * CARD } } } as never);
  list.props.onContentSizeChange(375, 12 * CARD);
  for (let index = 0; index < 12; index++) list.measureEntry(index, CARD);
  model.initListeners();

  const selected: number[] = [];
  // Records a stage only if it differs from the last recorded one. The list starts empty, which
  // counts as stage 0, so staying at the first stage leaves it empty.
  model.addListener(() => model.currentIndex !== (selected.at(-1) ?? 0) && selected.push(model.currentIndex));
  // Installed before `initData`, so that timers started during loading can be advanced by the
  // tests. With `advanceTimers` the fake clock also moves along with real time.
  jest.useFakeTimers({ advanceTimers: true });
  await model.initData();
  return { model, list, scroll, selected };
}

test('a reload of the stages keeps the current card, and shows no toast if it fails', async () => {
  const { model, scroll } = await openReport();
  scroll(5 * CARD);
  // The same report with new names for the stages, to tell the reloaded data from the old.
  const news = {
    ...model.data!.toJson(),
    types: model.stages.map(it => ({ ...it.toJson(), name: '已完工' })),
  };
  const path = '/app/projectReport/5001';
  await sandbox.spoil({ path, status: 200, body: JSON.stringify({ code: 1, data: news }) });
  await model.refreshQuietly();
  await sandbox.spoil({ path, status: 503 });
  await model.refreshQuietly();
  // The new name proves that the first reload was applied and that the failed second one did not
  // discard it.
  expect([model.stages[5]!.name, model.currentIndex, model.idle]).toEqual(['已完工', 5, true]);
  expect(refusal).not.toHaveBeenCalled();
});

describe('tabs and cards', () => {
  test('a second tap on a tab cancels the scrolling to the first one, and selects no stage in between', async () => {
    const { model, list, selected } = await openReport();
    model.tapTab(8);
    await jest.advanceTimersByTimeAsync(600);
    model.tapTab(1);
    await jest.advanceTimersByTimeAsync(2000);
    // The stages 2 to 7 are missing from the record although the list scrolls past them, and the
    // offset of 400 is the start of card 1.
    expect([selected, list.offset, model.playIndex]).toEqual([[8, 1], CARD, 1]);
  });

  test('selects the card at which the user has stopped the scrolling to a tapped tab', async () => {
    const { model, list } = await openReport();
    model.tapTab(10);
    await jest.advanceTimersByTimeAsync(640);
    // Stands for the user's finger, which interrupts the animation before it reaches card 10.
    list.props.onTouchMove();
    await jest.advanceTimersByTimeAsync(1000);
    expect(model.currentIndex).toBeLessThan(10);
    expect(model.currentIndex).toBe(Math.round(list.offset / CARD));
  });

  test('selects the tab of the card at the top, even if a scroll event skips several cards', async () => {
    const { model, scroll } = await openReport();
    const after = (offset: number) => {
      scroll(offset);
      return model.currentIndex;
    };
    // Card 1 starts at 400 and is selected just after 380, so the switch comes 20 early. At the
    // largest offset, 4200, the last card is selected although its start at 4400 cannot reach the
    // top.
    expect([380, 380.1, 700, 1700, 1650, 4200, 0].map(after)).toEqual([0, 1, 1, 4, 4, 11, 0]);
    model.dispose();
  });

  test.each([
    [500104, [1, 2, 3]],
    [500101, []],
    [7, []],
  ])('opened at the stage %i, selects the tabs %j one after another', async (stageId, passed) => {
    // The scrolling to a requested stage selects those it passes, unlike a tap on a tab. For the
    // first stage, and for the id 7, nothing is selected.
    const { selected } = await openReport(stageId);
    await jest.advanceTimersByTimeAsync(2000);
    expect(selected).toEqual(passed);
  });

  test('does not scroll to the requested stage after the page has been closed', async () => {
    const { model, list } = await openReport(500104);
    // Disposed after loading but before the clock is advanced, so a scroll still pending would
    // show up as an offset above 0.
    model.dispose();
    await jest.advanceTimersByTimeAsync(2000);
    expect(list.offset).toBe(0);
  });
});

test("another user's report shows an error with a toast, and a stage of it an empty page without one", async () => {
  await sandbox.signIn('staff');
  const report = new BuildProgressPageVM({ recordId: 5001 });
  // The callback returns null, so this stage has no item to scroll to.
  const stage = new DetailPageViewVM(500101, () => null);
  await Promise.all([report.initData(), stage.initData()]);
  // Comparing the whole list of calls proves that there was exactly one toast, the one of the
  // report.
  expect([report.error, stage.empty, refusal.mock.calls]).toEqual([true, true, [['暂无施工进度']]]);
});

// Without a start date the result is a dash, even if there is an end; without an end, the start is
// used for both. Months count from 0 in `Date`, so 2 is March and 10 is November.
test.each([
  [{ startDate: 0, finishDate: 5 }, '-'],
  [{ startDate: +new Date(2026, 2, 5), finishDate: 0 }, '3/5-3/5'],
  [{ startDate: +new Date(2026, 2, 5), finishDate: +new Date(2026, 10, 20) }, '3/5-11/20'],
])('formats the dates %j as %s', (json, text) => {
  expect(new BuildProgressPageVM({ recordId: 1 }).getBuildDate(Types.fromJson(json))).toBe(text);
});

test('numbers the titles of the stages, and only the opened stage scrolls to the tapped item, once', () => {
  // An item without `finish` counts as not done, hence 1 of 3, and a stage without items gets no
  // count.
  const types = Types.listFrom([
    { name: 'A', items: [] },
    { name: 'B', items: [{ finish: true }, { finish: false }, {}] },
  ]);
  expect([0, 1].map(it => generateTitle(it, types))).toEqual(['1 A', '2 B (1/3)']);
  const model = new BpDetailPageVM({ types, index: 1, subIndex: 2, imGroupId: '' });
  // Asking for stage 0 first must not use up the item, which stage 1 still receives; its second
  // request gets null.
  expect([0, 1, 1].map(it => model.takeItemToReveal(it))).toEqual([null, 2, null]);
});
