/** The codes of a choice with their labels, in the order in which the form offers them. */
type Choices = readonly (readonly [code: number, label: string])[];

export const INDEPENDENT = 1;

/** The choices for each field of the application that stores a code. */
export const CHOICES = {
  sex: [
    [1, '男'],
    [2, '女'],
  ],
  education: [
    [2, '本科以上'],
    [3, '本科'],
    [1, '专科'],
    [0, '专科以下'],
  ],
  overseas: [
    [1, '是'],
    [0, '否'],
  ],
  workStatus: [
    [2, '装修、设计公司在职'],
    [3, '自己开公司'],
    [INDEPENDENT, '独立设计师'],
    [0, '其他'],
  ],
} satisfies Record<string, Choices>;

export type ChoiceField = keyof typeof CHOICES;

export const DIRECTIONS: Choices = [
  [1, '家装软硬全案设计'],
  [2, '商业空间设计'],
  [3, '地产精装设计'],
  [4, '全屋定制设计'],
  [5, '民宿设计'],
  [6, '颜值软装设计'],
  [0, '其他'],
];

/** The row that asks for the company, by work status. Independent designers have none. */
export const COMPANY_ROWS: Record<number, { label: string; hint: string; limit: number }> = {
  2: { label: '所在公司名称', hint: '请输入所在公司名称', limit: 30 },
  3: { label: '公司名称', hint: '请输入公司名称', limit: 30 },
  0: { label: '其他', hint: '请输入补充信息', limit: 100 },
};

export const labelsOf = (choices: Choices) => choices.map(([, label]) => label);

/** The label of a code; empty if the code is unknown. */
export const labelOf = (choices: Choices, code: number | null) =>
  choices.find(([it]) => it === code)?.[1] ?? '';

export const codesOf = (choices: Choices, labels: readonly string[]) =>
  choices.filter(([, label]) => labels.includes(label)).map(([code]) => code);
