/*
 * Turns taps in an open chat into work: sending media and forms, answering cards, handing orders
 * to the host app, and opening videos and documents. A method reads the chat from the view model,
 * lets the model or a callback in imContext do the work, and moves the page through the Page
 * interface. Work that must not overlap with itself goes through once, which also logs its errors.
 * Where a result may arrive after the user has moved on, isInFront decides whether it is still
 * shown.
 */
import { LogUtil } from '@/platform/log_util';
import { OpenFileUtil } from '@/vesk_base/file/open_file_util';
import { OnePress } from '@/vesk_base/utils/one_press';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskBase } from '@/vesk_base/vesk_base';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { BottomSheetDialog } from '@/vesk_base/widgets/dialogs/bottom_sheet_dialog';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import { ChatQuotationUrlType } from '../../config/vesk_im_config';
import type { ChatMessageEntity } from '../../entity/chat/chat_message_entity';
import type { ChatMoreKeyboardType } from '../../entity/chat/chat_more_entity';
import type { ChatOrderEntity } from '../../entity/chat/chat_order_entity';
import type { TemplateAction } from '../../entity/chat/template_card_entities';
import { imContext } from '../../im_context';
import { accountIdOf } from '../../utils/person_ids';
import { TemplateActionUtil } from '../../utils/template_action_util';
import { UrlUtil } from '../../utils/url_util';
import { VeskIM } from '../../vesk_im';
import { VeskIMApplication } from '../../vesk_im_application';
import { fetchDocument, fetchVideo } from './model/message_files';
import type { SendChatViewModel } from './model/send_chat_view_model';

interface Page {
  closeKeyboard(): void;
  scrollToNewest(): void;
  /** False once the chat is covered by another page, or closed. */
  isInFront(): boolean;
}

/** Handles the buttons of a chat: on cards, in the panel below the input, and in the bars above it. */
export class ChatActions {
  /**
   * Shared by all buttons of the chat, so each caller of once passes a key: a panel type, a fixed
   * text, or the action, order or message object itself.
   */
  private readonly press = new OnePress();

  constructor(
    private readonly model: SendChatViewModel,
    private readonly page: Page,
  ) {}

  async onMore(type: ChatMoreKeyboardType) {
    const { model } = this;
    // Only the entry for the tapped type is run. Errors of photo, video and file reach the catch
    // below, whereas once already catches and logs those of the other three.
    const work = {
      photo: () => model.sendImImgOfSelectImg(),
      camera: () => this.once(type, () => model.sendImOfCamera()),
      video: () => model.sendImOfSelectVideo(),
      file: () => model.sendImOfSelectFile(),
      questionnaire: () => this.once(type, () => this.sendQuestionnaire()),
      quotation: () => this.once(type, () => this.writeQuotation()),
    }[type];
    try {
      // Scrolls only if the work resolves to something truthy. The questionnaire and quotation
      // methods return no value, so they leave the list where it is.
      if (await work()) this.page.scrollToNewest();
    } catch (error) {
      LogUtil.v(error, { tag: 'VeskIM' });
      ToastUtil.showNegativeToast('无法读取所选文件');
    }
  }

  async onCusTemplateMsgClick(messageType: string, action: TemplateAction) {
    const { groupID: groupId, userID: userId } = this.model.chatArg;
    if (action.type === 'custom') return this.once(action, () => this.runCustom(messageType, action));
    const closeKeyboard = () => this.page.closeKeyboard();
    TemplateActionUtil.handleTemplateAction(messageType, action, { groupId, userId, closeKeyboard });
  }

  /**
   * All questions share one key, so a second question is ignored while the robot is still busy
   * with the first.
   */
  onCusCustomerQuestionClick(question: string, questionId: number) {
    this.page.scrollToNewest();
    return this.once('question', () => this.model.customerService.askRobot(question, questionId));
  }

  selectOrders() {
    const { id = null, userID } = this.model.chatArg;
    this.page.closeKeyboard();
    imContext.onImSelectOrdersClick?.(id, accountIdOf(userID));
  }

  sendOrder(order: ChatOrderEntity) {
    const { id = null, userID } = this.model.chatArg;
    return this.once(order, async () => {
      if (order.orderId === null) return ToastUtil.show('无效的订单');
      // A missing callback counts as a refusal. The order is then kept in the model and can be
      // sent again.
      if (!(await imContext.onSendOrderCallBack?.(order.orderId, id, accountIdOf(userID)))) return;
      this.model.update({ curChatOrderEntity: null });
      this.page.scrollToNewest();
    });
  }

  /**
   * A failed fetch shows the toast even if the user has left the chat, but a video that arrives by
   * then is not opened over the other page.
   */
  openVideo(entry: ChatMessageEntity) {
    return this.once(entry, async () => {
      const video = await fetchVideo(entry);
      if (!video) ToastUtil.show('获取视频失败');
      else if (this.page.isInFront()) VeskIM.instance.enterVideoPreview(video);
    });
  }

  openDocument(entry: ChatMessageEntity) {
    return this.once(entry, async () => {
      const path = await fetchDocument(entry);
      if (path && this.page.isInFront()) await OpenFileUtil.openFile(path);
    });
  }

