/*
 * Tests the handlers of a chat's buttons on a real view model, with server calls, toasts and the
 * host app's callbacks replaced by mocks. The mock openPage plays the app's web view: its resolved
 * value is the result with which a page closes. Model and actions are built anew before each test.
 */
import { CustomMessageNode } from '@/easy_im/entity/message_node';
import { device } from '@/platform/device/device';
import { fileViewer } from '@/platform/storage/file_viewer';
import { files } from '@/platform/storage/files';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskBase } from '@/vesk_base/vesk_base';
import { HttpData } from '@/wexa_http/http_data';
import { HttpErrorType, Response } from '@/wexa_http/response';

import { QuestionnaireResultApi } from '../../api/questionnaire_apis';
import { ChatMoreKeyboardType } from '../../entity/chat/chat_more_entity';
import { TemplateAction } from '../../entity/chat/template_card_entities';
import { imContext } from '../../im_context';
import { ChatActions } from './chat_actions';
import { SendChatViewModel } from './model/send_chat_view_model';

const fault = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const openPage = jest.fn();
let model: SendChatViewModel;
let actions: ChatActions;

/**
 * Builds a new action object for each tap. The type custom keeps the tap in ChatActions instead of
 * passing it to TemplateActionUtil.
 */
const tapCard = (type: string, params: object) =>
  actions.onCusTemplateMsgClick(type, TemplateAction.fromJson({ type: 'custom', params }));

/** The stored answers as the app finds them after a restart. */
async function undeliveredAfterRestart(recordId: number) {
  let app!: typeof import('@/vesk_base/utils/sp_util') & typeof import('./model/chat_model');
  // The isolated registry loads fresh copies of both modules, so values held in memory by the
  // running test cannot answer for the storage.
  jest.isolateModules(() => {
    app = { ...jest.requireActual('@/vesk_base/utils/sp_util'), ...jest.requireActual('./model/chat_model') };
  });
  await app.SpUtil.getInstance();
  return new app.ChatModel({}, jest.fn()).undeliveredAnswersTo(recordId);
}

beforeAll(() => SpUtil.getInstance());
beforeEach(() => {
  // This forgets recorded calls but keeps implementations, so the toast stays silent throughout.
  jest.clearAllMocks();
  Object.assign(imContext, { userId: 3001, newH5Url: 'http://h5/', onWebViewUrlClick: openPage });
  // These ids return in the expected addresses: 1001 as customerId and 7 as orderId.
  model = new SendChatViewModel({ userID: 'brask_1001', businessId: 7 });
  actions = new ChatActions(model, { closeKeyboard() {}, scrollToNewest() {}, isInFront: () => true });
});

test('the quotation editor asks the app for permission until that is granted once', async () => {
  VeskBase.accessToken = 'secret';
  const askApp = jest.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  imContext.onIMQuotationClick = askApp;
  // The first tap is refused, the second is granted and the third no longer asks, which makes two
  // questions and two opened pages.
  for (let tap = 0; tap < 3; tap++) await actions.onMore(ChatMoreKeyboardType.quotation);

  const editor = ['http://h5/app-pages/quotation/edit.html?customerId=1001&workerId=3001&type=2', '', false];
  expect(openPage.mock.calls).toEqual([editor, editor]);
  expect(askApp).toHaveBeenCalledTimes(2);
});

// Only '42' is an integer and gets sent. Other text, or a page closed without a result, must not
// reach the server.
test.each([
  ['42', [[5, 42]]],
  ['done', []],
  [undefined, []],
])(
  'if the page of questionnaire 5 closes with the result %j, the app sends the record and answer ids %j',
  async (result, stored) => {
    jest.spyOn(model.chatModel, 'getQuestionnaireUrl').mockResolvedValue('http://h5/q?id=5');
    const store = jest.spyOn(model.chatModel, 'putQuestionnaireResult').mockResolvedValue(true);
    openPage.mockResolvedValueOnce(result);
    await tapCard('single_questionnaire_message', { questionnaireId: '5' });
    // The address already has a query, so the parameters are joined with &. The time differs on
    // each run, hence the pattern.
    expect(openPage.mock.calls[0]![0]).toMatch(/\/q\?id=5&orderId=7&nowTime=\d+$/);
    expect(store.mock.calls).toEqual(stored);
  },
);

// One failure carries no status or response at all, the other a reply with status 500. Both must
// keep the answers for another try.
test.each([
  ['the network was down', {}],
  ['the server was busy', { statusCode: 500, response: new Response({ errorType: HttpErrorType.task }) }],
])('answers that were not delivered because %s are sent again at the next tap', async (_, failure) => {
  jest.spyOn(model.chatModel, 'getQuestionnaireUrl').mockResolvedValue('http://h5/q?id=5');
  const lost = Object.assign(new HttpData({}), { message: 'not now', ...failure });
  // Only the request is replaced, so the real putQuestionnaireResult runs and stores what it could
  // not deliver.
  const store = jest.spyOn(QuestionnaireResultApi.prototype, 'start').mockResolvedValue(lost);
  openPage.mockResolvedValue('42');
  const tap = () => tapCard('single_questionnaire_message', { questionnaireId: '5' });
  await tap();
  expect(fault).toHaveBeenCalledWith('not now');
  expect(await undeliveredAfterRestart(5)).toBe(42);

  store.mockResolvedValue({ success: true } as never);
  await tap();
  // Still one opening, because the second tap sent the stored answers instead of showing the form.
  expect(openPage).toHaveBeenCalledTimes(1);
  expect(store.mock.calls).toEqual(Array(2).fill([{ id: 5, answerId: 42 }]));

  // Nothing is left to deliver, so this tap opens the form again.
  await tap();
  expect(openPage).toHaveBeenCalledTimes(2);
});

test('two taps confirm a stage once, and a card without a stage shows an error', async () => {
  const confirm = jest.spyOn(model.chatModel, 'confirmStageDeliver').mockResolvedValue(true);
  const type = 'group_serve_record_apply_stage';
  // The text 'null' is not an integer, so the stage counts as missing.
  await tapCard(type, { serveId: '9', sourceStage: 'null' });
  expect(fault).toHaveBeenCalledWith('操作失败');

  // Both taps share one action object, since that object is the key by which a running action is
  // recognised.
  const action = TemplateAction.fromJson({ type: 'custom', params: { serveId: '9', sourceStage: '2' } });
  await Promise.all([
    actions.onCusTemplateMsgClick(type, action),
    actions.onCusTemplateMsgClick(type, action),
  ]);
  expect(confirm.mock.calls).toEqual([[9, 2, null, null]]);
});

test('iOS shows an error for a document that no app can open', async () => {
  Object.assign(device, { osType: 'ios' });
  jest.spyOn(files, 'size').mockResolvedValue(5);
  jest.spyOn(fileViewer, 'open').mockResolvedValue('noApp');
  const content = { type: 'file_message', localUrl: '/plan.dwg', fileSize: 5 };
  const plan = model.generateSendingMessage(CustomMessageNode.of(JSON.stringify(content)));
  await actions.openDocument(plan);
  // Reset before the expectation, so that a failure there cannot leave later tests on iOS.
  Object.assign(device, { osType: null });
  expect(fault).toHaveBeenCalledWith('没有找到打开该文件的应用');
});
