import type { Account } from '../accounts';
import { now } from '../clock';
import { type ChatGroup, chatGroupSeed } from '../seed/chat/chat_groups';
import { DESIGN, type Service } from '../seed/services/services';
import type { World } from '../world';
import { nextId } from './houses';
import { notice } from './notices';

const UNDER_WAY = 1;
const OPEN = 1;

/** Values of a chat group's `type`. */
const [DESIGN_GROUP, BUILDING_GROUP] = [1, 4];

/** Starts a service, and opens a group chat of its customer, the butler and `servicer`, who carries it out. */
export function startService({ im, store }: World, service: Service, servicer: Account) {
  Object.assign(service, {
    status: UNDER_WAY,
    servicerId: servicer.id,
    servicerNickName: servicer.name,
    servicerAvatar: servicer.avatar,
  });
  const stage = service.stages?.[0];
  if (stage) stage.status = UNDER_WAY;

  const groups = store.open('chat_groups', chatGroupSeed);
  const isDesign = service.type === DESIGN.type;
  const name = service.goodsName ?? '装修服务';
  const groupID = `trv_${service.id}_1_6`;
  const group: ChatGroup = {
    id: nextId(groups),
    imGroupId: groupID,
    name,
    businessType: 1,
    businessId: service.id,
    status: OPEN,
    serveStatus: UNDER_WAY,
    userId: service.customerId,
    createTime: now(),
    type: isDesign ? DESIGN_GROUP : BUILDING_GROUP,
    service: {
      categoryName: isDesign ? '设计服务' : '装修服务',
      serviceStageName: stage?.stageName ?? '',
      hasEquipment: false,
    },
  };
  groups.push(group);

  const customer = `brask_${service.customerId}`;
  const butler = service.butlerId ? [`brask_${service.butlerId}`] : [];
  // Adds the servicer before the butler, because the staff's list of chats shows the first of the two as in charge.
  const members = [...new Set([customer, servicer.tid, ...butler])];
  const introduction = `${im.book.person(customer)?.nickName ?? ''} ${name}`;
  im.createGroup({ groupID, groupName: name, introduction, owner: servicer.tid }, members);

  const tell = (receiver: string, type: string, params: object) =>
    im.send('administrator', { receiver, node: notice(type, params) });
  const params = { serveId: service.id, serveName: name };
  im.send('administrator', { groupID, node: notice('group_serve_record_start_serve', params) });
  tell(customer, 'sys_invite_into_chat_group', { groupName: name });
  tell(servicer.tid, 'sys_serve_record_start_serve', {
    ...params,
    imGroupId: groupID,
    customerId: String(service.customerId),
  });
}
