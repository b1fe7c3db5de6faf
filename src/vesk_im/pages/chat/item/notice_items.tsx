import { Text } from 'react-native';

import { GroupTipsMessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import { scaledStyles, sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { imContext } from '../../../im_context';
import { groupTipsText, namesIn } from '../../../utils/group_tips';
import { useChat } from '../chat_scope';
import { ItemFrame, type ItemProps } from './item_frame';
import { useIsOlderThan } from './use_is_older_than';

/** Seconds for which the user can edit a withdrawn text and send it again. */
const RE_EDIT_TIME = 600;

/** Replaces a withdrawn message. */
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

/** Tells who has joined, left or renamed the group. */
export function ImItemGroupTipsWidget({ entry }: ItemProps) {
  const { node } = entry.messageEntity;
  const text = node instanceof GroupTipsMessageNode && (groupTipsText(node) ?? namesIn(node));
  return (
    <ItemFrame entry={entry} isCenterMessage>
      {!!text && <Text style={styles.tip}>{text}</Text>}
    </ItemFrame>
  );
}

const styles = scaledStyles(() => ({
  withdrawn: { color: AppColors.grey66, fontSize: sp(13), textAlign: 'center' },
  reEdit: { color: imContext.primaryColor },
  tip: { color: AppColors.grey66, fontSize: sp(12), textAlign: 'center' },
}));
