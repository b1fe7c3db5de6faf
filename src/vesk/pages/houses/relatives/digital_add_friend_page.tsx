import { Pressable, ScrollView, Text, View } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../../res/r';
import { AppDecoration } from '../../../res/theme/app_decoration';
import { AppTheme } from '../../../res/theme/app_theme';
import type { DigitalAddFriendArg } from '../routes';
import { PhoneBox, RelationList, RelationSelector } from './add_friend_fields';
import { DigitalAddFriendVM } from './digital_add_friend_vm';

/** Milliseconds for which the success message shows before the page closes. */
const CLOSING_DELAY = 2000;

/** The owner of a house adds a relative, who needs an account. */
export class DigitalAddFriendPage extends BaseScaffoldState<{ arg: DigitalAddFriendArg }> {
  private readonly model = new DigitalAddFriendVM(this.props.arg.estateId);

  /** Checks the number again when the app returns: the user may have left to ask the relative to sign up. */
  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'resumed') void this.model.checkPhone();
  }

  override buildAppBar() {
    return <VeskAppBar title="添加亲友" />;
  }

  override buildBg() {
    return (
      <View style={styles.ground}>
        {ImageUtil.loadAssetImage(R.assetsImagesDigitalHomeBgDigitalAddFriendPage, {
          width: '100%',
          height: Math.max(w(812), screen.height),
          fit: 'cover',
        })}
      </View>
    );
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.relationTypeRequest()}
        builder={m => (
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
            <View style={styles.titles}>
              <Text style={AppTheme.black1121Med}>添加亲友团</Text>
              <Text style={AppTheme.black1121Med}>一起打扮我们的家吧</Text>
            </View>
            {this.buildCard(m)}
            <Text style={styles.note}>* 添加亲友前，请先让您的亲友注册TerravoAPP</Text>
          </ScrollView>
        )}
      />
    );
  }

  private buildCard(model: DigitalAddFriendVM) {
    return (
      <View style={styles.card}>
        <View style={styles.logo}>
          {ImageUtil.loadAssetImage(R.assetsImagesDigitalHomeBgDigitalAddFriendLogo, {
            width: w(96),
            height: w(72),
          })}
        </View>
        <PhoneBox model={model} />
        {model.showRegTip && (
          <Text style={styles.tip}>抱歉，您的亲友尚未注册Terravo，请先联系您的亲友注册后再添加</Text>
        )}
        <RelationSelector model={model} />
        {/* High enough for the open `RelationList`: Android sends no touches to parts of a view outside its parent. */}
        <View style={styles.lower}>
          <View style={styles.buttons}>
            <Pressable accessibilityRole="button" style={styles.cancel} onPress={() => this.close()}>
              <Text style={AppTheme.grey3316}>取消</Text>
            </Pressable>
            <GradientBgButton
              title="确认添加"
              width={w(146)}
              height={w(44)}
              enabled={model.canAdd}
              onTap={() => this.add()}
            />
          </View>
          {model.isRelationListOpen && model.relationTypes.length > 0 && <RelationList model={model} />}
        </View>
      </View>
    );
  }

  private async add() {
    this.closeKeyboard();
    if (!(await this.model.relationAddRequest())) return;
    const timer = setTimeout(() => this.close(), CLOSING_DELAY);
    this.addStop(() => clearTimeout(timer));
  }
}

const styles = scaledStyles(() => ({
  // A short screen crops the sky at the top of the picture, not the houses at its bottom.
  ground: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden' },
  page: { padding: w(16), paddingTop: w(32) },
  titles: { gap: w(6), paddingLeft: w(8) },
  card: {
    marginTop: w(32),
    padding: w(20),
    paddingTop: w(40),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  logo: { position: 'absolute', top: w(-44), right: w(8) },
  tip: { ...AppTheme.orangeA94F12, marginTop: w(8) },
  lower: { minHeight: w(112) },
  buttons: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  cancel: {
    ...AppDecoration.whiteBorderEE0Point56,
    width: w(146),
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: AppColors.greyCC,
  },
  note: { ...AppTheme.theme12, marginTop: w(16), textAlign: 'center' },
}));
