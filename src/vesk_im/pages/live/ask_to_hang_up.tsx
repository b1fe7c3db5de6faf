/*
 * Puts the question in a dialog without a title and returns what `showDialog` gives for it.
 * Confirming closes the dialog with true, and a tap beside it does not dismiss it, so the user has
 * to use the dialog itself.
 */
import { Text } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';

/** Whether the user really wants to end her talk with the host of a room. */
export const askToHangUp = () =>
  showDialog<boolean>(
    close => (
      <BaseDialog
        hiddenTitle
        child={<Text style={styles.question}>正在与主播在线连麦，确定结束与主播的沟通？</Text>}
        onPressed={() => close(true)}
      />
    ),
    { barrierDismissible: false },
  );

const styles = scaledStyles(() => ({
  question: {
    paddingHorizontal: w(20),
    textAlign: 'center',
    fontSize: sp(15),
    lineHeight: sp(22),
    color: AppColors.black11,
  },
}));
