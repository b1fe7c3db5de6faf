import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';

import { Global } from '../../config/global';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { openWebPage } from '../../utils/open_web_page';
import { Icon } from '../../widgets/icon';

interface Props {
  agreed: boolean;
  onAgreeChanged: (agreed: boolean) => void;
}

/** The consent that is required to sign in. It is stored, and stays checked after a logout. */
export function LoginPrivacyWidget({ agreed, onAgreeChanged }: Props) {
  const onPressAgreement = () => {
    void Global.setAgreeAgreement(!agreed);
    onAgreeChanged(!agreed);
  };
  const icon = agreed ? R.assetsImagesCommonIcCommonagreeProxy : R.assetsImagesCommonIcCommonAgreeNoselect;
  return (
    <View style={styles.line}>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel="我已完成阅读并同意隐私政策与用户注册协议"
        aria-checked={agreed}
        style={[styles.line, styles.consent]}
        onPress={onPressAgreement}
      >
        <Icon name={icon} size={14} />
        <Text style={AppTheme.grey9910}>{'  我已完成阅读并同意'}</Text>
      </Pressable>
      <Agreement text="隐私政策" title="Terravo隐私政策" webUrl="trv-protocol/privacy-policy.html" />
      <Agreement text="与用户注册协议" title="Terravo平台服务协议" webUrl="trv-protocol/protocol.html" />
    </View>
  );
}

const Agreement = ({ text, ...page }: { text: string; title: string; webUrl: string }) => (
  <Pressable
    accessibilityRole="link"
    accessibilityLabel={page.title}
    style={styles.link}
    onPress={() => void openWebPage({ ...page, isDarkTheme: true })}
  >
    <Text style={AppTheme.theme10}>{text}</Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
  // Rounding can make the text slightly wider than its room; with `wrap` it would move below the checkbox.
  consent: { flexWrap: 'nowrap', paddingVertical: w(8), paddingLeft: w(8) },
  link: { paddingVertical: w(8) },
}));
