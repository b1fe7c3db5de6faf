import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { clipboard } from '@/platform/device/clipboard';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { settings } from '../../../config/settings';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { Band } from '../band';

/** Explains to a new designer how to install the apps for designers. */
export function DesignerSubmitSuccess({ phone }: { phone: string }) {
  const phoneLine = <Text style={[styles.text, styles.phone]}>您的注册手机号：{phone}</Text>;
  return (
    <>
      <Band />
      <View style={styles.congratulation}>
        <Icon name={R.assetsImagesDesignerSettleIcSuccessed} size={40} />
        <Text style={styles.tipTitle}>恭喜您，已成功入驻Terravo平台设计师！</Text>
        <Text style={styles.tip}>已为您开通设计师服务工具账号，您可以选择以下方式操作安装使用</Text>
      </View>
      <Band />
      <Tool heading="服务工具1" name="Terravo服务者APP">
        <Step number={1}>
          <View style={styles.line}>
            <Text style={styles.text}>
              请前往应用市场搜索<Text style={styles.strong}> “</Text>
            </Text>
            <Icon name={R.assetsImagesDesignerSettleDesignerLogo} size={16} />
            <Text style={styles.text}>
              <Text style={styles.strong}>Terravo服务者” </Text>下载安装
            </Text>
          </View>
        </Step>
        <Step number={2}>
          <Text style={styles.text}>
            使用您的<Text style={styles.dark}>注册手机号+密码</Text>登录。
          </Text>
          {phoneLine}
        </Step>
      </Tool>
      <Band />
      <Tool heading="服务工具2" name="Terravo服务者PC端">
        <Step number={1}>
          <Text style={styles.text}>
            请复制以下链接至电脑端浏览器下载安装<Text style={styles.strong}>服务者PC端</Text>
          </Text>
          <Link system="Mac" logo={R.assetsImagesDesignerSettleIcMac} url={settings.providerClient.mac} />
          <Link
            system="Windows"
            logo={R.assetsImagesDesignerSettleIcWindows}
            url={settings.providerClient.windows}
          />
        </Step>
        <Step number={2}>
          <Text style={styles.text}>使用您的注册手机号+密码登录。</Text>
          {phoneLine}
          <Text style={styles.text}>登录密码我们将以短信形式发送给您，请注意查收</Text>
        </Step>
      </Tool>
    </>
  );
}

const Tool = ({ heading, name, children }: { heading: string; name: string; children: ReactNode }) => (
  <View style={styles.tool}>
    <Text accessibilityRole="header" style={styles.heading}>
      {heading}
    </Text>
    <View style={styles.chip}>
      <Text style={styles.chipText}>{name}</Text>
    </View>
    <View>{children}</View>
  </View>
);

/** A numbered step. A vertical line connects the first one to the second. */
const Step = ({ number, children }: { number: 1 | 2; children: ReactNode }) => (
  <View style={styles.step}>
    <View style={styles.rail}>
      <View style={styles.circle}>
        <Text style={styles.number}>{number}</Text>
      </View>
      {number === 1 && <View style={styles.joint} />}
    </View>
    <View style={[styles.stepBody, number === 1 && styles.firstBody]}>{children}</View>
  </View>
);

function Link({ system, logo, url }: { system: string; logo: string; url: string }) {
  const copy = () => clipboard.copy(url).then(() => ToastUtil.showPositiveToast('复制成功'), LogUtil.e);
  return (
    <View style={styles.link}>
      <View style={styles.line}>
        <Icon name={logo} size={14} />
        <Text style={[styles.text, styles.strong]}> {system}地址：</Text>
      </View>
      <View style={styles.address}>
        <Text style={[styles.text, styles.strong, styles.url]}>{url}</Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`复制${system}地址`}
          hitSlop={w(10)}
          style={styles.copy}
          onPress={() => void copy()}
        >
          <Text style={styles.copyText}>复制</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  congratulation: { alignItems: 'center', paddingTop: w(12), paddingBottom: w(16), paddingHorizontal: w(14) },
  tipTitle: { marginTop: w(7), color: AppColors.black11, fontSize: sp(14) },
  tip: { marginTop: w(3), color: AppColors.grey99, fontSize: sp(11.5), textAlign: 'center' },
  tool: { gap: w(16), padding: w(16) },
  heading: { color: AppColors.black11, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  chip: {
    alignSelf: 'flex-start',
    paddingHorizontal: w(10),
    paddingVertical: w(4),
    borderRadius: w(4),
    backgroundColor: AppColors.theme,
  },
  chipText: { color: AppColors.white, fontSize: sp(14) },
  step: { flexDirection: 'row', gap: w(8) },
  rail: { alignItems: 'center' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: w(18),
    height: w(18),
    borderRadius: w(9),
    backgroundColor: AppColors.theme,
  },
  number: { color: AppColors.white, fontSize: sp(12), fontWeight: FontWeightExt.medium },
  joint: { flex: 1, width: w(1), marginVertical: w(4), backgroundColor: AppColors.theme },
  stepBody: { flex: 1 },
  firstBody: { paddingBottom: w(22) },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  text: { color: AppColors.grey66, fontSize: sp(12), lineHeight: sp(12) * 1.6 },
  dark: { color: AppColors.black11 },
  strong: { color: AppColors.black11, fontWeight: FontWeightExt.medium },
  phone: { color: AppColors.theme },
  link: { marginTop: w(4) },
  address: { flexDirection: 'row', alignItems: 'center', gap: w(8) },
  url: { flexShrink: 1, minWidth: 0 },
  copy: {
    alignItems: 'center',
    justifyContent: 'center',
    width: w(28),
    height: w(16),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: AppColors.theme,
    borderRadius: w(2),
  },
  copyText: { color: AppColors.theme, fontSize: sp(10), lineHeight: sp(13) },
}));
