import { HOUR } from '../../china_time';
import { now } from '../../clock';

export interface GroupBuy {
  id: number;
  skuId: number;
  /** The price in the group buy, in percent of the usual price. */
  percent: number;
  minNum: number;
  currentNum: number;
  endDate: number;
  createTime: number;
}

/** An order that was placed in a group buy. */
export interface Share {
  orderId: number;
  sharingId: number;
  /** 1 under way, 3 finished. */
  sharingStatus: number;
  /** For a finished group buy: 1 if enough users have joined, otherwise 0. */
  joinStatus?: number;
  serveStatus?: number;
}

/** Hides a group buy, or all group buys of a category, from a user who has asked for that. */
export interface Dislike {
  userId: number;
  sharingId?: number;
  categoryTypeId?: number;
}

type Row = [skuId: number, percent: number, minNum: number, currentNum: number, hoursLeft: number];

const ROWS: Row[] = [
  [82, 80, 10, 7, 5.5],
  [73, 85, 20, 12, 20],
  [75, 75, 8, 3, 77],
  [76, 80, 10, 12, 9],
  [81, 70, 30, 21, -2],
  [83, 85, 15, 4, 130],
  [79, 80, 6, 5, 14],
  [41, 90, 40, 28, 50],
  [80, 75, 25, 9, 200],
  [77, 80, 12, 12, -30],
  [31, 85, 10, 10, -1],
  [78, 90, 5, 5, -18],
  [79, 85, 6, 6, -60],
  [51, 90, 60, 60, -600],
];

/** Newest first. */
export const groupBuySeed = (): GroupBuy[] =>
  ROWS.map(([skuId, percent, minNum, currentNum, hoursLeft], index) => ({
    ...{ id: 601 + index, skuId, percent, minNum, currentNum },
    endDate: now() + hoursLeft * HOUR,
    createTime: now() - (48 + index) * HOUR,
  }));

export const shareSeed = (): Share[] => [
  { orderId: 5004, sharingId: 602, sharingStatus: 1 },
  { orderId: 5001, sharingId: 611, sharingStatus: 3, joinStatus: 1, serveStatus: 4 },
  { orderId: 5005, sharingId: 612, sharingStatus: 3, joinStatus: 1, serveStatus: 5 },
  { orderId: 5007, sharingId: 613, sharingStatus: 3, joinStatus: 1, serveStatus: 5 },
  { orderId: 5009, sharingId: 614, sharingStatus: 3, joinStatus: 1, serveStatus: 7 },
  { orderId: 4904, sharingId: 610, sharingStatus: 3, joinStatus: 1, serveStatus: 6 },
  { orderId: 4901, sharingId: 605, sharingStatus: 3, joinStatus: 0 },
];
