import { createHash } from 'node:crypto';

import type { LoginEntity } from '@/vesk/entity/login/login_entity';
import type { Json } from '@/vesk_base/entity/record';

import type { Password } from '../passwords';

export interface Account extends Json<LoginEntity> {
  id: number;
  /** The short name that tests and tools use for the account. */
  account: string;
  tid: string;
}

/** Two customers, two agents of the customer service, and a designer. */
export const accountSeed = (): Account[] => [
  {
    id: 1001,
    account: 'anna',
    name: '安娜',
    phone: '13800001001',
    sex: 2,
    avatar: '{storage}avatars/anna.webp',
    bgImage: '{storage}cases/dining_room_sweet_wide.webp',
    description: '正在装修第一套房子',
    tid: 'brask_1001',
    jpushId: 'push_1001',
    provinceId: 330000,
    cityId: 330100,
    userType: 1,
    roleVOList: [],
  },
  {
    id: 1002,
    account: 'ben',
    name: '本杰明',
    phone: '13800001002',
    sex: 1,
    avatar: '{storage}avatars/ben.webp',
    bgImage: null,
    description: null,
    tid: 'brask_1002',
    jpushId: 'push_1002',
    provinceId: 310000,
    cityId: 310100,
    userType: 1,
    roleVOList: [],
  },
  {
    id: 2001,
    account: 'staff',
    name: '客服小唐',
    phone: '13800002001',
    sex: 2,
    avatar: '{storage}avatars/staff.webp',
    bgImage: null,
    description: '装修顾问',
    tid: 'brask_2001',
    jpushId: 'push_2001',
    provinceId: 330000,
    cityId: 330100,
    userType: 2,
    roleVOList: [{ acceptStatus: 1, id: 1, name: '客服', type: 13 }],
  },
  {
    id: 2002,
    account: 'agent',
    name: '客服小叶',
    phone: '13800002002',
    sex: 2,
    avatar: '{storage}avatars/ye.webp',
    bgImage: null,
    description: '售后顾问',
    tid: 'brask_2002',
    jpushId: 'push_2002',
    provinceId: 330000,
    cityId: 330100,
    userType: 2,
    roleVOList: [{ acceptStatus: 1, id: 1, name: '客服', type: 13 }],
  },
  {
    id: 3001,
    account: 'designer',
    name: '林屿',
    phone: '13800003001',
    sex: 1,
    avatar: '{storage}avatars/designer.webp',
    bgImage: '{storage}cases/living_room_japandi_wide.webp',
    description: '让每个家都有自己的样子',
    tid: 'brask_3001',
    jpushId: 'push_3001',
    provinceId: 330000,
    cityId: 330100,
    userType: 2,
    roleVOList: [{ acceptStatus: 1, id: 2, name: '设计师', type: 1 }],
  },
];

/** The password of an account is its short name and its id, such as "anna1001". */
export const passwordSeed = (): Password[] =>
  accountSeed().map(({ account, id, phone }) => ({
    phone: phone!,
    digest: createHash('md5').update(`${account}${id}`).digest('hex'),
    wrongTries: 0,
    lockedUntil: 0,
  }));
