import { useSyncExternalStore } from 'react';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';

import { Global } from '../../config/global';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';

const followConfig = (listener: () => void) => Global.commonConfigSaved.listen(listener);

interface Props {
  onTap: () => void;
  title: string;
  iconPath: string;
}

/** The link to the other sign-in page, and the service's phone number for users who cannot sign in. */
export function LoginBottomWidget({ onTap, title, iconPath }: Props) {
  const { bottom } = useSafeAreaInsets();
  // At the app's first start, the configuration may arrive after this page has opened.
  const servicePhone = useSyncExternalStore(followConfig, Global.getAPPConfigPhone, Global.getAPPConfigPhone);
  return (
    <View style={[styles.column, { paddingBottom: bottom + w(24) }]}>
      <Pressable accessibilityRole="button" style={styles.button} onPress={onTap}>
        <Icon name={iconPath} size={44} />
        <Text style={AppTheme.grey3312}>{title}</Text>
      </Pressable>
      <Text style={AppTheme.grey9912}>境外客户无法登录请联系</Text>
      <Text style={AppTheme.grey9912}>{servicePhone}</Text>
    </View>
  );
}

const styles = scaledStyles(() => ({
  column: { alignItems: 'center', gap: w(4) },
  button: { alignItems: 'center', gap: w(8), marginBottom: w(20) },
}));
