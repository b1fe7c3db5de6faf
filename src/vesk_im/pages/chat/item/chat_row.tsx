import { type ComponentType, memo } from 'react';
import { Text, View } from 'react-native';

import type { MessageStatusEnum } from '@/easy_im/entity/message_entity';
import type { MessageNode } from '@/easy_im/entity/message_node';
import { scaledStyles, sp, w } from '@/platform/screen';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import { AppColors } from '@/vesk_base/res/app_colors';

import { kindOf, type MessageKind } from '../model/message_kinds';
import type { ItemProps } from './item_frame';
import { ImItemGroupTipsWidget, ImItemWithdrawWidget } from './notice_items';
import { ImItemTextWidget, ImItemUnknownWidget } from './text_items';

/** The view for each kind of message. A kind without one shows as not supported. */
const ITEMS: Partial<Record<MessageKind, ComponentType<ItemProps>>> = {
  withdrawn: ImItemWithdrawWidget,
  text: ImItemTextWidget,
  groupTips: ImItemGroupTipsWidget,
};

interface ChatRowProps extends ItemProps {
  time: string | null;
  /** Entries change in place; these two tell when the row has to be drawn anew. */
  status: MessageStatusEnum | null;
  node: MessageNode | null;
}

/** One message with the time above it. Whatever else a view of it follows, it has to listen to by itself. */
export const ChatRow = memo(function ChatRow({ entry, time }: ChatRowProps) {
  const kind = kindOf(entry.messageEntity);
  if (!kind) return null;
  const Item = ITEMS[kind] ?? ImItemUnknownWidget;
  return (
    <View role="listitem" style={styles.row}>
      {!!time && <Text style={styles.time}>{time}</Text>}
      <ErrorBoundary key={kind} buildErrorView={() => <ImItemUnknownWidget entry={entry} />}>
        <Item entry={entry} />
      </ErrorBoundary>
    </View>
  );
});

const styles = scaledStyles(() => ({
  row: { paddingTop: w(24) },
  time: { marginBottom: w(16), color: AppColors.grey66, fontSize: sp(12), textAlign: 'center' },
}));
