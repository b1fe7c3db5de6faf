import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';

/** Asks the user to confirm the end of the conversation with a room's host. */
export const askToHangUp = () =>
  askToConfirm({
    text: '正在与主播在线连麦，确定结束与主播的沟通？',
    textStyle: { paddingHorizontal: w(20), color: AppColors.black11, fontSize: sp(15), lineHeight: sp(22) },
  });
