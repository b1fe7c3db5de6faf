/*
 * Holds the text parts of a chat row: name, time, unread number and preview of the last message.
 * Each part selects a finished value from the entity through `useRowValue` and renders just that.
 * The preview is the longest path: `previewOf` finds the text, the widget shortens it and joins
 * its lines, `spans` turns it into styled pieces, and `StateLabel` puts a draft or sending state
 * in front.
 */
import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { scaledStyles, sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

import type { ChatConversationEntity } from '../../../entity/chat/chat_conversation_entity';
import { ConversationUtil } from '../../../utils/conversation_util';
import { CustomerConversationMessageUtil } from '../../../utils/customer_conversation_message_util';
import { lastMessageOf } from '../../../utils/im/unsent_messages';
import { CustomSpecialTextSpanBuilder } from '../../../widgets/special_text/custom_special_text_span_builder';
import { RedDotWidget } from './red_dot_widget';
import { useRowValue } from './use_row_value';

interface Props {
  entity: ChatConversationEntity;
}

/** Maximum characters of a preview. More never fit on a line, even of emoji, whose names have several characters. */
const LONGEST_PREVIEW = 160;

/**
 * One builder serves all previews, with link recognition switched off.
 */
const spans = new CustomSpecialTextSpanBuilder({ recognizeLinks: false });

/** The name of a chat. `children` replaces the plain text, for example with one whose keyword is highlighted. */
export function ConversationNameWidget({ entity, children }: Props & { children?: ReactNode }) {
  const name = useRowValue(() => entity.showName);
  return (
    <Text numberOfLines={1} style={styles.name}>
      {children ?? name}
    </Text>
  );
}

export function ConversationLastMsgTimeWidget({ entity }: Props) {
  const time = useRowValue(() => ConversationUtil.getConversationLastMessageShowTime(entity.conversation));
  return <Text style={styles.time}>{time}</Text>;
}

export function ConversationUnreadWidget({ entity }: Props) {
  return <RedDotWidget count={useRowValue(() => entity.conversation?.unreadCount)} />;
}

/** The preview of the last message. Renders nothing without a message, so that the name is centred in the row. */
export function ConversationLastMsgContentWidget({ entity }: Props) {
  // The text is cut inside the selector, so a change beyond the limit leaves the selected value
  // equal, and the steps below handle at most 160 characters.
  const preview = useRowValue(() => previewOf(entity).slice(0, LONGEST_PREVIEW));
  const isEmpty = useRowValue(() => !lastMessageOf(entity.conversation));
  // Both conditions are needed: a customer service chat that has no conversation yet has no
  // message either, but `previewOf` still gives it a greeting.
  if (isEmpty && !preview) return null;
  // A run of line breaks becomes one space, so "a\r\n\nb" reads "a b". Otherwise the single
  // visible line would end at the first break.
  return (
    <Text numberOfLines={1} style={styles.preview}>
      <StateLabel entity={entity} />
      {spans.build(preview.replace(/[\r\n]+/g, ' '), styles.preview)}
    </Text>
  );
}

/**
 * The order of the checks is the priority: a draft hides the state of the last message, so a
 * failed message in a chat with a draft shows only the draft label. Any other status gives false,
 * which renders nothing. Both values are selected before the first return to keep the order of
 * hooks.
 */
function StateLabel({ entity }: Props) {
  const hasDraft = useRowValue(() => !!entity.conversation?.draftText);
  const status = useRowValue(() => lastMessageOf(entity.conversation)?.status);
  if (hasDraft) return <Text style={styles.warning}>[草稿] </Text>;
  if (status === MessageStatusEnum.Sending) return <Text style={styles.sending}>[发送中] </Text>;
  return status === MessageStatusEnum.SendFail && <Text style={styles.warning}>[发送失败] </Text>;
}

/**
 * The greeting depends on the group ID of the row, since there is no conversation to ask. As soon
 * as one exists, its own content is shown.
 */
function previewOf(row: ChatConversationEntity): string {
  if (!row.conversation && CustomerConversationMessageUtil.isUserCustomerConversation(row.imGroupId))
    return '您有问题可在此咨询在线客服';
  return ConversationUtil.getConversationLastMessageShowContent(row.conversation, {
    isPrivateChatFolder: row.isPrivateChatPolymerization,
    showTimeout: row.isShowCommunicationTimeout,
    unReplyTime: row.unReplyTime,
  });
}

const styles = scaledStyles(() => ({
  name: { color: AppColors.black11, fontSize: sp(15), lineHeight: sp(20), fontWeight: FontWeightExt.medium },
  preview: { height: sp(20), color: AppColors.grey99, fontSize: sp(12), lineHeight: sp(20) },
  time: { height: sp(14), color: AppColors.greyBB, fontSize: sp(11), lineHeight: sp(14) },
  warning: { color: '#FF3B30' },
  sending: { color: AppColors.grey66 },
}));
