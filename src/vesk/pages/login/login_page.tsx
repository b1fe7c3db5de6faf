/*
 * Holds what the sign-in pages share: the layout, the agreement check and the sending of the form.
 * A subclass supplies the model, the title, the fields and the bottom link. The button and a
 * subclass's keyboard submit both go through `login`, which checks the form, waits for the model's
 * reply and returns to the root page on success. Acceptance of the agreement is kept in `Global`,
 * outside the model, so the page has to be updated explicitly when it changes.
 */
import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { Global } from '../../config/global';
import { AppTheme } from '../../res/theme/app_theme';
import { LoginPrivacyWidget } from './login_privacy_widget';
import type { LoginViewModel } from './login_view_model';

/** The base of the two sign-in pages. */
export abstract class LoginPage<M extends LoginViewModel> extends BaseScaffoldState {
  /**
   * Set by the subclass's field initialisers, which run after those of this class. Don't read
   * `model` or `title` in an initialiser or constructor here; they would still be undefined.
   */
  protected abstract readonly model: M;
  protected abstract readonly title: string;
  private readonly press = new OnePress();

  protected abstract buildFields(): ReactNode;
  /** The link to the other sign-in page. */
  protected abstract buildBottom(): ReactNode;

  /** The message for the user if the form cannot be sent yet, or null. */
  protected get objection(): string | null {
    return Global.isAgreeAgreement() ? null : '请勾选服务协议!';
  }

  /**
   * An arrow function keeps `this` when it is passed on as a callback. All attempts share the one
   * `press`, whichever control they come from.
   */
  protected readonly login = () => this.press.run(() => this.signIn());

  /**
   * An incomplete form is ignored silently, which matters for submits from the keyboard; a missing
   * agreement gets a message. If the model's `login` rejects, the overlay is still hidden, but the
   * steps after it are skipped.
   */
  private async signIn() {
    if (!this.model.loginEnabled) return;
    if (this.objection) return ToastUtil.show(this.objection);
    this.showLoading();
    // Continue after the reply and not in the overlay's `afterDismiss`, since the overlay may time out before.
    const isSignedIn = await this.model.login().finally(() => this.hideLoading());
    if (!isSignedIn) return;
    // The page may have been closed during the request. Popping then would close pages the user
    // has opened since, so just the toast is shown.
    if (this.mounted) NavigatorUtils.popUntil('/root');
    ToastUtil.showPositiveToast('登录成功');
  }

  /** Updates the check box: the user may have accepted the agreement on the other sign-in page. */
  override didPopNext() {
    super.didPopNext();
    this.update();
  }

  override buildAppBar() {
    return <VeskAppBar title="" />;
  }

  /**
   * `keyboardShouldPersistTaps` lets a tap on a button work while the keyboard is open; by default
   * the first tap would merely close the keyboard.
   */
  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        builder={model => (
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
            <View style={styles.form}>
              <Text accessibilityRole="header" style={[AppTheme.grey3330Bold, styles.title]}>
                {this.title}
              </Text>
              {this.buildFields()}
              <LoginButton model={model} onTap={() => void this.login()} />
              <LoginPrivacyWidget agreed={Global.isAgreeAgreement()} onAgreeChanged={() => this.update()} />
            </View>
            {this.buildBottom()}
          </ScrollView>
        )}
      />
    );
  }
}

function LoginButton({ model, onTap }: { model: LoginViewModel; onTap: () => void }) {
  const enabled = useSelector(model, it => it.loginEnabled);
  return (
    <View style={[styles.button, enabled && styles.shadow]}>
      <GradientBgButton title="登录/注册" height={w(44)} enabled={enabled} onTap={onTap} />
    </View>
  );
}

/**
 * `flexGrow` with `space-between` pushes the bottom link to the lower edge on a tall screen, yet
 * lets the content scroll when it doesn't fit.
 */
const styles = scaledStyles(() => ({
  page: { flexGrow: 1, justifyContent: 'space-between' },
  form: { padding: w(24), paddingTop: w(20) },
  title: { marginBottom: w(32) },
  button: { marginVertical: w(24), borderRadius: w(6) },
  shadow: { boxShadow: '0 4px 12px #35C4C44D' },
}));
