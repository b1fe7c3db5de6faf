import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { MessageElemTypeEnum } from '@/easy_im/entity/message_node';
import { LogUtil } from '@/platform/log_util';
import { pause } from '@/platform/pause';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import type {
  CheckCustomerServerResEntity,
  SmartQuestionResEntity,
} from '../../../entity/chat/chat_reply_entities';
import { imContext } from '../../../im_context';
import { CustomerChatGioManager } from '../../../utils/customer_chat_gio_manager';
import { bareIdOf, PLATFORM } from '../../../utils/person_ids';
import { VeskIMApplication } from '../../../vesk_im_application';
import { kindOf, nameOfKind } from './message_kinds';
import type { SendChatViewModel } from './send_chat_view_model';

const NO_AGENT_PAUSE = 500;
const ANSWER_PAUSE = 500;
const QUEUE_CARD_PAUSE = 200;
const SESSION_TICK = 5000;
/** Error code of `lineUp`: the queue is closed, and the error message says why. */
const QUEUE_CLOSED = '6905';

const queueText = (position: number) =>
  position > 1 ? `当前客服正忙，您位于第${position}位，您有问题可以在此留言` : '请稍候，正在为您连接人工客服';

const secondsSince = (time: number) => String(Math.floor((Date.now() - time) / 1000));

/** The queue of a customer service chat: whether an agent is there, and how long the customer has been waiting. */
export class CustomerServiceFlow {
  isGroupButlerExist = false;
  smartQuestionList: SmartQuestionResEntity[] | null = null;
  /** 0 while the customer is not in the queue. */
  queuePosition = 0;
  /** The customer has joined the queue, and no agent has answered yet. */
  waitingFirstResponse = false;
  /** When the customer joined the queue, when the wait ended, and when the customer last wrote; in milliseconds. */
  startWaitTime: number | null = null;
  private serviceStartTime: number | null = null;
  private lastSendTime: number | null = null;
  /** The customer has been told that no agent is available. */
  hasShownNoCustomerTip = false;

  private sessionTimer?: ReturnType<typeof setInterval>;
  private tipTimer?: ReturnType<typeof setTimeout>;
  private readonly press = new OnePress();
  private disposed = false;

  constructor(private readonly chat: SendChatViewModel) {}

  /** Shows the chatbot's questions unless an agent is there. */
  async handleStartCustomerService() {
    const { chatModel } = this.chat;
    this.isGroupButlerExist = false;
    this.noteAgent(await chatModel.checkCustomerServer());
    if (this.isGroupButlerExist) return;
    if (!this.smartQuestionList?.length) this.smartQuestionList = await chatModel.getSmartQuestions();
    this.addCard('group_customer_question');
  }

  /** Requests an agent. Resolves to whether the customer is in the queue or has an agent. */
  async openCustomerService(): Promise<boolean> {
    return (await this.press.run(() => this.findAgent())) ?? false;
  }

  private async findAgent() {
    CustomerChatGioManager.startServiceSession({ chatId: this.chat.gioChatId, chatStartType: '3' });
    const hide = VeskLoading.show({ hintText: '排队中...' });
    try {
      const reply = await this.chat.chatModel.checkCustomerServer();
      if (!reply) return false;
      this.isGroupButlerExist = reply.isGroupButlerExist ?? false;
      this.queuePosition = reply.queuePosition ?? 0;
      if (this.queuePosition <= 0) return await this.lineUp();
      void pause(QUEUE_CARD_PAUSE).then(() => this.showPlace());
      return true;
    } finally {
      hide();
    }
  }

  /** Shows a suggested question as the customer's message, then the chatbot's answer. The server has stored both. */
  async askRobot(question: string, questionId: number) {
    const reply = await this.chat.chatModel.sendSmartAnswer(questionId);
    if (!reply) return;
    await this.chat.sendImTextMessage(question, { needSend: false, seq: reply.questionSeqId });
    await pause(ANSWER_PAUSE);
    this.addCard('group_customer_answer', { content: reply.answer }, reply.answerSeqId);
  }

  /** If an agent is in the group already, starts the timer that reports the session's duration to analytics. */
  async judgeStartTimer() {
    const { groupID } = this.chat.chatArg;
    if (!groupID || !this.chat.isConversationAvaliable) return;
    try {
      const members = await VeskIMApplication.instance.getGroupMemberList(groupID);
      const agent = members.length > 1 && members.find(it => it.userID !== imContext.tid)?.userID;
      if (agent) this.startTimer(agent);
    } catch (error) {
      LogUtil.v(error, { tag: 'VeskIM' });
    }
  }

  stopTimer() {
    clearInterval(this.sessionTimer);
  }

