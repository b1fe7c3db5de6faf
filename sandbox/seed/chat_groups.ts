/** A chat group as the platform keeps it, apart from the message service that carries its messages. */
export interface ChatGroup {
  id: number;
  imGroupId: string;
  name: string;
  /** 1 for a service of the platform, 2 for a customer's line to the customer service. */
  businessType: 1 | 2;
  /** The service's record, or the customer. */
  businessId: number;
  /** 1 open, 2 closed. */
  status: number;
  /** 1 under way, 2 finished, 3 cancelled. */
  serveStatus: number;
  /** The customer. */
  userId: number;
  createTime: number;
}

export const chatGroupSeed = (): ChatGroup[] => [
  {
    id: 501,
    imGroupId: 'trv_5001_1_6',
    name: '滨江花园 3-1202',
    businessType: 1,
    businessId: 5001,
    status: 1,
    serveStatus: 1,
    userId: 1001,
    createTime: 1_700_000_000_000,
  },
];