  /**
   * The message type without its prefix selects the case, so group_serve_record_apply_stage and
   * single_serve_record_apply_stage do the same. A break means that a required number is missing
   * and leads to the error toast at the end, while an unknown type is ignored.
   */
  private async runCustom(messageType: string, { params }: TemplateAction) {
    // Params may hold values of other types. Anything but text is treated as missing.
    const textOf = (name: string) => (typeof params?.[name] === 'string' ? params[name] : null);
    // Variables and names are matched by position, so both lists must keep the same order. The
    // text '9' becomes 9, while 'null' becomes null.
    const [questionnaireId = null, answerId = null, serveId = null, sourceStage = null, targetStage = null] =
      ['questionnaireId', 'answerId', 'serveId', 'sourceStage', 'targetStage'].map(name =>
        TextUtils.getIntByStr(textOf(name)),
      );
    const { chatModel } = this.model;
    switch (/^(?:group|single)_(.*)/.exec(messageType)?.[1]) {
      case 'questionnaire_message':
        if (questionnaireId === null) break;
        return this.openQuestionnaire(questionnaireId, null);
      case 'questionnaire_result_message':
        if (questionnaireId === null || answerId === null) break;
        return this.openQuestionnaire(questionnaireId, answerId);
      case 'serve_record_apply_stage':
      case 'serve_record_apply_last_stage':
        // Only these two are required. The target stage and the stage code may be null and are
        // passed on as such.
        if (serveId === null || sourceStage === null) break;
        return void (await chatModel.confirmStageDeliver(
          serveId,
          sourceStage,
          targetStage,
          textOf('stageCode'),
        ));
      case 'serve_record_to_be_confirmed_serve':
        if (serveId === null) break;
        return void (await chatModel.confirmServeFinish(serveId));
      default:
        return;
    }
    ToastUtil.showNegativeToast('操作失败');
  }

  private async openQuestionnaire(recordId: number, answerId: number | null) {
    const { chatModel, chatArg } = this.model;
    // Only a tap on the form itself looks for answers left over from a failed delivery. A result
    // card already names the answers to show.
    const undelivered = answerId === null ? chatModel.undeliveredAnswersTo(recordId) : null;
    if (undelivered !== null) {
      // The server lacks these answers, so the form would open empty. Send them again: the chat then shows a card.
      if (await VeskLoading.during(chatModel.putQuestionnaireResult(recordId, undelivered)))
        this.page.scrollToNewest();
      return;
    }
    const url = await VeskLoading.during(chatModel.getQuestionnaireUrl(recordId, answerId));
    // Null ends the action without a message here, while an empty address gets the toast below.
    if (url === null) return;
    if (!url) return ToastUtil.showNegativeToast('该问卷暂不支持打开');
    const address = UrlUtil.withQuery(url, `orderId=${chatArg.businessId ?? null}&nowTime=${Date.now()}`);
    // The result arrives when the page closes. The text '42' is stored as answer 42, 'done' is
    // only logged, and an empty or missing result is dropped.
    const result = await imContext.onWebViewUrlClick?.(address, '', true);
    if (typeof result !== 'string' || !result) return;
    const answer = TextUtils.getIntByStr(result);
    if (answer === null) LogUtil.v(`问卷结果不是整数：${result}`, { tag: 'VeskIM' });
    else await chatModel.putQuestionnaireResult(recordId, answer);
  }

  private async sendQuestionnaire() {
    const { chatModel } = this.model;
    this.page.closeKeyboard();
    const all = await chatModel.getQuestionnaireList();
    // The list may arrive after the user has left the chat, and the sheet must not open over
    // another page.
    if (!all?.length || !this.page.isInFront()) return;
    const index = await showSheet<number>(close => (
      <BottomSheetDialog items={all.map(it => it.name ?? '')} onTap={close} />
    ));
    // A sheet closed without a choice gives index -1. That finds no entry, so id falls back to
    // null and nothing is sent.
    const { id = null, sent } = all[index ?? -1] ?? {};
    if (id === null) return;
    const title = '用户已填写过该问卷，您确认要继续发送吗？';
    if (sent && !(await askToConfirm({ title, barrierDismissible: true }))) return;
    if ((await chatModel.getQuestionnaireRecord(id)) !== null) ToastUtil.showPositiveToast('问卷发送成功〜');
  }

  private async writeQuotation() {
    const app = VeskIMApplication.instance;
    // The permission is kept on the application object, so it outlasts this chat. Once it is true
    // the callback is not called again; any answer but true leaves it off, and the next tap asks
    // anew.
    app.quotationAuthorized ||= (await imContext.onIMQuotationClick?.()) === true;
    if (!app.quotationAuthorized) return;
    this.page.closeKeyboard();
    const customerId = accountIdOf(this.model.chatArg.userID);
    const kind = ChatQuotationUrlType.action_new;
    const url = UrlUtil.getQuotationUrl(customerId, VeskBase.accessToken, kind, imContext.userId);
    if (url) await imContext.onWebViewUrlClick?.(url, '', false);
  }

  /** Ignores further taps on a button while its action runs. */
  private once<T>(button: unknown, work: () => Promise<T>) {
    // Errors stop here, so callers can leave the promise unhandled.
    return this.press.run(work, button).catch(error => LogUtil.e(error));
  }
}
