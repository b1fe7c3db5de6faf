type Question = [question: string, ...answers: string[]];

export const QUESTIONNAIRES: { id: number; name: string; questions: Question[] }[] = [
  {
    id: 1,
    name: '装修需求问卷',
    questions: [
      ['房屋现在的状况？', '毛坯新房', '住了十年的旧房', '精装交付'],
      ['常住几个人？', '两人', '三口之家', '三代同堂', '一个人和一只猫'],
      ['喜欢哪种风格？', '原木风', '现代简约', '奶油风'],
      ['装修预算是多少？', '10 到 20 万元', '20 到 35 万元'],
      ['打算什么时候开工？', '一个月内', '三个月内', '还没定'],
    ],
  },
  {
    id: 2,
    name: '风格偏好问卷',
    questions: [
      ['希望家里是什么色调？', '暖白', '浅灰', '深木色'],
      ['客厅里最常做什么？', '看电影', '陪孩子玩', '读书喝茶'],
    ],
  },
];

/** A questionnaire that was sent to a customer. */
export interface QuestionnaireRecord {
  id: number;
  questionnaireId: number;
  customerId: number;
  /** The staff member's chat id. */
  sender: string;
  /** The group chat to which the questionnaire was sent; undefined for a one-to-one chat. */
  groupID?: string;
  answerId?: number;
}

interface Answer {
  id: number;
  recordId: number;
  /** The index of the chosen answer for each question. */
  choices: number[];
}

export const questionnaireSeed = (): { records: QuestionnaireRecord[]; answers: Answer[] } => ({
  records: [
    { id: 6201, questionnaireId: 1, customerId: 1001, sender: 'brask_3003' },
    { id: 6202, questionnaireId: 2, customerId: 1001, sender: 'brask_3003', answerId: 7202 },
  ],
  answers: [{ id: 7202, recordId: 6202, choices: [0, 2] }],
});
