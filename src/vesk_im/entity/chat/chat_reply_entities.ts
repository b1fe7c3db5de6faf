import { bool, int, record, text } from '@/vesk_base/entity/record';

export class QuestionnaireEntity extends record({
  expectedTime: int,
  iconUrl: text,
  id: int,
  imageUrl: text,
  introduction: text,
  name: text,
  questionNum: int,
  /** True if the customer has already filled in this questionnaire. */
  sent: bool,
  templateId: int,
  testDesc: text,
  type: int,
}) {}

/** A question that the customer service's chatbot can answer. */
export class SmartQuestionResEntity extends record({ id: int, question: text }) {}

export class SendSmartAnswerResEntity extends record({
  answer: text,
  answerSeqId: int,
  questionSeqId: int,
}) {}

/** Whether an agent is in the chat, and if not, the customer's place in the queue. */
export class CheckCustomerServerResEntity extends record({ isGroupButlerExist: bool, queuePosition: int }) {}

/** The private live room that is currently open for a chat. */
export class GetGroupCurrentLiveResEntity extends record({
  roomId: text,
  hostId: text,
  hostName: text,
  liveId: text,
  jobName: text,
  groupId: text,
  hostFaceUrl: text,
}) {}

/** Whether the other person of a chat has opened a private live. */
export class GetC2CCurrentLiveResEntity extends record({
  roomId: int,
  liveId: int,
  living: bool,
  callerAvatar: text,
  callerName: text,
}) {}

export class LiveLikeNumResEntity extends record({ userLikeTotal: int, liveLikeTotal: int }) {}
