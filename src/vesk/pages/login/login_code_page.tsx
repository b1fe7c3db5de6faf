/*
 * Lets the user sign in with a code that arrives by SMS. A tap on the fetch button checks the form
 * and starts the native captcha, whose outcome comes back later as an event. The token in that
 * event goes to the view model, which requests the SMS and runs the countdown that the fetch
 * button displays. Sending the finished form is left to the base class.
 */
import { Pressable, Text, View } from 'react-native';

import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { EventChannel, MethodChannel } from '@/platform/native/channel';
import { scaledStyles, sp, w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { OnePress } from '@/vesk_base/utils/one_press';
import { limitLength, PHONE_LENGTH, renewCode } from '@/vesk_base/utils/text_formatters';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { LoginBottomWidget } from './login_bottom_widget';
import { LoginCodeViewModel } from './login_code_view_model';
import { digits, FieldLine, LoginField, PhoneField } from './login_field';
import { LoginPage } from './login_page';

/**
 * Starting and answering are split: `start` is invoked on the method channel, while the solved
 * token is read from the event channel of the same name and not from the reply to `start`.
 */
const captcha = new MethodChannel('captcha');
const captchaResults = new EventChannel('captcha');

const CODE_LENGTH = 6;
const CODE = [digits, renewCode(CODE_LENGTH), limitLength(CODE_LENGTH)];

/** Signs in, or registers, with an SMS code. */
export class LoginCodePage extends LoginPage<LoginCodeViewModel> {
  protected override readonly model = new LoginCodeViewModel();
  protected override readonly title = '验证码登录';
  /**
   * Separate from the base class's `press`, so that starting the captcha and signing in don't
   * share one guard.
   */
  private readonly captchaPress = new OnePress();
  private stopListening?: Unsubscribe;

  /**
   * Listens for as long as the page lives, not per tap, since the event arrives independently of
   * the call that started the captcha. `dispose` ends the subscription before the base class
   * cleans up.
   */
  override initState() {
    super.initState();
    this.stopListening = captchaResults.listen(event => this.onData(event));
  }

  override dispose() {
    this.stopListening?.();
    super.dispose();
  }

  /** The server sends an SMS only after the captcha has been solved. */
  private readonly showCaptcha = async () => {
    // The phone number is checked here too because the resend button, unlike the first one, isn't
    // disabled by a short number. A tap during the countdown is dropped without a message.
    const { phone, canFetchCode } = this.model;
    if (!phone) return ToastUtil.show('请输入手机号');
    if (phone.length < PHONE_LENGTH) return ToastUtil.show('手机号错误，请重新输入');
    if (!canFetchCode) return;
    if (this.objection) return ToastUtil.show(this.objection);
    this.closeKeyboard();
    // The `catch` sits inside the guarded call, so a failed start ends in a toast. The caller
    // discards this promise and would not handle a rejection.
    await this.captchaPress.run(() => captcha.invoke('start').catch(error => this.onError(error)));
  };

  /**
   * An error wins over a token. An event with neither, such as one whose `validate` is an empty
   * string, is ignored, and no SMS is requested.
   */
  private onData(event: unknown) {
    const { validate, error } = event as Record<string, unknown>;
    if (error) this.onError(error);
    else if (typeof validate === 'string' && validate) void this.getLoginCode(validate);
  }

  private onError(error: unknown) {
    LogUtil.e(error);
    ToastUtil.showNegativeToast('加载验证码出现错误');
  }

  /**
   * The model reports success or failure by toast itself, so nothing is returned here. It reads
   * the phone number when the request is made, not when the captcha was started.
   */
  private async getLoginCode(validate: string) {
    this.showLoading();
    await this.model.sendSmsCodeFun(validate);
    this.hideLoading();
  }

  protected override buildFields() {
    return (
      <>
        <PhoneField model={this.model} autoComplete="tel" />
        <FieldLine />
        <View style={styles.row}>
          <CodeField model={this.model} onSubmit={() => void this.login()} />
          <FetchCodeButton model={this.model} onTap={() => void this.showCaptcha()} />
        </View>
        <FieldLine />
      </>
    );
  }

  protected override buildBottom() {
    return (
      <LoginBottomWidget
        title="密码登录"
        iconPath={R.assetsImagesLoginIcLoginCode}
        onTap={() => void NavigatorUtils.push('/loginPassword')}
      />
    );
  }
}

/**
 * A component of its own because `useSelector` is a hook and can't be called in the class method
 * `buildFields`. Submitting from the keyboard bypasses the disabled state of the sign-in button;
 * `signIn` checks the form again for that reason.
 */
const CodeField = ({ model, onSubmit }: { model: LoginCodeViewModel; onSubmit: () => void }) => (
  <LoginField
    label="验证码"
    placeholder="请输入验证码"
    keyboardType="number-pad"
    autoComplete="one-time-code"
    style={styles.code}
    formatters={CODE}
    value={useSelector(model, it => it.code)}
    onChangeText={code => model.setUserCode(code)}
    onSubmitEditing={onSubmit}
  />
);

function FetchCodeButton({ model, onTap }: { model: LoginCodeViewModel; onTap: () => void }) {
  const text = useSelector(model, it => it.fetchCodeText);
  const canFetchCode = useSelector(model, it => it.canFetchCode);
  const hasPhone = useSelector(model, it => it.phone.length === PHONE_LENGTH);
  // Must equal the text that `fetchCodeText` returns before the first code; if one is changed
  // alone, this button no longer appears. Afterwards the plain link takes over: at 42 seconds left
  // it reads "(42)秒重发" and is disabled, and below zero it reads "重发" and can be pressed.
  if (text === '获取验证码')
    return (
      <GradientBgButton
        title={text}
        width={w(88)}
        height={w(30)}
        fontSize={sp(12)}
        enabled={hasPhone}
        onTap={onTap}
      />
    );
  return (
    <Pressable accessibilityRole="button" disabled={!canFetchCode} style={styles.resend} onPress={onTap}>
      <Text style={canFetchCode ? AppTheme.theme13Med : AppTheme.grey3313}>{text}</Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center' },
  code: { flex: 1 },
  resend: { paddingVertical: w(12), paddingLeft: w(12) },
}));
