import { Text } from 'react-native';

import { GroupChangedInfoTypeEnum } from '@/easy_im/entity/group_entity';
import {
  GroupTipsMessageNode,
  GroupTipsTypeEnum as Tip,
  TextMessageNode,
} from '@/easy_im/entity/message_node';
import { scaledStyles, sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { imContext } from '../../../im_context';
import { useChat } from '../chat_scope';
import { ItemFrame, type ItemProps } from './item_frame';
import { useIsOlderThan } from './use_is_older_than';

/** For so many seconds a withdrawn text can be taken up again. */
const RE_EDIT_TIME = 600;

/** Stands in the place of a message that was withdrawn. */
export function ImItemWithdrawWidget({ entry }: ItemProps) {
  const { bottomBar } = useChat();
  const { self, nickName, node, timestamp } = entry.messageEntity;
  const isOld = useIsOlderThan(RE_EDIT_TIME, timestamp);
  return (
    <ItemFrame entry={entry} isCenterMessage>
      <Text style={styles.withdrawn}>
        {self ? '您' : `"${nickName ?? ''}"`}撤回了一条消息
        {self && !isOld && node instanceof TextMessageNode && (
          <Text
            accessibilityRole="button"
            style={styles.reEdit}
            onPress={() => void bottomBar.insertText(node.content ?? '', true)}
          >
            {' 重新编辑'}
          </Text>
        )}
      </Text>
    </ItemFrame>
  );
}

/** Tells who has come or gone, or has named the group anew. */
export function ImItemGroupTipsWidget({ entry }: ItemProps) {
  const { node } = entry.messageEntity;
  const text = node instanceof GroupTipsMessageNode ? groupTipsText(node) : '';
  return (
    <ItemFrame entry={entry} isCenterMessage>
      {!!text && <Text style={styles.tip}>{text}</Text>}
    </ItemFrame>
  );
}

function groupTipsText({ type, memberList, opMember, groupChangeInfoList }: GroupTipsMessageNode) {
  const names = memberList?.map(it => it.nickName ?? '').join('，') ?? '';
  if (type === Tip.Join || type === Tip.Invite) return names && `${names}加入了服务`;
  if (type === Tip.Quit || type === Tip.Kicked) return names && `${names}退出了服务`;
  // The staff knows a group by its introduction.
  const title = imContext.isServiceApp
    ? GroupChangedInfoTypeEnum.Introduction
    : GroupChangedInfoTypeEnum.Name;
  const change = type === Tip.GroupInfoChange && groupChangeInfoList?.find(it => it.type === title);
  return change ? `${opMember?.nickName ?? ''}修改群名称为“${change.value ?? ''}”` : names;
}

const styles = scaledStyles(() => ({
  withdrawn: { color: AppColors.grey66, fontSize: sp(13), textAlign: 'center' },
  reEdit: { color: imContext.primaryColor },
  tip: { color: AppColors.grey66, fontSize: sp(12), textAlign: 'center' },
}));
