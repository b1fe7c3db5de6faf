import { type Call, fail } from '../call';
import type { Store } from '../store';

/** A customer's request to a worker: what is to be done, and where. */
interface IntentionSheet {
  id: number;
  userId: number;
  /** Secret in the URL of the sheet's web page, with which a worker can open it without the customer's session. */
  key: string;
  place: string;
  workerType: number;
  itemIds: number[];
  startTime: number | null;
  remarks: string;
  images: string[];
}

const seed = (): IntentionSheet[] => [
  {
    id: 1,
    userId: 1001,
    key: 'annas-bathroom',
    place: '浙江省 杭州市 西湖区 幸福里',
    workerType: 1,
    itemIds: [101, 104],
    startTime: null,
    remarks: '卫生间重做防水和墙砖。',
    images: ['{storage}sites/sealing.webp'],
  },
];

export class IntentionSheets {
  readonly all: IntentionSheet[];

  constructor(store: Store) {
    this.all = store.open('intention_sheets', seed);
  }

  /** The sheet that the call's `intentionSheetId` names. It has to belong to the caller. */
  of(call: Call): IntentionSheet {
    const id = call.int('intentionSheetId');
    return this.all.find(it => it.id === id && it.userId === call.user.id) ?? fail(404, '意向单不存在');
  }
}