  /** Tracks a message of the customer that the IM SDK has accepted. */
  onHandedOver(message: MessageEntity) {
    this.lastSendTime = Date.now();
    const fields = Object.entries(message.node?.toJson() ?? {}).map(
      ([name, value]) => `${name}: ${String(value)}`,
    );
    CustomerChatGioManager.serviceMessageSend({
      chatId: this.chat.gioChatId,
      messageId: message.msgID,
      messageType: nameOfKind(kindOf(message)) ?? '自定义',
      messageContent: `{${fields.join(', ')}}`,
    });
  }

  /** After an attempt to send a message, successful or not, tells the customer once if no agent is available. */
  afterSend() {
    if (this.queuePosition === 0 && !this.hasShownNoCustomerTip) void this.tellIfNoAgent();
  }

  /**
   * An agent's first message ends the wait, and is also the first response. Keep the order of these two checks: the
   * second one needs the `serviceStartTime` that the first one sets.
   */
  onNewMessage({ sender, self, userID, elemType }: MessageEntity) {
    const wait = { chatId: this.chat.gioChatId, serviceId: bareIdOf(sender) };
    const isSaid = elemType !== MessageElemTypeEnum.GroupTips && elemType !== MessageElemTypeEnum.None;
    if (isSaid && !self && sender !== PLATFORM) this.isGroupButlerExist = true;

    if (this.queuePosition !== 0) {
      this.isGroupButlerExist = true;
      this.queuePosition = 0;
      this.startTimer(sender);
      if (this.startWaitTime !== null) {
        this.serviceStartTime = Date.now();
        CustomerChatGioManager.chatStartWait({ ...wait, duration: secondsSince(this.startWaitTime) });
        this.startWaitTime = null;
      }
    }
    if (this.waitingFirstResponse && !self && userID !== PLATFORM && this.serviceStartTime !== null) {
      this.waitingFirstResponse = false;
      CustomerChatGioManager.serviceFirstRespondTime({
        ...wait,
        duration: secondsSince(this.serviceStartTime),
      });
    }
    if (isSaid && this.lastSendTime !== null) {
      CustomerChatGioManager.serviceRespondTime({ ...wait, duration: secondsSince(this.lastSendTime) });
      this.lastSendTime = null;
    }
    if (self) void this.tellIfNoAgent();
  }

  dispose() {
    this.disposed = true;
    this.stopTimer();
    clearTimeout(this.tipTimer);
  }

  private async lineUp() {
    const { success, result, statusCode, message } = await this.chat.chatModel.lineUp();
    if (this.disposed) return false;
    if (!success) {
      if (String(statusCode) === QUEUE_CLOSED)
        this.addCard('group_customer_queue_up_tips', { content: message ?? '' });
      else ToastUtil.showNegativeToast(message);
      return false;
    }
    this.startWaitTime = Date.now();
    if (result === null || result < 0) return false;
    this.waitingFirstResponse = true;
    this.queuePosition = result;
    this.showPlace();
    return true;
  }

  private showPlace() {
    if (this.queuePosition > 0)
      this.addCard('group_customer_queue_up_tips', { content: queueText(this.queuePosition) });
  }

  /** Only ever sets `isGroupButlerExist` to true: an agent may have written during a request whose reply says false. */
  private noteAgent(reply: CheckCustomerServerResEntity | null) {
    this.isGroupButlerExist ||= reply?.isGroupButlerExist ?? false;
  }

  private async tellIfNoAgent() {
    if (this.isGroupButlerExist || this.disposed) return;
    this.hasShownNoCustomerTip = true;
    // An agent may have come or left since the chat was opened.
    const reply = await this.chat.chatModel.checkCustomerServer({ quiet: true });
    this.noteAgent(reply);
    // The customer may have joined the queue before the chat was opened again.
    if (!this.isGroupButlerExist) this.queuePosition ||= reply?.queuePosition ?? 0;
    // After an error the customer is told nothing, and the next message checks again.
    this.hasShownNoCustomerTip = !!reply && !this.isGroupButlerExist;
    if (!this.hasShownNoCustomerTip || this.disposed) return;
    clearTimeout(this.tipTimer);
    this.tipTimer = setTimeout(() => {
      // Meanwhile an agent may have written, or the customer may have asked for one.
      const isWaiting = this.queuePosition > 0 || this.press.isTaken();
      this.hasShownNoCustomerTip = !isWaiting && !this.isGroupButlerExist;
      if (this.hasShownNoCustomerTip) this.addCard('group_no_customer_available');
    }, NO_AGENT_PAUSE);
  }

  private startTimer(agent: string | null) {
    this.stopTimer();
    if (this.disposed) return;
    const session = { chatId: this.chat.gioChatId, serviceId: bareIdOf(agent) };
    this.sessionTimer = setInterval(() => CustomerChatGioManager.serviceSessionTime(session), SESSION_TICK);
  }

  /** Adds a local card that looks like a message from the platform. */
  private addCard(type: string, params = {}, seq?: number | null) {
    if (!this.disposed)
      void this.chat.generateAndSendCustomMessage({ type, params }, { needSend: false, self: false, seq });
  }
}
