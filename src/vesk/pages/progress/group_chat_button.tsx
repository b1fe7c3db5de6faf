import { Pressable } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskIM } from '@/vesk_im/vesk_im';

import { R } from '../../res/r';

/** Leads from an app bar to the chat of a service. */
export function GroupChatButton({ imGroupId }: { imGroupId: string }) {
  const open = () => {
    if (imGroupId) void VeskIM.instance.enterServiceGroupConversation(imGroupId);
    else ToastUtil.showNegativeToast('暂未开启服务群');
  };
  return (
    <Pressable accessibilityRole="button" accessibilityLabel="服务群" onPress={open} style={styles.button}>
      {ImageUtil.loadAssetImage(R.assetsImagesMineIcBuildMsg, { width: w(20), height: w(20) })}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({ button: { paddingHorizontal: w(15), paddingVertical: w(12) } }));
