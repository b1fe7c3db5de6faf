import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { fail } from '../../call';
import { Chat } from '../../im/chat_book';
import type { World } from '../../world';

/** The calls with which the app tells the platform about an opened chat and a sent message. */
export default function chatOpenings(world: World) {
  const { api, accounts, im } = world;
  const person = (tid: string) => im.book.person(tid) ?? fail(404, '用户不存在');

  /** Lets a staff member greet the user, if the two have no messages yet. */
  api.post('chatSingle/open', call => {
    const tid = `brask_${call.text('targetBraskId')}`;
    const content = `您好，我是${person(tid).nickName}，请问有什么可以帮您？`;
    const isStaff = accounts.all.find(it => it.tid === tid)?.roleVOList?.length;
    if (isStaff && !im.book.messages(new Chat(call.user.tid, `c2c_${tid}`)).length)
      im.send(tid, { receiver: call.user.tid, node: { nodeType: NodeType.Text, content } });
  });

  /** The sandbox sends no push messages to phones; `/_test/requests` shows what the app has asked for. */
  api.post('mpush', call => void person(`brask_${call.int('userId')}`));
}
