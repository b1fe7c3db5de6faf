/*
 * Fills the chat book with made-up chats and, for users who are not agents, `chat_groups` as well.
 * Each round registers a person, builds a group from the ids of that person and the user, enters
 * the user's chat and pushes one message straight into it. The group id ties the chat to its entry
 * in `chat_groups`.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { fail } from '../../call';
import { now } from '../../clock';
import { Chat } from '../../im/chat_book';
import { isAgent } from '../../im/service_queue';
import { chatGroupSeed } from '../../seed/chat/chat_groups';
import { serviceGroup } from '../../seed/chat/chats';
import type { World } from '../../world';

const FIRST_ID = 100_000;
const FACES = ['chen', 'fang', 'gu', 'he', 'liang', 'shen', 'song', 'xu', 'ye', 'zhou'];

/** Generates long lists of chats, to measure the app's performance. */
export default function crowds({ accounts, im: { book }, server, store }: World) {
  const groups = store.open('chat_groups', chatGroupSeed);

  /**
   * Adds `count` chats with an unread message to the list of `user`: chats with customers for an agent of the customer
   * service, and group chats of services for all other users.
   */
  server.post<{ Body: { user: string; count: number } }>('/_test/crowd', async ({ body }) => {
    const user = accounts.named(body.user) ?? fail(404, `There is no account "${body.user}"`);
    for (let number = 1; number <= body.count; number++) {
      // All ids of a round derive from this one: number 3 gives 100003, the person `brask_100003`
      // and, for a user who is not an agent, the group `trv_100003_1_6`.
      const id = FIRST_ID + number;
      const sender = `brask_${id}`;
      // In seconds, and one minute earlier per round, so chat 1 is the newest. `createTime` below
      // needs milliseconds, hence the factor 1000.
      const timestamp = Math.floor(now() / 1000) - 60 * number;
      const faceUrl = `{storage}avatars/${FACES[number % FACES.length]}.webp`;
      book.addPerson({ userID: sender, nickName: `客户${number}`, faceUrl });

      const group = serviceGroup(sender, timestamp, user.tid);
      if (!isAgent(user)) {
        const name = `服务群${number}`;
        // The new id must be set before `addGroup` and `new Chat`, which both work with
        // `group.groupID`.
        Object.assign(group, { groupID: `trv_${id}_1_6`, groupName: name, introduction: name });
        groups.push({
          id,
          imGroupId: group.groupID,
          name,
          businessType: 1,
          businessId: id,
          status: 1,
          serveStatus: 1,
          userId: user.id,
          createTime: timestamp * 1000,
        });
      }
      book.addGroup(group);
      const chat = new Chat(user.tid, `group_${group.groupID}`);
      book.enter(chat);
      const node = { nodeType: NodeType.Text, content: '您好，请问在吗[微笑]' };
      book.messages(chat).push({ msgID: `${group.groupID}-1`, sender, timestamp, seq: 1, node });
    }
    return {};
  });
}
