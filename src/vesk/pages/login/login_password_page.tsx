import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { LoginBottomWidget } from './login_bottom_widget';
import { FieldLine, LoginField, PhoneField } from './login_field';
import { LoginPage } from './login_page';
import { LoginPasswordViewModel } from './login_password_view_model';

export class LoginPasswordPage extends LoginPage<LoginPasswordViewModel> {
  protected override readonly model = new LoginPasswordViewModel();
  protected override readonly title = '密码登录';

  protected override get objection() {
    return this.model.password.trim() ? super.objection : '手机号或者密码不能为空';
  }

  protected override buildFields() {
    return (
      <>
        <PhoneField model={this.model} autoComplete="username" />
        <FieldLine />
        <PasswordField model={this.model} onSubmit={() => void this.login()} />
        <FieldLine />
      </>
    );
  }

  protected override buildBottom() {
    return (
      <LoginBottomWidget
        title="验证码登陆"
        iconPath={R.assetsImagesLoginIcLoginPassword}
        onTap={() => this.close()}
      />
    );
  }
}

const PasswordField = ({ model, onSubmit }: { model: LoginPasswordViewModel; onSubmit: () => void }) => (
  <LoginField
    label="密码"
    placeholder="请输入密码"
    secureTextEntry
    // Otherwise Android's keyboards start the password with a capital letter.
    autoCapitalize="none"
    autoComplete="current-password"
    clearable
    value={useSelector(model, it => it.password)}
    onChangeText={password => model.setPassword(password)}
    onSubmitEditing={onSubmit}
  />
);
