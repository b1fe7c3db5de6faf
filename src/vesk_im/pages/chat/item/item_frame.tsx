import { type ReactNode, useRef } from 'react';
import { Pressable, Text, View } from 'react-native';

import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';

import { BusinessType, type MessagePopMenuType } from '../../../config/vesk_im_config';
import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { accountIdOf, PLATFORM } from '../../../utils/person_ids';
import { useChat } from '../chat_scope';
import { MessageSendStateWidget } from './message_send_state_widget';

/** Props of the view for any kind of message. */
export interface ItemProps {
  entry: ChatMessageEntity;
}

interface ItemFrameProps extends ItemProps {
  children: ReactNode;
  /** Centred and without a sender. By default true for messages from the platform. */
  isCenterMessage?: boolean;
  /** Shows the sender's name above the message. By default true in groups. */
  isGroup?: boolean;
  /** Returns the items of the menu that a long press opens. */
  menuTypes?: (message: MessageEntity) => MessagePopMenuType[];
  /** Tap handler and accessibility label (`label`); both only work together with `menuTypes`. */
  onPress?: () => void;
  label?: string;
}

/** Aligns a message to its sender's side, with avatar, name and send status. */
export function ItemFrame({ entry, children, menuTypes, ...props }: ItemFrameProps) {
  const { model, popMenu } = useChat();
  const bubble = useRef<View>(null);
  const { self, sender, nickName, groupID } = entry.messageEntity;
  const { isCenterMessage = sender === PLATFORM, isGroup = !!groupID } = props;
  if (isCenterMessage) return <View style={styles.centre}>{children}</View>;

  const isSmartCustomer = sender === PLATFORM && model.chatArg.businessType === BusinessType.customerService;
  const content = menuTypes ? (
    <Pressable
      ref={bubble}
      accessibilityRole="button"
      aria-label={props.label}
      onPress={props.onPress}
      style={styles.shrink}
      onLongPress={() =>
        bubble.current && popMenu.showMenu(entry, menuTypes(entry.messageEntity), bubble.current)
      }
    >
      {children}
    </Pressable>
  ) : (
    children
  );
  return self ? (
    <View style={styles.row}>
      <View style={styles.ownLine}>
        <MessageSendStateWidget entry={entry} />
        {content}
      </View>
      <HeadPortrait message={entry.messageEntity} />
    </View>
  ) : (
    <View style={styles.row}>
      {isSmartCustomer ? (
        <View style={styles.lowered}>
          <ImAvatarWidget
            isAsset
            url={R.libAssetsImIcConversationSmartCustomer}
            package="vesk_im"
            size={w(36)}
          />
        </View>
      ) : (
        <HeadPortrait message={entry.messageEntity} />
      )}
      <View style={styles.column}>
        {isGroup && (
          <Text numberOfLines={1} style={styles.name}>
            {isSmartCustomer ? '智能客服' : nickName}
          </Text>
        )}
        {content}
      </View>
    </View>
  );
}

function HeadPortrait({ message: { self, sender, nickName, faceUrl } }: { message: MessageEntity }) {
  const { model } = useChat();
  const openProfile = () => {
    if (imContext.isUserApp) {
      const userId = accountIdOf(sender);
      if (userId !== null) imContext.onUserAvatarClick?.(userId, { canSendMessage: false });
    } else {
      const params = { groupId: model.chatArg.groupID ?? '', userId: sender ?? '', canSendMessage: false };
      void NavigatorUtils.push('/im/personalPage', { params });
    }
  };
  return (
    <Pressable
      accessibilityRole="button"
      aria-label={`${self ? '我' : (nickName ?? '对方')}的头像`}
      style={!self && styles.lowered}
      onPress={openProfile}
    >
      <ImAvatarWidget url={faceUrl ?? (self ? imContext.faceUrl : null) ?? ''} size={w(36)} />
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  centre: { alignItems: 'center', paddingHorizontal: w(16) },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: w(12), paddingHorizontal: w(16) },
  ownLine: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  column: { flex: 1, alignItems: 'flex-start' },
  shrink: { flexShrink: 1 },
  lowered: { marginTop: w(2) },
  name: { color: AppColors.grey66, fontSize: sp(12) },
}));
