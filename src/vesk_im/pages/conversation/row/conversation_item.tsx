/*
 * Lays out a chat row: avatar on the left, name and preview in the middle, time and unread number
 * on the right. `ConversationRow` holds this structure, and its caller supplies the styles and the
 * tap area. The parts receive the entity itself instead of finished texts, because each selects
 * its own values and follows changes without a new render of the row.
 */
import type { ComponentType, ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';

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

interface ConversationRowProps {
  entity: ChatConversationEntity;
  /**
   * Every key is required, so a new kind of row has to style all three boxes.
   */
  look: Record<'row' | 'texts' | 'end', ViewStyle>;
  /** Shown below the last message. */
  children?: ReactNode;
}

/** The parts that the rows of customers and staff have in common. */
export const ConversationRow = ({ entity, look, children }: ConversationRowProps) => (
  <View testID="conversation" style={look.row}>
    <ConversationAvatarWidget entity={entity} />
    <View style={look.texts}>
      <ConversationNameWidget entity={entity} />
      <ConversationLastMsgContentWidget entity={entity} />
      {children}
    </View>
    <View style={look.end}>
      <ConversationLastMsgTimeWidget entity={entity} />
      <ConversationUnreadWidget entity={entity} />
    </View>
  </View>
);

/** One chat in a customer's list. */
export const ConversationItem = ({ entity, onTap }: RowProps) => (
  <ItemTapWidget onTap={() => onTap(entity)}>
    <ConversationRow entity={entity} look={styles} />
  </ItemTapWidget>
);

/**
 * The height is fixed and the content centred, so a row without a preview is as tall as the
 * others.
 */
const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: w(12), height: w(72), paddingHorizontal: w(16) },
  texts: { flex: 1, gap: w(4) },
  end: { alignItems: 'flex-end', gap: w(8) },
}));
