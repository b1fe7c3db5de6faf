/*
 * Shows strips of advice for a lost connection and for notifications that are not permitted.
 * `NetworkTipsWidget` writes the state of the phone's network to the shared `ConnectNotifier`, and
 * both widgets read it from there through `useIsCut`. The offline strip takes precedence: while it
 * shows, the other one hides.
 */
import { useEffect, useState } from 'react';
import { Linking, Pressable, Text, View } from 'react-native';

import { appLife } from '@/platform/app/app_life';
import { connectivity } from '@/platform/device/connectivity';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { ConnectNotifier } from '../../view_model/connect_notifier';
import { ImIcon } from '../../widgets/im_icon';

/**
 * Compares with `false` itself, so a state that is not known yet would not count as offline.
 */
const useIsCut = () => useSelector(ConnectNotifier.instance, it => it.isConnected === false);

/** Shows that the phone is offline. The phone itself knows that sooner than the message service. */
export function NetworkTipsWidget() {
  // The arrow function returns what `listen` returns, so that React ends the subscription on
  // unmount.
  useEffect(() => connectivity.listen(it => void (ConnectNotifier.instance.isConnected = it !== 'none')), []);
  return useIsCut() && <Strip text="当前网络不可用，请检查您的网络设置～" />;
}

/** While notifications are not permitted, offers to open the system's settings. */
export function NotifyTipsWidget() {
  // Starts as permitted, so that the strip does not flash up before the first check has answered.
  const [isPermitted, setPermitted] = useState(true);
  // The permission is granted outside the app, so it is checked again at each return to it. A
  // check that fails is logged and leaves the last answer in place.
  useEffect(() => {
    const check = () =>
      void PermissionUtil.check(PermissionGroup.notification, false).then(setPermitted, LogUtil.e);
    check();
    return appLife.listen(state => state === 'resumed' && check());
  }, []);

  // The hook has to stand first: behind `isPermitted ||` it would be skipped in some renders,
  // which breaks React's order of hooks.
  if (useIsCut() || isPermitted) return null;
  return (
    <Pressable accessibilityRole="button" onPress={() => void Linking.openSettings().catch(LogUtil.e)}>
      <Strip text="点击开启消息通知，不再错过重要消息" hasArrow />
    </Pressable>
  );
}

const Strip = ({ text, hasArrow = false }: { text: string; hasArrow?: boolean }) => (
  <View style={styles.strip}>
    <ImIcon name={R.libAssetsImIcConversationNoNetworkWarning} size={16} />
    <Text style={styles.text}>{text}</Text>
    {hasArrow && <ImIcon name={R.libAssetsImIcCusMsgRightArrow} size={14} />}
  </View>
);

const styles = scaledStyles(() => ({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(8),
    height: w(40),
    paddingHorizontal: w(16),
    backgroundColor: '#FFF1F0',
  },
  text: { flex: 1, color: AppColors.grey66, fontSize: sp(13) },
}));
