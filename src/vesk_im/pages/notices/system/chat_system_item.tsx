import { memo, useMemo } from 'react';
import { Text, View } from 'react-native';

import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { scaledStyles, sp, useScale, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { MessageTemplate } from '../../../entity/chat/cus_msg_template_base_entity';
import {
  CusMsgTemplateSystemCardEntity,
  type TemplateAction,
} from '../../../entity/chat/template_card_entities';
import { attempt, CustomMessageUtil } from '../../../utils/custom_message_util';
import { TemplateActionUtil } from '../../../utils/template_action_util';
import { SystemCard } from './system_card';

interface Props {
  message: MessageEntity;
  time: string | null;
  /** The space above the time, in the units of the design. */
  timeGap: number;
}

/** The contents of a notice; null if it has no template. `card` is null for templates other than `systemCard`. */
function resolve(message: MessageEntity) {
  const content = CustomMessageUtil.read(message);
  const filled = content && CustomMessageUtil.getCard(content);
  if (!filled) return null;
  const type = CustomMessageUtil.getCustomMessageType(content);
  const isCard = filled.template === MessageTemplate.systemCard;
  return attempt(() => ({
    type,
    card: isCard ? CusMsgTemplateSystemCardEntity.fromJson(filled.body) : null,
  }));
}

/** One notice with the time above it. */
export const ChatSystemItem = memo(function ChatSystemItem({ message, time, timeGap }: Props) {
  useScale();
  const notice = useMemo(() => resolve(message), [message]);
  if (!notice) return null;
  const onClick = (action: TemplateAction) => {
    if (action.type !== 'custom') TemplateActionUtil.handleTemplateAction(notice.type, action);
  };
  return (
    <View role="listitem">
      {!!time && <Text style={[styles.time, { marginTop: w(timeGap) }]}>{time}</Text>}
      {notice.card && <SystemCard card={notice.card} onClick={onClick} />}
    </View>
  );
});

const styles = scaledStyles(() => ({
  time: { marginBottom: w(4), color: AppColors.grey99, fontSize: sp(12), textAlign: 'center' },
}));
