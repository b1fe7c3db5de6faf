/*
 * Tests the rules behind the service pages: contact buttons, help URLs, progress values, paging,
 * logging and delivered files. Requests go to a sandbox server, while chats, web pages, previews,
 * downloads and tracking are replaced by mocks that append short texts to `seen`. A test performs
 * an action and compares this log, so it checks the order of events as well as their content. The
 * log is emptied and the user signed in before each test.
 */
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { withSandbox } from '../../../../sandbox/testing';
import { Global } from '../../config/global';
import { DeliveryFileResEntity } from '../../entity/services/delivery_file_res_entity';
import { ServiceResEntity, Stages } from '../../entity/services/service_res_entity';
import { activeStageOf } from './card/stage_row';
import { FileSubmitViewModel } from './detail/file_submit_view_model';
import { MyServiceDetailViewModel } from './detail/my_service_detail_view_model';
import { MyServiceViewModel } from './list/my_service_view_model';
import { MineServeBean, ServeType } from './mine_serve_bean';
import { contactFromHouse, contactFromServiceList } from './service_contacts';
import { openServiceHelp } from './service_pages';

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

/** A short log of the tracked events and the opened pages. */
const seen: string[] = [];
/**
 * Returns undefined, so that mocks which must resolve to null can end in `?? null`.
 */
const note = (text: string) => void seen.push(text);
const chats = VeskIM.instance;
// Falls back to the event's id if there is no page name, as for `[loginPageView]`.
jest
  .spyOn(VeskEventTracker, 'trackCustomEvent')
  .mockImplementation(async (id, it) => note(`[${it?.homepageName ?? id}]`));
jest
  .spyOn(chats, 'enterC2CConversation')
  .mockImplementation(async (id, name, it) => note(`${id} ${name}${it?.c2cReplyApi ? ' replies' : ''}`));
jest.spyOn(chats, 'enterServiceGroupConversation').mockImplementation(async id => note(`group ${id}`));
jest.spyOn(chats, 'enterCustomerServiceConversation').mockImplementation(async () => note('desk'));
jest
  .spyOn(chats, 'enterPhotoPreview')
  .mockImplementation(it => note(`picture ${it.index} of ${it.imgList.length}`));
jest.spyOn(chats, 'enterVideoPreview').mockImplementation(url => note(`video ${url}`));
// Logs only the part after the last slash, which includes the query, such as "help?type=1".
jest
  .spyOn(VeskWebView, 'enter')
  .mockImplementation(async it => note(`${it.title} ${it.url.split('/').pop()}`) ?? null);
jest
  .spyOn(VeskDownloadUtil.instance, 'download')
  .mockImplementation(async (_, __, it) => note(`download ${it?.fileName}`) ?? null);

const bean = (fields: object) => new MineServeBean(ServeType.DesignType, ServiceResEntity.fromJson(fields));
const group = (status: number) => ({ serveChatGroup: { status, imGroupId: 'g' } });

beforeAll(() => SpUtil.getInstance());
beforeEach(async () => {
  // Empties the array in place, because the mocks keep writing to this same array.
  seen.length = 0;
  toast.mockClear();
  Global.saveUserAccount(await sandbox.signIn('anna'));
});

// Each row gives the service, the button's text, and the log for the list and for the house page.
// The two pages can disagree: with status 9 and a chat group of status 1, the list opens the
// group, but the house page does not find 9 among its staffed codes and goes to the desk. With
// status 4 and a group of status 2 it is the reverse: the list turns to the butler and the house
// page opens the group.
test.each([
  [{ type: 16, servicerId: 25 }, '联系材料顾问', '25 材料顾问 replies', '25 材料顾问'],
  [{ type: 16, butlerId: 7 }, '联系客服', '[专属客服] 7 客服沟通 replies', 'desk'],
  [{ type: 14, status: 1, servicerId: 25, servicerNickName: '周', ...group(1) }, '沟通', '25 周', 'group g'],
  [{ type: 14, status: 1, servicerId: 0, butlerId: 0 }, '联系客服', 'desk', 'desk'],
  [{ type: 1, status: 9, servicerId: 0, butlerId: 7, ...group(1) }, '沟通', 'group g', 'desk'],
  [
    { type: 1, status: 4, butlerId: 7, butlerNickName: '唐', ...group(2) },
    '联系客服',
    '[专属客服] 7 唐 replies',
    'group g',
  ],
  [{ type: 1, status: 1, servicerId: 25 }, '联系客服', '[客服群] desk', '25 客服沟通'],
  [{ type: 1, status: 1 }, '联系客服', '[客服群] desk', 'desk'],
])(
  'the contact button of the service %j reads %s, and leads to "%s" in the list and "%s" on the house page',
  async (fields, text, fromList, fromHouse) => {
    expect(bean(fields).communicationText).toBe(text);
    await contactFromServiceList(bean(fields));
    // `splice(0)` also removes the entries, so the next check sees only the house page's log.
    expect(seen.splice(0).join(' ')).toBe(fromList);
    await contactFromHouse(bean(fields));
    expect(seen.join(' ')).toBe(fromHouse);
  },
);

