/*
 * Turns the stored messages of a live room's chat into the history that the app shows, and counts
 * likes. Likes are kept twice: per user and room in `live_likes`, and as a total on the show
 * itself, which the other users of the `lives` store read too.
 */
import type { Json } from '@/vesk_base/entity/record';
import {
  msgTypeImg,
  msgTypeText,
  type PublicLiveChatHistoryEntity,
} from '@/vesk_im/entity/live/public_live_entities';

import { fail } from '../../call';
import { Chat } from '../../im/chat_book';
import type { Message } from '../../im/types';
import { contentOf } from '../../live/anchor';
import { itemId, liveSeed } from '../../seed/live/lives';
import type { World } from '../../world';

const HISTORY = 20;

/** The chat history and the likes of the public live rooms. */
export default function liveRooms({ api, openApi, im, store }: World) {
  const shows = store.open('lives', liveSeed);
  /** The number of likes by "room id/user id". */
  const likes = store.open('live_likes', (): Record<string, number> => ({}));
  const showOf = (roomId: number) => shows.find(it => it.roomId === roomId) ?? fail(404, '直播间不存在');

  // Returns a list so that `flatMap` can drop messages that have neither a picture nor text.
  function toHistory({ node, seq, sender }: Message): Json<PublicLiveChatHistoryEntity>[] {
    const { type, fileUrl } = contentOf(node);
    const isPicture = type === 'img_message' && typeof fileUrl === 'string';
    const content = isPicture ? fileUrl : 'content' in node && node.content;
    if (!content) return [];
    const person = im.book.person(sender);
    const from = { fromAnchorId: sender, fromUserName: person?.nickName, fromUserAvatar: person?.faceUrl };
    // `brask_12` becomes 12. A sender whose id has no such number gives NaN, which is sent as
    // null.
    const fromUserId = Number(sender.replace('brask_', '')) || null;
    return [{ content, seq, type: isPicture ? msgTypeImg : msgTypeText, fromUserId, ...from }];
  }

  openApi.get('live/chatHistory', call => {
    const group = im.book.group(call.text('imChatGroupId'));
    if (group?.groupType !== 'AVChatRoom') return [];
    // The cut comes after the conversion, so messages that cannot be shown do not use up any of
    // the 20 places.
    return im.book
      .messages(new Chat('', `group_${group.groupID}`))
      .flatMap(toHistory)
      .slice(-HISTORY);
  });

  api.post('liveLike/insertAndGetLikeNum', call => {
    // With a `mediaId` the like goes to a recording, and `roomId` is not read.
    const replayId = call.int('mediaId', null);
    const show =
      replayId === null
        ? showOf(call.int('roomId'))
        : (shows.find(it => itemId(it) === replayId) ?? fail(404, '回放不存在'));
    const count = call.int('likeNum');
    if (count < 0) fail(400, '点赞数不正确');
    // The key holds the room even for a recording, so a user's likes for the recording and for its
    // room add up.
    const key = `${show.roomId}/${call.user.id}`;
    // A count of 0 only asks for the totals and creates no entry. Likes of 3 and then 2 give a
    // user total of 5.
    if (count) likes[key] = (likes[key] ?? 0) + count;
    show.likes += count;
    return { userLikeTotal: likes[key] ?? 0, liveLikeTotal: show.likes };
  });
}
