import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { ImConsts } from '../../../config/im_consts';
import { MessageTemplate } from '../../../entity/chat/cus_msg_template_base_entity';
import {
  CusMsgTemplateEvaluateEntity,
  CusMsgTemplateOrderEntity,
  CusMsgTemplateSideCardEntity,
  type TemplateAction,
} from '../../../entity/chat/template_card_entities';
import { EvaluateCard } from '../../../widgets/cards/evaluate_card';
import { OrderCard } from '../../../widgets/cards/order_card';
import { SideCard } from '../../../widgets/cards/side_card';
import { useChat } from '../chat_scope';
import { cardOf, type MessageCard } from '../model/message_card';
import { ItemFrame, type ItemProps } from './item_frame';
import { TextBubble } from './text_bubble';
import { ImItemUnknownWidget } from './text_items';

/** A message that contains only a type and values; the template of that type defines its layout. */
export function ImItemCusTemplateMsgWidget({ entry }: ItemProps) {
  const card = cardOf(entry.messageEntity);
  if (card.layout === MessageTemplate.sideCard && !card.body) return <ImItemUnknownWidget entry={entry} />;
  // The chatbot's answers are placed like a person's messages, not centred.
  const isCenterMessage = card.hasTemplate ? card.messageType !== 'group_customer_answer' : undefined;
  return (
    <ItemFrame entry={entry} isCenterMessage={isCenterMessage}>
      <Card entry={entry} card={card} />
    </ItemFrame>
  );
}

function Card({ entry, card: { messageType, layout, body } }: ItemProps & { card: MessageCard }) {
  const { actions } = useChat();
  const onClick = (action: TemplateAction) => void actions.onCusTemplateMsgClick(messageType, action);
  if (body instanceof CusMsgTemplateSideCardEntity) return <SideCard card={body} onClick={onClick} />;
  if (body instanceof CusMsgTemplateOrderEntity) return <OrderCard order={body} onClick={onClick} />;
  if (body instanceof CusMsgTemplateEvaluateEntity)
    return <EvaluateCard evaluation={body} onClick={onClick} />;
  if (body === null) return layout === MessageTemplate.evaluate ? ImConsts.errorWidget : null;
  switch (layout) {
    case MessageTemplate.notification:
      return <Text style={styles.notice}>{body}</Text>;
    case MessageTemplate.notificationBubble:
      return (
        <View style={styles.bubble}>
          <Text style={styles.bubbleText}>{body}</Text>
        </View>
      );
    case MessageTemplate.textBubble:
      return <TextBubble entry={entry} text={body} />;
    default:
      return null;
  }
}

const styles = scaledStyles(() => ({
  notice: { color: AppColors.grey66, fontSize: sp(12), textAlign: 'center' },
  bubble: {
    maxWidth: w(343),
    paddingHorizontal: w(16),
    paddingVertical: w(12),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
  },
  bubbleText: { color: AppColors.grey99, fontSize: sp(12) },
}));
