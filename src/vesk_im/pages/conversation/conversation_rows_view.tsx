/*
 * Draws chats in a FlashList and hands each tapped row to the hook that opens it. The model's list
 * comes in as `data`, and the caller picks the component that draws a row.
 */
import { FlashList, type FlashListProps, type ListRenderItem } from '@shopify/flash-list';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { inWindow, scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import type { FolderRoute } from './routes';
import type { RowView } from './row/conversation_item';
import { useOpenConversation } from './use_open_conversation';

interface Props extends Omit<FlashListProps<ChatConversationEntity>, 'renderItem'> {
  Row: RowView;
  folder?: FolderRoute;
}

/**
 * The prefixes keep a person and a group with equal ids apart: "person brask_1", "group house".
 * The index is only a fallback for a row with neither id.
 */
const keyOf = ({ userId, imGroupId }: ChatConversationEntity, index: number) =>
  userId === null ? `group ${imGroupId ?? index}` : `person ${userId}`;

/** By default, FlashList keeps the visible rows in place: a chat that moves to the top would be out of sight. */
const STAY_AT_OFFSET = { disabled: true };

/**
 * Defined outside the component, since a new function on each render would make React mount all
 * the lines again.
 */
const Separator = () => <View style={styles.line} />;

/** Rows with lines between them; a tap opens the row's chat. */
export function ConversationRowsView({ Row, folder, ...list }: Props) {
  const open = useOpenConversation(folder);
  const renderItem = useCallback<ListRenderItem<ChatConversationEntity>>(
    ({ item }) => <Row entity={item} onTap={open} />,
    [Row, open],
  );
  // `extraData` stands before the spread, so a caller can replace it; the props after the spread
  // override the caller's.
  return (
    <FlashList
      extraData={inWindow('')}
      {...list}
      keyExtractor={keyOf}
      maintainVisibleContentPosition={STAY_AT_OFFSET}
      showsVerticalScrollIndicator={false}
      ItemSeparatorComponent={Separator}
      renderItem={renderItem}
    />
  );
}

const styles = scaledStyles(() => ({
  line: {
    height: w(1),
    marginLeft: w(70),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: AppColors.greyF7,
  },
}));
