import { Pressable, StyleSheet, Text, View } from 'react-native';

import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { R } from '../../../res/r';
import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { ImDateUtil } from '../../../utils/im_date_util';
import { ImIcon } from '../../../widgets/im_icon';
import { openContent, openPerson } from '../notice_links';
import { NoticePicture } from '../notice_picture';

/** Indexed by the type of the content. */
const ICONS = [R.libAssetsImIcLikeAndCollectionVideo, R.libAssetsImIcLikeAndCollectionVr];

export function ChatLikeAndCollectionItem({ message }: { message: MessageEntity }) {
  const entity = CustomMessageUtil.readAs(message, 'sys_receive_like_msg', 'sys_receive_collection_msg');
  if (!entity) return null;
  const icon = ICONS[entity.parentType ?? -1];
  return (
    <ItemTapWidget onTap={() => openContent(entity.id, entity.parentType)}>
      <View style={styles.row}>
        <Pressable
          accessibilityRole="link"
          aria-label={`${entity.customerName ?? ''}的头像`}
          onPress={() => openPerson(entity.customerId)}
        >
          <NoticePicture url={entity.customerAvatar} style={styles.avatar} />
        </Pressable>
        <View style={styles.middle}>
          <Text numberOfLines={1} style={styles.name}>
            {entity.customerName}
          </Text>
          <Text numberOfLines={1} style={styles.action}>
            {entity.actionText}
          </Text>
          <Text numberOfLines={1} style={styles.time}>
            {ImDateUtil.getCommentShowDateTime(message.timestamp && message.timestamp * 1000)}
          </Text>
        </View>
        <View>
          <NoticePicture url={entity.coverUrl} style={styles.cover} />
          {icon && (
            <View style={[StyleSheet.absoluteFill, styles.icon]}>
              <ImIcon name={icon} size={24} />
            </View>
          )}
        </View>
      </View>
    </ItemTapWidget>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: w(8), padding: w(16) },
  avatar: {
    width: w(40),
    height: w(40),
    borderRadius: w(20),
    borderWidth: w(0.5),
    borderColor: AppColors.greyEE,
  },
  middle: { flex: 1 },
  name: { color: AppColors.black11, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  action: { marginTop: w(2), color: AppColors.grey66, fontSize: sp(14) },
  time: { marginTop: w(4), color: AppColors.grey99, fontSize: sp(10) },
  cover: {
    width: w(56),
    height: w(56),
    borderRadius: w(8),
    borderWidth: w(0.5),
    borderColor: AppColors.greyEE,
  },
  icon: { alignItems: 'center', justifyContent: 'center' },
}));
