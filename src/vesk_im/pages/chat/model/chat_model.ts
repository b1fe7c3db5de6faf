import { CustomMessageNode, type MessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import { ask } from '@/vesk_base/api/ask';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';
import type { HttpData } from '@/wexa_http/http_data';

import {
  GetC2cCurrentLiveApi,
  GetGroupCurrentLiveApi,
  GetHistoryMsgsApi,
  MPushApi,
  OpenChatApi,
  RevokeApi,
  SaveMsgApi,
} from '../../../api/chat_apis';
import {
  CheckCustomerServerApi,
  GetSmartQuestionsApi,
  LineUpApi,
  SendSmartAnswerApi,
} from '../../../api/customer_service_apis';
import {
  GetQuestionnaireListApi,
  GetQuestionnaireRecordApi,
  GetQuestionnaireUrlApi,
  QuestionnaireResultApi,
} from '../../../api/questionnaire_apis';
import { ConfirmServeFinishApi, ConfirmStageDeliverApi } from '../../../api/serve_record_apis';
import { BusinessType } from '../../../config/vesk_im_config';
import { CustomerGroupCreatedEvent } from '../../../event/group_event';
import { accountIdOf, bareIdOf } from '../../../utils/person_ids';
import type { ChatArg } from '../routes';
import { serviceToMessage } from './stored_message';

export const PAGE_SIZE = 20;

/** Error code of `saveMsg`: an agent has opened the IM group, so the IM SDK has to deliver the message. */
const GROUP_EXISTS = '3704';
const QUIET = { quiet: true };

/** Storage key for a questionnaire's answers, which are kept across restarts until the server confirms them. */
const answersKey = (recordId: number) => `unheard_answers_${recordId}`;

const INTENTION_PUSH = {
  title: '您有一个意向单',
  content: '业主向你发起意向单，快去看看吧。',
  isCustomer: false,
};
const PLAIN_PUSH = { title: null, content: null, isCustomer: null };

enum ServiceType {
  service = 1,
  customerService,
  single,
}

const resultOf = async <T>(call: Promise<HttpData<T>>) => {
  const { success, result } = await call;
  return success ? result : null;
};

/** The requests of one chat to the platform's server. The user sees their errors, except for `QUIET` ones. */
export class ChatModel {
  /**
   * `askWhileOpen` cancels its requests when the chat closes. Messages and the answers to questionnaires use `ask`, so
   * they still arrive.
   */
  constructor(
    private readonly arg: ChatArg,
    private readonly askWhileOpen: typeof ask,
  ) {}

  getHistoryMsgs({ groupId, req, entTime }: { groupId: string; req: number | null; entTime: number | null }) {
    return this.askWhileOpen(new GetHistoryMsgsApi(), {
      imChatGroupId: groupId,
      req,
      msgNum: PAGE_SIZE,
      endTime: entTime,
    });
  }

  /** The latest messages that the server has stored of the group, newest first; null after an error. */
  async getLatestMsgs() {
    const page = { imChatGroupId: this.arg.groupID ?? '', req: null, msgNum: PAGE_SIZE, endTime: null };
    const rows = await resultOf(ask(new GetHistoryMsgsApi(), page, QUIET));
    return rows && rows.map(serviceToMessage);
  }

  revokeMsg({ req, timestamp }: { req: number | null; timestamp: number | null }) {
    return ask(
      new RevokeApi(),
      { imChatGroupId: this.arg.groupID ?? null, msgReq: String(req), timestamp },
      QUIET,
    );
  }

  /** Resolves to the `seq` of the stored message, or to null if the server has not accepted it. */
  async saveMsg(node: MessageNode): Promise<number | null> {
    const groupId = this.arg.groupID ?? null;
    const type =
      node instanceof TextMessageNode ? 'TEXT' : node instanceof CustomMessageNode ? 'CUSTOM' : null;
    const { success, result, statusCode, message } = await ask(
      new SaveMsgApi(),
      { groupId, type, data: node.toJson() },
      QUIET,
    );
    if (success) return result;
    if (String(statusCode) === GROUP_EXISTS)
      VeskApplication.eventBus.fire(new CustomerGroupCreatedEvent(groupId ?? ''));
    else ToastUtil.showNegativeToast(message);
    return null;
  }

  async sendPushMsg({ type }: Record<string, unknown>) {
    const userId = accountIdOf(this.arg.userID);
    if (userId === null) return;
    await ask(new MPushApi(), {
      ...(type === 'single_intention_card' ? INTENTION_PUSH : PLAIN_PUSH),
      userId,
    });
  }

  async openC2CChat() {
    const targetBraskId = bareIdOf(this.arg.userID);
    return (await ask(new OpenChatApi(), { targetBraskId })).success;
  }

  getGroupCurrentLive(groupId: string) {
    return this.askWhileOpen(new GetGroupCurrentLiveApi(), { groupId }, QUIET);
  }

  getC2CCurrentLive(targetTid: string) {
    return this.askWhileOpen(new GetC2cCurrentLiveApi(), { targetTid }, QUIET);
  }

  checkCustomerServer(options?: typeof QUIET) {
    return resultOf(
      this.askWhileOpen(new CheckCustomerServerApi(), { businessId: this.arg.businessId ?? null }, options),
    );
  }

  getSmartQuestions() {
    return resultOf(this.askWhileOpen(new GetSmartQuestionsApi()));
  }

  sendSmartAnswer(id: number) {
    return resultOf(this.askWhileOpen(new SendSmartAnswerApi(), { id, chatGroupId: this.arg.id ?? null }));
  }

  lineUp() {
    return this.askWhileOpen(new LineUpApi(), {}, QUIET);
  }

  async getQuestionnaireList() {
    const { customerId } = this.customer;
    if (customerId !== null)
      return resultOf(this.askWhileOpen(new GetQuestionnaireListApi(), { customerId, queryType: 1 }));
    ToastUtil.showNegativeToast('获取问卷列表失败');
    return null;
  }

  /** Sends the questionnaire to the customer. Resolves to the id of its record. */
  async getQuestionnaireRecord(questionnaireId: number) {
    const { customerId, serviceType } = this.customer;
    if (customerId === null) {
      ToastUtil.showNegativeToast('发送文件失败');
      return null;
    }
    const record = serviceType === ServiceType.service && { serveRecordId: this.arg.businessId ?? null };
    return resultOf(
      this.askWhileOpen(new GetQuestionnaireRecordApi(), {
        customerId,
        serviceType,
        questionnaireId,
        ...record,
      }),
    );
  }

  getQuestionnaireUrl(recordId: number, answerId: number | null) {
    return resultOf(this.askWhileOpen(new GetQuestionnaireUrlApi(), { recordId, answerId }));
  }

  /** The id of a customer's answers that the server has not yet linked to the questionnaire's record, or null. */
  undeliveredAnswersTo(recordId: number) {
    return SpUtil.getInt(answersKey(recordId)) || null;
  }

  async putQuestionnaireResult(recordId: number, answerId: number) {
    void SpUtil.putInt(answersKey(recordId), answerId);
    const { success, isRefusedForGood } = await ask(new QuestionnaireResultApi(), { id: recordId, answerId });
    if (success || isRefusedForGood) void SpUtil.remove(answersKey(recordId));
    return success;
  }

  confirmStageDeliver(
    serveRecordId: number,
    sourceStage: number,
    targetStage: number | null,
    code: string | null,
  ) {
    const call = this.askWhileOpen(new ConfirmStageDeliverApi(), {
      serveRecordId,
      sourceStage,
      targetStage,
      code,
    });
    return confirm(call, '您已确认交付成功~');
  }

  confirmServeFinish(id: number) {
    return confirm(this.askWhileOpen(new ConfirmServeFinishApi(), { id }), '提交成功');
  }

  /** The customer whom the staff serves in this chat, and the type of that service. */
  private get customer() {
    const { userID, businessType, businessId = null, systemUserId = null } = this.arg;
    if (userID) return { customerId: accountIdOf(userID), serviceType: ServiceType.single };
    return businessType === BusinessType.customerService
      ? { customerId: businessId, serviceType: ServiceType.customerService }
      : { customerId: systemUserId, serviceType: ServiceType.service };
  }
}

async function confirm(call: Promise<HttpData<unknown>>, thanks: string) {
  const { success } = await VeskLoading.during(call);
  if (success) ToastUtil.showPositiveToast(thanks);
  return success;
}
