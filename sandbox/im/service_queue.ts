import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import type { Account } from '../accounts';
import { fail } from '../call';
import { now } from '../clock';
import { queueSeed, serviceGroup, serviceGroupId } from '../seed/chat/chats';
import type { World } from '../world';

/** The role code of the customer service's agents. */
const AGENT = 13;

export const isAgent = ({ roleVOList }: Account) => !!roleVOList?.some(it => it.type === AGENT);

/** The customers who wait for an agent, by their chat ids. All instances share one stored queue. */
export class ServiceQueue {
  private readonly waiting: string[];

  constructor(private readonly world: Pick<World, 'store' | 'accounts' | 'im'>) {
    this.waiting = world.store.open('service_queue', queueSeed);
  }

  get size() {
    return this.waiting.length;
  }

  /** The customer's position from 1, or 0 if the customer is not in the queue. */
  placeOf(customer: string) {
    return this.waiting.indexOf(customer) + 1;
  }

  /** Whether an agent is in the customer's chat with the customer service. */
  hasAgent(customer: string) {
    const members = this.world.im.book.group(serviceGroupId(customer))?.members;
    return !!members?.some(it => it.userID !== customer);
  }

  /** Adds the customer to the queue and returns the position; 0 if the customer has an agent already. */
  lineUp(customer: string): number {
    if (!this.hasAgent(customer) && !this.placeOf(customer)) {
      this.waiting.push(customer);
      this.tellAgents();
    }
    return this.placeOf(customer);
  }

  /** Opens a chat between the agent and the first customer in the queue, and returns the id of its group. */
  accept(agent: Account): string {
    const { im } = this.world;
    const customer = this.waiting.shift() ?? fail(6906, '当前没有排队的客户');
    const group = serviceGroup(customer, Math.floor(now() / 1000), agent.tid);
    const { groupID } = group;
    if (im.book.group(groupID)) im.join(agent.tid, groupID);
    else im.createGroup(group, [customer, agent.tid]);
    const content = `您好，我是${agent.name}，很高兴为您服务。`;
    im.send(agent.tid, { groupID, node: { nodeType: NodeType.Text, content } });
    this.tellAgents();
    return groupID;
  }

  private tellAgents() {
    const data = JSON.stringify({ type: 'sys_customer_advisory_line_up', params: { queueSize: this.size } });
    for (const { tid } of this.world.accounts.all.filter(isAgent))
      this.world.im.send('administrator', { receiver: tid, node: { nodeType: NodeType.Custom, data } });
  }
}
