import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import type { Node } from '../im/types';
import type { GrabOrder } from '../seed/chat/grab_orders';
import type { Case } from '../seed/content/home_cases';
import type { Comment, Mark } from './case_book';

// The platform's notifications to users, which arrive as chat messages.

/** Returns the name and avatar of a user by id. */
export type People = (id: number) => { name?: string | null; avatar?: string | null };

export const notice = (type: string, params: object): Node => ({
  nodeType: NodeType.Custom,
  data: JSON.stringify({ type, params }),
});

/** Tells the author of a case about a comment, or the user `to` about a reply to their own comment. */
export const commentNotice = (comment: Comment, it: Case, people: People, to?: number) =>
  notice('sys_case_comment', {
    avatar: people(comment.userId).avatar,
    nickname: people(comment.userId).name,
    braskId: comment.userId,
    caseId: it.id,
    caseType: it.parentType,
    caseImgUrl: it.imageUrl,
    commentId: comment.id,
    commentType: to ? 0 : 1,
    content: comment.content,
    createTime: comment.createTime,
    toBraskId: to,
    toNickname: to && people(to).name,
  });

export const markNotice = ({ kind, userId }: Pick<Mark, 'kind' | 'userId'>, it: Case, people: People) =>
  notice(`sys_receive_${kind}_msg`, {
    parentType: it.parentType,
    customerId: userId,
    customerName: people(userId).name,
    customerAvatar: people(userId).avatar,
    id: it.id,
    coverUrl: it.imageUrl,
    videoUrl: it.videoUrl,
    title: it.name,
  });

/** Tells a designer that a user has collected one of the designer's cases and may become a customer. */
export const intentionNotice = (userId: number, it: Case, people: People) =>
  notice('sys_intention_user', {
    customerId: userId,
    customerName: people(userId).name,
    source: `收藏了案例“${it.name}”`,
  });

export const grabOrderNotice = (order: GrabOrder) =>
  notice('sys_serve_grabbing_orders', { ...order, title: '新单发布通知', subTitle: '您有一个待抢服务单' });
