/** The kinds of steps, in the order of the conversation. */
export enum ConversationType {
  Contract = 'ConversationType.Contract',
  Greet = 'ConversationType.Greet',
  Address = 'ConversationType.Address',
  Date = 'ConversationType.Date',
  WorkerType = 'ConversationType.WorkerType',
  Recommend = 'ConversationType.Recommend',
  Need = 'ConversationType.Need',
  Search = 'ConversationType.Search',
}

const HELPER_TEXTS: Partial<Record<ConversationType, string>> = {
  [ConversationType.Greet]: [
    '您好,我是您的施工助手。需要了解您的需求，以便为您推荐合适的工人:',
    '1、选择施工位置',
    '2、选择施工时间',
    '3、选择施工项/工种',
    '4、提交施工需求',
  ].join('\n'),
  [ConversationType.Address]: '1、请问您要施工的位置在哪里？ (方便更精确的匹配工人)',
  [ConversationType.Date]: '2、请选择您的预计施工时间',
  [ConversationType.WorkerType]: '3、请选择施工项/工种',
  [ConversationType.Need]: '4、提交您的施工需求，包括现场图片、文字信息',
};

/** A photo of the site: the chat shows the local file, the intention sheet contains the uploaded one. */
interface NeedPhoto {
  path: string;
  url: string;
}

export type Answer = string | NeedPhoto;

export const isText = (answer: Answer) => typeof answer === 'string';

/** The chosen construction items, all of one worker type. */
export interface WorkContent {
  workerType: number;
  itemIds: number[];
}

/** One step of the conversation: what the assistant says, and the user's answers. */
export class SmartImEntity {
  readonly helper: string;
  /** Empty until the user has answered. */
  answers: Answer[] = [];
  workContent: WorkContent | null = null;

  constructor(readonly conversationType: ConversationType) {
    this.helper = HELPER_TEXTS[conversationType] ?? '';
  }
}
