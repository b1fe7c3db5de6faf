import { type ComponentType, memo } from 'react';
import { Text, View } from 'react-native';

import type { MessageStatusEnum } from '@/easy_im/entity/message_entity';
import type { MessageNode } from '@/easy_im/entity/message_node';
import { scaledStyles, sp, useScale, w } from '@/platform/screen';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { MessageKind } from '../../../entity/chat/message_types';
import { kindOf } from '../model/message_kinds';
import { ImItemSingleAudioVideoWidget } from './call_item';
import { ImItemFileWidget } from './file_item';
import type { ItemProps } from './item_frame';
import { ImItemGroupTipsWidget, ImItemWithdrawWidget } from './notice_items';
import { ImItemImageWidget, ImItemVideoWidget } from './picture_items';
import { ImItemCusCustomerQuestionWidget } from './questions_item';
import { ImItemCusTemplateMsgWidget } from './template_item';
import { ImItemTextWidget, ImItemUnknownWidget } from './text_items';
import { ImItemAudioWidget } from './voice_item';

const ITEMS: Record<MessageKind, ComponentType<ItemProps>> = {
  withdrawn: ImItemWithdrawWidget,
  text: ImItemTextWidget,
  image: ImItemImageWidget,
  video: ImItemVideoWidget,
  sound: ImItemAudioWidget,
  file: ImItemFileWidget,
  groupTips: ImItemGroupTipsWidget,
  call: ImItemSingleAudioVideoWidget,
  questions: ImItemCusCustomerQuestionWidget,
  template: ImItemCusTemplateMsgWidget,
  unknown: ImItemUnknownWidget,
};

interface ChatRowProps extends ItemProps {
  time: string | null;
  /** Entries are mutated in place, so a change of these two props makes the memoised row rerender. */
  status: MessageStatusEnum | null;
  node: MessageNode | null;
}

/** One message with the time above it. Memoised: the views inside have to subscribe to any other state they show. */
export const ChatRow = memo(function ChatRow({ entry, time }: ChatRowProps) {
  useScale();
  const kind = kindOf(entry.messageEntity);
  if (!kind) return null;
  const Item = ITEMS[kind];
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
