import { GroupChangedInfoTypeEnum } from '@/easy_im/entity/group_entity';
import { type GroupTipsMessageNode, GroupTipsTypeEnum as Tip } from '@/easy_im/entity/message_node';

import { imContext } from '../im_context';

/** The names of the members that the tip is about. */
export const namesIn = ({ memberList }: GroupTipsMessageNode) =>
  memberList?.map(it => it.nickName ?? '').join('，') ?? '';

/** The text for members who have joined or left, and for a renamed group. Null for other tips. */
export function groupTipsText(node: GroupTipsMessageNode): string | null {
  const { type, memberList, opMember, groupChangeInfoList } = node;
  const about = (what: string) => (memberList?.length ? namesIn(node) + what : '');
  if (type === Tip.Join || type === Tip.Invite) return about('加入了服务');
  if (type === Tip.Quit || type === Tip.Kicked) return about('退出了服务');
  if (type !== Tip.GroupInfoChange) return null;
  // The staff's app shows the introduction as the name of the group.
  const { Name, Introduction } = GroupChangedInfoTypeEnum;
  const title = imContext.isServiceApp ? Introduction : Name;
  const change = groupChangeInfoList?.find(it => it.type === title);
  return change ? `${opMember?.nickName ?? ''}修改群名称为“${change.value ?? ''}”` : null;
}
