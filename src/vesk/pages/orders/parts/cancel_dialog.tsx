import { Text } from 'react-native';

import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';

import { AppTheme } from '../../../res/theme/app_theme';

/** Asks the user to confirm before an order is cancelled. `cancel` gets the function that closes the dialog. */
export function showCancelConfirmDialog(cancel: (close: () => void) => Promise<unknown>) {
  void showDialog(
    close => (
      <BaseDialog
        title="确认取消订单吗？"
        child={<Text style={AppTheme.grey6613}>取消订单后无法恢复哦～</Text>}
        onPressed={() => cancel(close)}
      />
    ),
    { barrierDismissible: false },
  );
}
