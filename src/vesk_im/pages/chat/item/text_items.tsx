import { Text, View } from 'react-native';

import { TextMessageNode } from '@/easy_im/entity/message_node';
import { scaledStyles, sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { UNSUPPORTED } from '../../../entity/chat/message_types';
import { bubbleBox } from './bubble_styles';
import { ItemFrame, type ItemProps } from './item_frame';
import { TextBubble } from './text_bubble';

export function ImItemTextWidget({ entry }: ItemProps) {
  const { node } = entry.messageEntity;
  return (
    <ItemFrame entry={entry}>
      <TextBubble entry={entry} text={(node instanceof TextMessageNode && node.content) || ''} />
    </ItemFrame>
  );
}

export function ImItemUnknownWidget({ entry }: ItemProps) {
  const isOwn = !!entry.messageEntity.self;
  return (
    <ItemFrame entry={entry}>
      <View style={bubbleBox(isOwn)}>
        <Text style={[styles.unknown, isOwn && styles.own]}>{UNSUPPORTED}</Text>
      </View>
    </ItemFrame>
  );
}

const styles = scaledStyles(() => ({
  unknown: { color: AppColors.grey33, fontSize: sp(16), lineHeight: sp(22) },
  own: { color: AppColors.white },
}));
