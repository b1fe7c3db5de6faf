import { Pressable, Text, View } from 'react-native';

import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { hLine } from '@/vesk_base/res/gaps';
import { useModel } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { ImDateUtil } from '../../../utils/im_date_util';
import { ImIcon } from '../../../widgets/im_icon';
import { openContent, openPerson } from '../notice_links';
import { NoticePicture } from '../notice_picture';
import { ChatCommentAndReplyViewModel } from './chat_comment_and_reply_view_model';

export function ChatCommentAndReplyItem({ message }: { message: MessageEntity }) {
  const model = useModel(ChatCommentAndReplyViewModel);
  const entity = CustomMessageUtil.readAs(message, 'sys_case_comment');
  if (!entity) return null;
  const action = entity.commentType === 0 ? '回复了你的评论' : '评论了你的内容动态';
  const open = () => openContent(entity.caseId, entity.caseType, { showComment: true });
  return (
    <>
      {/* Screen readers need the row's buttons one by one, so the row itself is hidden from them. The sender's name
          opens the same page. */}
      <Pressable role="listitem" accessible={false} tabIndex={-1} style={styles.row} onPress={open}>
        <View style={styles.top}>
          <Pressable
            accessibilityRole="link"
            aria-label={`${entity.nickname ?? ''}的头像`}
            onPress={() => openPerson(entity.braskId)}
          >
            <NoticePicture url={entity.avatar} style={styles.avatar} />
          </Pressable>
          <Pressable accessibilityRole="link" style={styles.who} onPress={open}>
            <Text numberOfLines={1} style={styles.text}>
              {entity.nickname}
            </Text>
            <Text numberOfLines={1} style={styles.action}>
              {`${ImDateUtil.getCommentShowDateTime(entity.createTime)} ${action}`}
            </Text>
          </Pressable>
          <NoticePicture url={entity.caseImgUrl} style={styles.cover} />
        </View>
        <Text numberOfLines={5} style={styles.text}>
          {entity.content}
        </Text>
        <Pressable accessibilityRole="button" style={styles.strip} onPress={() => model.openReply(entity)}>
          <ImIcon name={R.libAssetsImIcCommentAndReplyEdit} size={12} />
          <Text style={styles.reply}>回复</Text>
        </Pressable>
      </Pressable>
      {hLine(0.5, { color: AppColors.greyEE, marginLeft: w(16) })}
    </>
  );
}

const styles = scaledStyles(() => ({
  row: { gap: w(12), padding: w(16) },
  top: { flexDirection: 'row', alignItems: 'center', gap: w(8) },
  avatar: { width: w(32), height: w(32), borderRadius: w(16) },
  who: { flex: 1, gap: w(2) },
  text: { color: AppColors.grey33, fontSize: sp(14) },
  action: { color: AppColors.grey99, fontSize: sp(12) },
  cover: { width: w(54), height: w(54), borderRadius: w(4) },
  strip: {
    height: w(40),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(6),
    paddingHorizontal: w(12),
    borderRadius: w(4),
    backgroundColor: AppColors.greyF7,
  },
  reply: { color: AppColors.theme, fontSize: sp(13) },
}));
