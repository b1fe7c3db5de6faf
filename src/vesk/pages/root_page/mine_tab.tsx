import { Pressable, Text, View } from 'react-native';

import { w } from '@/platform/screen';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { Global } from '../../config/global';
import { GoLoginEvent, LoginOutEvent } from '../../event/login/session_events';
import { AppTheme } from '../../res/theme/app_theme';
import { UserViewModel } from '../../view_model/user_view_model';
import { NotBuiltView } from '@/vesk_base/router/not_built';

const logOut = async () => {
  await UserViewModel.instance.userLogout();
  VeskApplication.eventBus.fire(new LoginOutEvent());
};

/** The way into the session and out of it, until the personal centre is there. */
export function MineTab() {
  const name = useSelector(UserViewModel.instance, () => Global.getLocalUserAccount()?.name ?? null);
  const button = name
    ? { label: '退出登录', onPress: () => void logOut() }
    : { label: '登录', onPress: () => VeskApplication.eventBus.fire(new GoLoginEvent()) };
  return (
    <View style={{ flex: 1 }}>
      <NotBuiltView title={name ?? '我的'} />
      <Pressable accessibilityRole="button" style={{ padding: w(24) }} onPress={button.onPress}>
        <Text style={[AppTheme.theme16, { textAlign: 'center' }]}>{button.label}</Text>
      </Pressable>
    </View>
  );
}
