import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';
import { useChat } from '../chat_scope';
import { bubbleBox, ITEM_LIMITS } from './bubble_styles';
import { ItemFrame, type ItemProps } from './item_frame';

/** A card with the questions that the customer service's chatbot can answer. */
export function ImItemCusCustomerQuestionWidget({ entry }: ItemProps) {
  const { model, actions } = useChat();
  const questions = useSelector(model, it => it.customerService.smartQuestionList);
  return (
    <ItemFrame entry={entry} isCenterMessage={false}>
      <View style={[bubbleBox(!!entry.messageEntity.self), styles.card]}>
        <Text style={styles.title}>猜你想要</Text>
        {questions?.map(({ id, question }) => (
          <Pressable
            key={id}
            accessibilityRole="button"
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            onPress={() => void (id !== null && actions.onCusCustomerQuestionClick(question ?? '', id))}
          >
            <Text style={styles.question}>{question}</Text>
            <ImIcon name={R.libAssetsImIcCusMsgCustomerRightArrow} size={16} />
          </Pressable>
        ))}
      </View>
    </ItemFrame>
  );
}

const styles = scaledStyles(() => ({
  card: { gap: w(12), width: w(ITEM_LIMITS.textMaxWidth), paddingVertical: w(12) },
  title: { color: AppColors.black11, fontSize: sp(16) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(8),
    padding: w(8),
    paddingLeft: w(16),
    borderRadius: w(4),
    backgroundColor: '#F9F9F9',
  },
  pressed: { backgroundColor: AppColors.greyEE },
  question: { flex: 1, color: imContext.primaryColor, fontSize: sp(14), fontWeight: FontWeightExt.medium },
}));