test('asks a visitor to sign in instead of opening a chat', async () => {
  Global.saveUserAccount(null);
  for (const contact of [contactFromServiceList, contactFromHouse])
    await contact(bean({ type: 16, servicerId: 25 }));
  // The log has one sign-in entry per contact function and no chat, as both return before choosing
  // one.
  expect(seen).toEqual(['[loginPageView]', '[loginPageView]']);
});

test('the URL of a help page contains the id of a worker, but never the session', () => {
  for (const type of [14, 1])
    openServiceHelp(bean({ type, servicerId: 25, helpUrl: 'help', helpName: '须知' }));
  // Both services have a `servicerId`, but only type 14, the worker service, adds it to the URL.
  expect(seen).toEqual(['须知 help?type=1&id=25', '须知 help?type=1']);
});

// Results are rounded down: 2 of 3 gives 200 / 3, thus 66. A missing count is taken as 0, a total
// of 0 avoids the division, and -1 in either place means no percentage.
test.each([
  [29, 50, 58],
  [2, 3, 66],
  [null, 4, 0],
  [1, 0, 0],
  [1, -1, null],
  [-1, 4, null],
])('%s of %s completed stages are %s percent', (stageCompleteTotal, stageTotal, percent) => {
  expect(bean({ extra: { stageCompleteTotal, stageTotal } }).percent).toBe(percent);
});

// Two results lie outside the list: 3 is one past the last index, when all stages have the code 2,
// and -1 means that no stage is in progress.
test.each([
  [[2, 1, 0], 1],
  [[2, 2, 2], 3],
  [[2, 0, 0], -1],
])('of stages with the status codes %j, the one in progress has the index %d', (states, active) => {
  expect(activeStageOf(states.map(status => Stages.fromJson({ status })))).toBe(active);
});

test('keeps the services after a failed refresh, and retries a page that has failed', async () => {
  const model = new MyServiceViewModel();
  await model.initData();
  // The two failures are used up by the refresh and the first `loadMore`, so the second `loadMore`
  // succeeds.
  await sandbox.spoil({ path: '/app/home/queryServeRecordsNew', status: 503, times: 2 });
  await model.refresh();
  await model.loadMore();
  expect([model.idle, model.list.length, model.refreshController.loadStatus]).toEqual([true, 10, 'failed']);
  await model.loadMore();
  // The retry adds the remaining 3 services to the 10 that were kept.
  expect([model.list.length, model.refreshController.loadStatus]).toEqual([13, 'noMore']);
});

test("the debug log contains neither the token of a service's report nor a camera's access token", async () => {
  const log = jest.spyOn(console, 'log').mockImplementation();
  const logging = jest.replaceProperty(WexaHttpConfig, 'isLogging', true);
  const detail = new MyServiceDetailViewModel(5001);
  const services = new MyServiceViewModel();
  await Promise.all([detail.initData(), services.initData()]);
  const written = log.mock.calls.join('');
  // The mocks are undone before the expectations, so a failing one cannot leave them active for
  // later tests.
  logging.restore();
  log.mockRestore();

  // Proves that the requests were logged at all; without it, the two negative checks would also
  // pass on an empty log.
  expect(written).toContain('queryReportToken');
  expect(written).not.toContain(new URL(detail.data!).searchParams.get('token'));
  expect(written).not.toContain(services.list[0]!.entity.equipments![0]!.liveAccessToken);
});

test('opens each delivered file in the viewer for its type', async () => {
  const model = new FileSubmitViewModel(5001);
  model.list = DeliveryFileResEntity.listFrom([
    { fileUrl: 'a.jpg', accessUrl: 'room' },
    { fileUrl: 'IMG_1.JPG' },
    { fileUrl: 'a.jpg' },
    { fileUrl: 'b.mp4' },
    { fileUrl: 'c.final.pdf', fileName: '户型图' },
    { fileUrl: 'd.PDF', fileName: '报价.pdf' },
    { fileUrl: 'e.docx', fileName: '合同1.2' },
    { fileUrl: 'f.zip' },
    { fileUrl: 'pdf' },
    {},
  ]);
  // A file with a name is opened twice at the same time, yet the log expects one download for
  // each: the second call is ignored while the first is running.
  for (const file of model.list)
    await Promise.all([model.openFile(file), file.fileName && model.openFile(file)]);
  // The second `a.jpg` opens at index 0, where the same URL first occurs. A name gets the URL's
  // extension unless it already ends in it, so "合同1.2" becomes "合同1.2.docx". The last three files
  // leave no entry.
  expect(seen).toEqual([
    '全景图详情 room',
    'picture 1 of 3',
    'picture 0 of 3',
    'video b.mp4',
    'download 户型图.pdf',
    'download 报价.pdf',
    'download 合同1.2.docx',
  ]);
  expect(toast).toHaveBeenLastCalledWith('打开文件失败,请重试~');
});

test("shows an error without old files when another type fails to load, and for another user's service", async () => {
  const model = new FileSubmitViewModel(5001);
  await model.initData();
  // Makes sure that there were files, so the empty list below results from the failure.
  expect(model.list).toHaveLength(3);
  await sandbox.spoil({ path: '/app/home/queryServeRecordFile', status: 503, times: 1 });
  await model.changeFileType(2);
  const bens = new FileSubmitViewModel(5002);
  await bens.initData();
  for (const it of [model, bens]) expect(it).toMatchObject({ error: true, list: [] });
});
