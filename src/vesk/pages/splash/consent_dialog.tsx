import { Pressable, Text, View } from 'react-native';

import { appLife } from '@/platform/app/app_life';
import { w } from '@/platform/screen';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';

import { Global, PrivacyAgreementStatus } from '../../config/global';
import { AppTheme } from '../../res/theme/app_theme';

const NEW_USER =
  '您在使用Terravo登录、注册前，请认真阅读并充分理解相关用户服务协议及隐私政策。' +
  '当您点击同意相关条款，并开始使用产品或服务，即表示您已理解并同意该条款。';

const UPDATE =
  '【特别提示】尊敬的Terravo平台会员：我们对《Terravo平台隐私政策》进行了更新。' +
  '本次更新我们做出了诸多有利于保护您个人信息的调整，请仔细阅读条款（尤其是加粗划线的内容）' +
  '并确定了解我们对您个人信息的处理规则。阅读过程中，如您有任何疑问，可联系我们的客服咨询，' +
  '如您不同意协议中的任何条款，您应立即停止访问Terravo平台。';

const LINKS = [
  { title: 'Terravo平台服务协议', webUrl: 'trv-protocol/protocol.html' },
  { title: 'Terravo隐私政策', webUrl: 'trv-protocol/privacy-policy.html' },
];

/**
 * Asks the user to accept the current version of the privacy policy. A refusal exits the app; if the system keeps it
 * running, the dialog opens again. Returns false if something else has closed the dialog.
 */
export async function askForConsent(
  openPage: (page: { title: string; webUrl: string }) => void,
): Promise<boolean> {
  const status = Global.isAgreePrivacyAgreement();
  if (status === PrivacyAgreementStatus.none) return true;
  const notice = status === PrivacyAgreementStatus.update ? UPDATE : NEW_USER;
  for (;;) {
    const answer = await ask(notice, openPage);
    if (answer === 'cleared') return false;
    if (answer === 'accepted') break;
    appLife.exit();
  }
  void Global.setAgreePrivacyAgreement(Global.agreePrivacyAgreementVersion);
  return true;
}

async function ask(notice: string, openPage: (page: { title: string; webUrl: string }) => void) {
  let answer: 'accepted' | 'refused' | 'cleared' = 'cleared';
  await showDialog(
    close => (
      <BackGuard onWillPop={() => false}>
        <BaseDialog
          title="Terravo隐私政策和使用条款"
          cancel="不同意"
          determine="同意"
          onCancel={() => (answer = 'refused')}
          onPressed={() => {
            answer = 'accepted';
            close();
          }}
          child={
            <View style={{ marginHorizontal: w(16), gap: w(12) }}>
              <Text style={AppTheme.grey6613Height16}>{notice}</Text>
              {LINKS.map(link => (
                <Pressable key={link.title} accessibilityRole="link" onPress={() => openPage(link)}>
                  <Text style={AppTheme.theme13}>《{link.title}》</Text>
                </Pressable>
              ))}
            </View>
          }
        />
      </BackGuard>
    ),
    { barrierDismissible: false },
  );
  return answer;
}
