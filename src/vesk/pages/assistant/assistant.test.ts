/*
 * Tests the assistant's models without drawing any screen. They talk to a sandbox server, which
 * records requests and can be told to spoil replies, so the tests check both the state of the
 * models and what was really sent. Before each test a user signs in and fresh models load their
 * data. Most tests then answer the questions in their fixed order: house, date, work,
 * requirements. The last tests cover plain helpers: the date check, the selection of work and the
 * texts on a worker's card.
 */
import {
  CustomMessageFileEntity,
  CustomMessageFileStatus,
} from '@/vesk_base/entity/custom_message_file_entity';
import { VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { MatchWorkerApi } from '../../api/assistant/intention_apis';
import { MarkWorkerApi } from '../../api/assistant/mark_worker_api';
import { MyHouseApi } from '../../api/houses/estate_apis';
import { Workers } from '../../entity/assistant/intention_entities';
import { WorkerTypeEntity } from '../../entity/assistant/worker_type_entities';
import { WorkerJobVM } from './chooser/worker_job_vm';
import { ConversationType } from './smart_im_entity';
import { SmartImVM } from './smart_im_vm';
import { WorkSelection } from './work_selection';
import { workerTexts } from './workers/worker_texts';

const sandbox = withSandbox();
/**
 * Silenced but recorded, so tests can compare the exact messages. Calls are cleared before each
 * test, or earlier messages would count too.
 */
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
/**
 * Has no general replacement: a test that uploads must queue one result per photo beforehand.
 */
const upload = jest.spyOn(VeskUploaderUtil, 'sendFileOfImg');

/**
 * Positions in chooser.workerJobs, not worker type codes: the plumber at 1 is sent as workerType
 * 2.
 */
const [TILER, PLUMBER, WRECKER] = [0, 1, 4];
const HOUSES = '/app/estate/queryEstates';
const MATCHING = '/app/intention-sheets/matched-workers';

let model: SmartImVM;
let chooser: WorkerJobVM;

// Signing in comes first because both models request their data as that user. The tests rely on
// the houses and the lists of work being loaded.
beforeEach(async () => {
  toast.mockClear();
  await sandbox.signIn('anna');
  model = new SmartImVM();
  chooser = new WorkerJobVM();
  await Promise.all([model.fetchData(), chooser.initData()]);
});

const chooseJob = (index: number) => model.addBuildContent(chooser.choiceOfJob(chooser.workerJobs[index]!));
/**
 * Goes back to a question that has already been asked; otherwise stepOf finds nothing to pass on.
 * The result is false when the model refuses.
 */
const reopen = (type: ConversationType) => model.deleteAfterEditEntityInfo(model.stepOf(type)!);
const shownIds = () => model.matchedWorkers.map(it => it.id);
const secondHouse = async () => (await new MyHouseApi().start({ isNeedRelative: false })).result![1]!;
/**
 * Replies with status 200, so the failure lies in the body and not in the transport. Only the next
 * request to the path is affected.
 */
const answerOnce = (path: string, reply: object) =>
  sandbox.spoil({ path, status: 200, body: JSON.stringify(reply), times: 1 });
/**
 * The filter on the ending drops requests such as those for matched workers, whose path contains
 * the same words.
 */
const sentSheets = async () =>
  (await sandbox.requests('intention-sheets'))
    .filter(it => it.url.endsWith('intention-sheets'))
    .map(it => it.body);

/**
 * Answers everything before the requirements, with the house selected by default and no particular
 * date.
 */
function reachNeeds(job = TILER) {
  model.addHouse();
  model.addDate();
  chooseJob(job);
}

/**
 * Imitates a finished upload. The address uses the sandbox's host and the port after its own; in
 * the intention sheet that prefix is expected to turn into {storage}.
 */
function stored() {
  const fileUrl = `http://${new URL(sandbox.url).hostname}:${Number(new URL(sandbox.url).port) + 1}/storage/a.png`;
  return Object.assign(new CustomMessageFileEntity(), {
    fileStatus: CustomMessageFileStatus.success,
    fileUrl,
  });
}

const JOBS = 'workerManager/getAppSelectWorkerResource';
const ITEMS = 'construct-item/list-item';

// One list is enough for the page to be usable, so it becomes idle with the other list empty. Only
// the failure of both is an error.
test.each([
  [[JOBS], { idle: true, workerJobs: { length: 0 }, workerConstructionList: { length: 16 } }],
  [[ITEMS], { idle: true, workerJobs: { length: 5 }, workerConstructionList: { length: 0 } }],
  [[JOBS, ITEMS], { error: true }],
])(
  'when %j fails, the page to choose work shows what has loaded, and a retry requests only the failed lists',
  async (paths, shown) => {
    for (const path of paths) await sandbox.spoil({ path: `/app/${path}`, status: 500, times: 1 });
    // The chooser from beforeEach has already loaded its lists, so a new one is needed to meet the
    // spoiled replies.
    chooser = new WorkerJobVM();
    await chooser.initData();
    expect(chooser).toMatchObject(shown);
    const asked = (await sandbox.requests()).length;
    await chooser.fetchData();
    const both = { workerJobs: { length: 5 }, workerConstructionList: { length: 16 } };
    expect(chooser).toMatchObject({ idle: true, ...both });
    // One more request for one failed list, two for both: a list that has loaded is not requested
    // again.
    expect(await sandbox.requests()).toHaveLength(asked + paths.length);
  },
);

test('the intention sheet has the house, the date and the worker type that were chosen last', async () => {
  model.addHouse();
  model.addDate(new Date(2030, 0, 1));
  chooseJob(PLUMBER);
  // Going back to the house means the date has to be answered again, so the date in 2030 must not
  // reach the sheet.
  reopen(ConversationType.Address);
  const house = await secondHouse();
  model.choseHouse(house);
  model.addHouse();
  model.addDate(new Date(2031, 2, 5, 14, 30));
  // Returns to the first choice on purpose: neither the tiler nor a repeated plumber may leave
  // traces in the answer or the sheet.
  for (const job of [PLUMBER, TILER, PLUMBER]) {
    reopen(ConversationType.WorkerType);
    chooseJob(job);
  }
  upload.mockResolvedValueOnce(stored());
  await model.uploadImg('/a.png');
  model.showWorkNeedText('暂时没有了旧橱柜，厨房改水电');
  await model.addWorkNeed();

  expect(model.stepOf(ConversationType.Date)!.answers).toEqual(['2031.3.5']);
  expect(model.stepOf(ConversationType.WorkerType)!.answers).toEqual(['您选择了 水电工']);
  // The month index 2 is March, shown as 3 in the answer. The time of 14:30 is dropped, so the
  // sheet carries the start of that day.
  expect(await sentSheets()).toEqual([
    {
      houseId: house.id,
      type: 1,
      workerType: 2,
      constructionContent: [201, 202, 203],
      remarkImages: ['{storage}a.png'],
      remarks: '暂时没有了旧橱柜，厨房改水电',
      projectStartTime: new Date(2031, 2, 5).getTime(),
    },
  ]);
  expect(shownIds()).toEqual([4008, 4009]);
  // Once the sheet exists, going back is refused with a message, and the conversation stays as it
  // is.
  expect(reopen(ConversationType.Date)).toBe(false);
  expect(toast.mock.calls).toEqual([['意向单已创建，无法修改']]);
});

test.each([
  ['keeps the recommended work when the user ticks nothing', null, 1, [102]],
  [
    'sends the ticked items instead of the recommended work',
    { workerType: 2, itemIds: [203, 201] },
    2,
    [203, 201],
  ],
])('%s', async (_, ticked, workerType, constructionContent) => {
  model.addHouse();
  model.addDate();
  model.addBuildContent(chooser.choiceOfItem(chooser.workerConstructionList[1]!));
  expect(model.recommendText).toBe('根据您的需求，我们给您推荐了泥瓦工(地砖铺贴)');
  model.addModifyCard(ticked);
  await model.addWorkNeed();
  // Optional parts that were not answered are absent from the body: no start time after addDate
  // without a date, and no remarks or images.
  expect(await sentSheets()).toEqual([
    { houseId: model.selectedHouse!.id, type: 1, workerType, constructionContent },
  ]);
});

test('a double tap neither skips a question nor creates a second intention sheet', async () => {
  const answers = [
    () => model.addHouse(),
    () => model.addDate(),
    () => chooseJob(TILER),
    () => model.addWorkNeed(),
  ];
  // Both calls start before either is awaited, as in a double tap. The conversation may grow by
  // one step only, so the second call must not answer the next question.
  for (const answer of answers) {
    const before = model.chatList.length;
    await Promise.all([answer(), answer()]);
    expect(model.chatList).toHaveLength(before + 1);
  }
  expect(await sentSheets()).toHaveLength(1);
});

// The second reply reports success but carries no data. Without a sheet to refer to, this counts
// as a failure too and gets the general message.
test.each([
  [{ code: 9, message: '系统繁忙' }, '系统繁忙'],
  [{ code: 1 }, '意向单创建失败，请重试'],
])(
  'asks for the requirements again if the intention sheet fails with %j, and the next attempt succeeds',
  async (reply, message) => {
    reachNeeds();
    await answerOnce('/app/intention-sheets', reply);
    await model.addWorkNeed();
    expect(toast).toHaveBeenCalledWith(message);
    // The requirements are asked for anew with no answers, so the user can change them before
    // trying again. The earlier answers are kept, as workerType in the second request shows.
    expect(model.lastStep).toMatchObject({ conversationType: ConversationType.Need, answers: [] });
    expect(model.generateIm2WorkerParams()).toBeUndefined();

    model.showWorkNeedText('补一句');
    await model.addWorkNeed();
    expect((await sentSheets())[1]).toMatchObject({ remarks: '补一句', workerType: 1 });
    expect(model.generateIm2WorkerParams()).toEqual({
      type: 'single_intention_card',
      params: { intentionSheetId: 2, url: expect.stringContaining('intention-sheet/index.html') },
    });
  },
);

test('shows an error for a photo whose upload fails, or finishes after the intention sheet was sent', async () => {
  reachNeeds();
  const needs = model.lastStep;
  // The results are used in order: the first entity lacks the success status, the second is a
  // proper upload.
  upload.mockResolvedValueOnce(new CustomMessageFileEntity()).mockResolvedValueOnce(stored());
  await model.uploadImg('/failed.png');
  // Both start together, and the sheet is sent without waiting for the photo. A photo that arrives
  // afterwards can no longer be part of it, so it is reported as failed although its upload
  // worked.
  await Promise.all([model.uploadImg('/late.png'), model.addWorkNeed()]);
  expect(needs.answers).toEqual(['暂时没有了']);
  expect(toast.mock.calls).toEqual([['图片上传失败'], ['图片上传失败']]);
});

test('keeps the chosen house when a reload of the houses finishes later', async () => {
  const house = await secondHouse();
  model.choseHouse(house);
  const reload = model.refreshHouseList();
  model.addHouse();
  await reload;
  // Compares identity: once the house has been given as an answer, a reload that finishes later
  // must not replace it.
  expect(model.selectedHouse).toBe(house);

  reopen(ConversationType.Address);
  await model.refreshHouseList();
  // With the question open again, the reload may bring a new object for the same house, so only
  // the contents are compared.
  expect(model.selectedHouse).toEqual(house);
});

test.each([
  ['selects the first house', [{ id: 5 }, { id: 6 }], 5],
  ['selects none', [], undefined],
])('%s if the chosen one is no longer listed after a reload', async (_, data, id) => {
  model.choseHouse(await secondHouse());
  await answerOnce(HOUSES, { code: 1, data });
  await model.refreshHouseList();
  expect(model.selectedHouse?.id).toBe(id);
});

// This account has no houses. The states must run from false after the failure through null during
// loading to true, and the Set removes repeats because listeners may be told of the same state
// several times.
test('asks the user to add a house only once the server has confirmed that there is none', async () => {
  await sandbox.signIn('designer');
  await sandbox.spoil({ path: HOUSES, status: 503, times: 1 });
  model = new SmartImVM();
  await model.fetchData();
  const seen = [model.knowsHouses];
  model.addListener(() => seen.push(model.knowsHouses));
  await model.refreshHouseList();
  expect([...new Set(seen)]).toEqual([false, null, true]);
});

test('shows the first workers again after the last page or an empty one; after a failed request the page stays', async () => {
  reachNeeds();
  await model.addWorkNeed();
  await model.markWorker(4002);
  // Meant for the first turn of the loop, which therefore shows the same three workers again. The
  // second and third turns move on to 4006 and 4007, and the fourth starts over.
  await answerOnce(MATCHING, { code: 9, message: '系统繁忙' });
  const pages = [];
  for (let turn = 0; turn < 4; turn++) {
    await model.changeWorkers();
    pages.push(shownIds());
  }
  expect(pages).toEqual([[4001, 4002, 4003], [4004, 4005, 4006], [4007], [4001, 4002, 4003]]);
  // The mark on 4002 has to survive paging: the first page is shown anew here and still knows who
  // was contacted.
  expect(model.matchedWorkers.map(it => it.communicated)).toEqual([false, true, false]);

  // The first page is on display, and the page after it comes back empty. The model falls back to
  // the first workers instead of showing nothing.
  await answerOnce(MATCHING, { code: 1, data: { hasNext: false, workers: [] } });
  await model.changeWorkers();
  expect(shownIds()).toEqual([4001, 4002, 4003]);
});

// An empty first page leaves no last worker to continue from, whatever hasNext says. The request
// after it must start from the beginning again, with -1 as the last record.
test('says that there are no workers if the first page is empty, even if its reply promises another page', async () => {
  reachNeeds(WRECKER);
  await answerOnce(MATCHING, { code: 1, data: { hasNext: true, workers: [] } });
  await model.addWorkNeed();
  await model.changeWorkers();
  expect(model).toMatchObject({ matchTitle: '当前城市暂无工人', matchedWorkers: [], isMatching: false });
  expect((await sandbox.requests(MATCHING)).at(-1)!.url).toContain('prePageLastRecordId=-1');
});

test("the server refuses to list the workers of another user's intention sheet, or to mark them as contacted", async () => {
  await sandbox.signIn('ben');
  const replies = await Promise.all([
    new MatchWorkerApi().start({ intentionSheetId: 1, prePageLastRecordId: -1 }),
    new MarkWorkerApi().start({ intentionSheetId: 1, workerId: 4001 }),
  ]);
  expect(replies.map(it => it.message)).toEqual(['意向单不存在', '意向单不存在']);
});

// Whole days are compared, not moments. Yesterday at 23:00 is refused, while today at 0:00 passes
// although it is usually in the past. The Date constructor carries a day of 0 or 32 over into the
// neighbouring month.
test('accepts today as the date at any hour, and refuses yesterday', () => {
  const day = (offset: number, hour: number) => {
    const now = new Date();
    return new Date(now.getFullYear(), now.getMonth(), now.getDate() + offset, hour);
  };
  expect([day(-1, 23), day(0, 0), day(1, 0)].map(it => model.isBeforeDate(it))).toEqual([true, false, false]);
});

test('"all items" is ticked once every item of a worker type is; a tick unticks the items of other types', () => {
  const type = WorkerTypeEntity.fromJson({ workerType: 1, items: [{ id: 11 }, { id: 12 }] });
  const selection = new WorkSelection();
  const allAfter = (id: number) => {
    selection.tapWorkerContent(1, id);
    return selection.isAllSelected(type);
  };
  // The second tap on 11 unticks it, which leaves 12 alone. The tap on 21 then drops 12, as a
  // selection holds items of one worker type.
  expect([11, 12, 11].map(allAfter)).toEqual([false, true, false]);
  selection.tapWorkerContent(2, 21);
  expect(selection.selectedWorkContents).toEqual({ workerType: 2, itemIds: [21] });
  selection.selectAllWorkOfWorkType(type);
  expect(selection.selectedWorkContents).toEqual({ workerType: 1, itemIds: [11, 12] });
  // With everything ticked, the same call clears the selection, which then reads as null and not
  // as an empty list.
  selection.selectAllWorkOfWorkType(type);
  expect(selection.selectedWorkContents).toBeNull();
});

// Seven characters of a name fit; an eighth cuts it to four and dots. Missing facts and skills
// with an empty name leave no gaps. Only the texts listed in a row are compared.
test.each([
  [{ name: '一二三四五六七', workerTypeName: '木工' }, { title: '一二三四五六七  木工' }],
  [{ name: '一二三四五六七八' }, { title: '一二三四...', details: '', skills: '擅长:', tags: ['平台认证'] }],
  [
    { age: 40, nativePlace: '内蒙古自治区包头', seniority: 9 },
    { details: '40岁  内蒙古自治区包头  从业9年' },
  ],
  [{ skilled: [{ name: '吊顶' }, { name: '' }, { name: '柜体' }] }, { skills: '擅长: 吊顶 柜体' }],
])('the card of the worker %j shows %j', (worker, texts) => {
  expect(workerTexts(Workers.fromJson(worker))).toMatchObject(texts);
});
