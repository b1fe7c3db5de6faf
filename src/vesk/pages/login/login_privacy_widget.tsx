import { Pressable, StyleSheet, Text, View } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { Global } from '../../config/global';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { openWebPage } from '../../utils/open_web_page';

interface Props {
  agreed: boolean;
  onAgreeChanged: (agreed: boolean) => void;
}

/** The consent without which nobody signs in. It outlives the session. */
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
        style={[styles.line, { paddingVertical: w(8), paddingLeft: w(8) }]}
        onPress={onPressAgreement}
      >
        {ImageUtil.loadAssetImage(icon, { width: w(14), height: w(14) })}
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
    style={{ paddingVertical: w(8) }}
    onPress={() => void openWebPage({ ...page, isDarkTheme: true })}
  >
    <Text style={AppTheme.theme10}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
});
