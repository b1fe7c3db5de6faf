import { MessageEntity } from '@/easy_im/entity/message_entity';
import { MessageElemTypeEnum } from '@/easy_im/entity/message_node';
import { connectivity } from '@/platform/device/connectivity';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { withSandbox } from '../../../../../sandbox/testing';
import { GetServiceConversationListApi } from '../../../api/conversation_apis';
import { GoGrabOrderApi } from '../../../api/notice_apis';
import { GrabType } from '../../../config/vesk_im_config';
import { GrabStatus } from '../../../entity/grab_order_entities';
import { NewMessageEvent } from '../../../event/message_event';
import { imContext } from '../../../im_context';
import { AppImClient } from '../../../utils/im/app_im_client';
import { ServeGrabOrderViewModel } from './serve_grab_order_view_model';

const sandbox = withSandbox();
const NEWEST = 114;

let model: ServeGrabOrderViewModel;
const ids = () => model.list.map(it => it.id);

async function arrive(userID: string, params: object) {
  const nodeType = MessageElemTypeEnum.Custom;
  const node = { nodeType, data: JSON.stringify({ type: 'sys_serve_grabbing_orders', params }) };
  VeskApplication.eventBus.fire(
    new NewMessageEvent(MessageEntity.fromJson({ userID, elemType: nodeType, node })),
  );
  await new Promise(resolve => setTimeout(resolve, 5));
}

beforeEach(async () => {
  jest.spyOn(connectivity, 'current').mockResolvedValue('wifi');
  jest.spyOn(AppImClient.instance.messageManager, 'markMessageAsRead').mockResolvedValue();
  imContext.tid = (await sandbox.signIn('staff')).tid;
  model = new ServeGrabOrderViewModel({ showName: '', conversationId: 'serveGrabOrder' });
  await model.start();
});
afterEach(() => {
  model.dispose();
  jest.restoreAllMocks();
});

test('loads the orders page by page, the newest first', async () => {
  expect(ids()).toHaveLength(10);
  await model.loadMore();
  expect(ids()).toEqual(Array.from({ length: 14 }, (_, index) => NEWEST - index));
  expect(model.refreshController.loadStatus).toBe('noMore');
});

test('adds an order from a message only if the platform has sent it, it is readable, and the list does not contain it', async () => {
  await arrive('brask_1002', { id: 201 });
  await arrive('serveGrabOrder', { id: 202, title: { toString: 1 } });
  await arrive('serveGrabOrder', { id: NEWEST, status: GrabStatus.cancelled });
  await arrive('serveGrabOrder', { id: 203, orderAmount: 2580.5 });
  expect(ids().slice(0, 3)).toEqual([203, NEWEST, NEWEST - 1]);
  expect(model.list[1]!.status).toBe(GrabStatus.open);
  expect([model.list[0]!.labels![1]!.value, model.list[2]!.toLabels()[1]!.value]).toEqual([
    '2580.5',
    '￥2580.5',
  ]);
});

test('grabbing an order opens a group with the customer and the agent', async () => {
  const groups = async () =>
    (await new GetServiceConversationListApi().start({ imGroupIdList: null, keyWord: '孟先生' })).result!;
  await sandbox.signIn('designer');
  expect(await groups()).toEqual([]);
  await model.goGrabOrder(model.list[0]!);
  const groupMemberList = ['孟先生', '林屿', '客服小唐'].map(userName => ({ userName }));
  expect(await groups()).toMatchObject([
    { status: 1, serviceStageName: '量房', chatGroupBusinessDTO: { groupMemberList } },
  ]);
});

async function colleagueGrabs() {
  await sandbox.signIn('agent');
  await new GoGrabOrderApi().start({ id: NEWEST });
  await sandbox.signIn('staff');
}

async function replyIsLost() {
  await new GoGrabOrderApi().start({ id: NEWEST });
}

test.each([
  ['nobody has grabbed', async () => {}, GrabStatus.grabbed, 2001],
  ['the user has got already, though the reply was lost', replyIsLost, GrabStatus.grabbed, 2001],
  ['a colleague has got', colleagueGrabs, GrabStatus.grabbed, null],
  [
    'the platform has cancelled',
    () => sandbox.call('grab_order', { cancel: NEWEST }),
    GrabStatus.cancelled,
    null,
  ],
  [
    'the server cannot assign because of an error',
    () => sandbox.spoil({ path: '/app/grabOrder/*', status: 500 }),
    GrabStatus.open,
    null,
  ],
])(
  'after two taps on an order that %s, the order shows its new state',
  async (_, before, status, grabUserId) => {
    await before();
    const order = model.list[0]!;
    const asked = (await sandbox.requests(`grabOrder/${NEWEST}`)).length;
    const presses = [model.goGrabOrder(order), model.goGrabOrder(order)];
    expect(order.grabType).toBe(GrabType.grab_ing);
    await Promise.all([...presses, arrive('serveGrabOrder', { id: 201, status: GrabStatus.open })]);

    const grabType = status === GrabStatus.open ? null : GrabType.grab_end;
    expect(model.list[1]).toMatchObject({ id: NEWEST, status, grabUserId, grabType });
    expect(model.list[0]).toMatchObject({ status: GrabStatus.open, grabType: null });
    expect(await sandbox.requests(`grabOrder/${NEWEST}`)).toHaveLength(asked + 1);
  },
);
