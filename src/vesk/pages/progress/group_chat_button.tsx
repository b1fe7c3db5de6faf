/*
 * Draws an icon button that enters the chat group with the given id, or shows a toast if the id is
 * empty. The id `GUEST` gets no special treatment here, so a caller has to leave the button out,
 * as `BuildProgressDetailPage` does.
 */
import { scaledStyles, w } from '@/platform/screen';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskIM } from '@/vesk_im/vesk_im';

import { R } from '../../res/r';
import { IconButton } from '../../widgets/icon';

/** The button in an app bar that opens the chat group of a service. */
export function GroupChatButton({ imGroupId }: { imGroupId: string }) {
  const open = () => {
    if (imGroupId) void VeskIM.instance.enterServiceGroupConversation(imGroupId);
    else ToastUtil.showNegativeToast('暂未开启服务群');
  };
  return (
    <IconButton
      label="服务群"
      name={R.assetsImagesMineIcBuildMsg}
      size={20}
      onPress={open}
      style={styles.button}
    />
  );
}

const styles = scaledStyles(() => ({ button: { paddingHorizontal: w(15), paddingVertical: w(12) } }));
