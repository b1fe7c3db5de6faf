import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { TouchWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { useChat } from '../chat_scope';

/** The buttons above the input bar of a chat with the customer service. */
export function CustomerServiceBar() {
  const { model, actions } = useChat();
  return (
    <View style={styles.bar}>
      <Button title="选择订单" onTap={() => actions.selectOrders()} />
      <Button title="人工客服" onTap={() => void model.customerService.openCustomerService()} />
    </View>
  );
}

const Button = ({ title, onTap }: { title: string; onTap: () => void }) => (
  <TouchWidget borderRadius={w(14)} onTap={onTap}>
    <View style={styles.button}>
      <Text style={styles.title}>{title}</Text>
    </View>
  </TouchWidget>
);

const styles = scaledStyles(() => ({
  bar: { flexDirection: 'row', alignItems: 'center', gap: w(8), height: w(48), paddingHorizontal: w(16) },
  button: {
    justifyContent: 'center',
    height: w(28),
    paddingHorizontal: w(12),
    borderRadius: w(14),
    backgroundColor: AppColors.white,
  },
  title: { color: AppColors.grey33, fontSize: sp(12) },
}));
