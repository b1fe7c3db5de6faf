import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { CommentAndReplyExpandStatus, type CommentEntity } from '../../entity/comments/comment_entity';
import { R } from '../../res/r';
import { RingedAvatar } from './comment_parts';

interface Actions {
  avatarOnTap: (comment: CommentEntity) => void;
  replyOnTap: (comment: CommentEntity) => void;
  deleteOnLongPress: (comment: CommentEntity) => void;
}

interface Props extends Actions {
  entity: CommentEntity;
  expandOnTap: () => void;
  closeOnTap: () => void;
}

/** A comment with its loaded replies. */
export function CommentItemWidget({ entity, expandOnTap, closeOnTap, ...actions }: Props) {
  return (
    <View style={styles.item}>
      <Row comment={entity} avatarSize={w(32)} {...actions} />
      {entity.secondComments?.map((reply, index) => (
        <View key={reply.id ?? `at ${index}`} style={styles.reply}>
          <Row comment={reply} avatarSize={w(24)} {...actions} />
        </View>
      ))}
      {entity.expandStatus === CommentAndReplyExpandStatus.Expand && (
        <Fold
          text={`展开${entity.secondCount}条回复`}
          icon={R.assetsImagesCommentAndReplyIcExpand}
          onPress={expandOnTap}
        />
      )}
      {entity.expandStatus === CommentAndReplyExpandStatus.Close && (
        <Fold text="收起" icon={R.assetsImagesCommentAndReplyIcClose} onPress={closeOnTap} />
      )}
    </View>
  );
}

function Row({ comment, avatarSize, ...actions }: Actions & { comment: CommentEntity; avatarSize: number }) {
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${comment.nickname ?? ''}的主页`}
        onPress={() => actions.avatarOnTap(comment)}
      >
        <RingedAvatar url={comment.avatar} size={avatarSize} />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityHint="回复"
        style={({ pressed }) => [styles.texts, pressed && styles.pressed]}
        onPress={() => actions.replyOnTap(comment)}
        onLongPress={() => actions.deleteOnLongPress(comment)}
      >
        <View style={styles.nameLine}>
          <Text style={styles.name}>{comment.nickname}</Text>
          {comment.author && (
            <View style={styles.badge}>
              <Text style={styles.author}>作者</Text>
            </View>
          )}
          <View style={styles.dot} />
          <Text style={styles.time}>{comment.time ?? '刚刚'}</Text>
        </View>
        <Text style={styles.content}>
          {!!comment.toNickname && (
            <Text style={styles.answer}>
              回复 <Text style={styles.name}>{comment.getToNickname()}</Text>
            </Text>
          )}
          {comment.content}
        </Text>
      </Pressable>
    </View>
  );
}

const Fold = ({ text, icon, onPress }: { text: string; icon: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" style={styles.fold} onPress={onPress}>
    <Text style={styles.foldText}>{text}</Text>
    {ImageUtil.loadAssetImage(icon, { width: w(11), height: w(11) })}
  </Pressable>
);

const styles = scaledStyles(() => ({
  item: {
    marginHorizontal: w(16),
    paddingVertical: w(12),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '#F4F4F4',
  },
  reply: { marginTop: w(12), marginLeft: w(44) },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: w(12) },
  texts: { flex: 1, gap: w(3.5), userSelect: 'none' },
  pressed: { backgroundColor: '#0000000A' },
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', minHeight: w(20) },
  name: { fontSize: sp(13), color: AppColors.grey99 },
  badge: {
    alignItems: 'center',
    width: w(28),
    marginLeft: w(3),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: AppColors.theme,
    borderRadius: w(2),
    backgroundColor: `${AppColors.theme}1A`,
  },
  author: { fontSize: sp(10), lineHeight: sp(13), color: AppColors.theme },
  dot: {
    width: w(2),
    height: w(2),
    marginHorizontal: w(4),
    borderRadius: w(1),
    backgroundColor: AppColors.greyCC,
  },
  time: { fontSize: sp(12), color: AppColors.greyBB },
  content: { fontSize: sp(14), lineHeight: sp(20), color: AppColors.grey33 },
  answer: { fontSize: sp(13) },
  fold: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(7.5),
    paddingVertical: w(15),
    paddingLeft: w(81),
  },
  foldText: { fontSize: sp(13), color: AppColors.theme },
}));
