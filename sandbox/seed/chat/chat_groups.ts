import { serviceGroupId } from './chats';

/** The platform's record of a group chat. The group itself and its messages are in the chat service. */
export interface ChatGroup {
  id: number;
  imGroupId: string;
  name: string;
  /** 1 for an ordered service, 2 for a customer's chat with the customer service. */
  businessType: 1 | 2;
  /** The id of the ordered service, or of the customer. */
  businessId: number;
  /** 1 open, 2 closed. */
  status: number;
  /** 1 under way, 2 finished, 3 cancelled. */
  serveStatus: number;
  /** The id of the customer. */
  userId: number;
  createTime: number;
  /** The type of the service, which decides the colour of its tag in the staff's list of chats. */
  type?: number;
  /** Details of the service that only the staff's app shows. */
  service?: { categoryName: string; serviceStageName: string; hasEquipment: boolean };
}

/** A user's chat with the customer service. It is not stored, because every user has one from the start. */
export const serviceLine = (userId: number): ChatGroup => ({
  id: 10_000 + userId,
  imGroupId: serviceGroupId(String(userId)),
  name: '在线客服',
  businessType: 2,
  businessId: userId,
  status: 1,
  serveStatus: 1,
  userId,
  createTime: 1_700_000_000_000,
});

/** The ids of the customers who have a crown in the staff's list of chats. */
export const BEST_CUSTOMERS = [1001, 1103];

export const chatGroupSeed = (): ChatGroup[] => [
  {
    id: 501,
    imGroupId: 'trv_5001_1_6',
    name: '幸福里 3-1801',
    businessType: 1,
    businessId: 5001,
    status: 1,
    serveStatus: 1,
    userId: 1001,
    createTime: 1_700_000_000_000,
    type: 4,
    service: { categoryName: '全屋装修', serviceStageName: '防水工程', hasEquipment: true },
  },
  {
    id: 502,
    imGroupId: 'trv_5002_1_6',
    name: '旧房改造设计',
    businessType: 1,
    businessId: 5002,
    status: 2,
    serveStatus: 2,
    userId: 1002,
    createTime: 1_700_000_000_000,
    type: 1,
    service: { categoryName: '设计服务', serviceStageName: '图纸交付', hasEquipment: false },
  },
];
