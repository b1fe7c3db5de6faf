import type { ComponentType } from 'react';
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import type { ChatConversationEntity } from '../../../entity/chat/chat_conversation_entity';
import { ConversationAvatarWidget } from './conversation_avatar_widget';
import {
  ConversationLastMsgContentWidget,
  ConversationLastMsgTimeWidget,
  ConversationNameWidget,
  ConversationUnreadWidget,
} from './row_texts';

export interface RowProps {
  entity: ChatConversationEntity;
  onTap: (entity: ChatConversationEntity) => void;
}

export type RowView = ComponentType<RowProps>;

/** One chat in a customer's list. */
export const ConversationItem = ({ entity, onTap }: RowProps) => (
  <ItemTapWidget onTap={() => onTap(entity)}>
    <View testID="conversation" style={styles.row}>
      <ConversationAvatarWidget entity={entity} />
      <View style={styles.texts}>
        <ConversationNameWidget entity={entity} />
        <ConversationLastMsgContentWidget entity={entity} />
      </View>
      <View style={styles.end}>
        <ConversationLastMsgTimeWidget entity={entity} />
        <ConversationUnreadWidget entity={entity} />
      </View>
    </View>
  </ItemTapWidget>
);

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: w(12), height: w(72), paddingHorizontal: w(16) },
  texts: { flex: 1, gap: w(4) },
  end: { alignItems: 'flex-end', gap: w(8) },
}));
