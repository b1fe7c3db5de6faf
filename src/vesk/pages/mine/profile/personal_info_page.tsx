import type { ReactNode } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { MDivide } from '@/vesk_base/widgets/small_widgets';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { Global } from '../../../config/global';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import type { PersonalInfoArg } from '../routes';
import { useUser } from '../use_user';
import { EditPersonalVM } from './edit_personal_vm';
import { SexSheet, sexLabel } from './sex_sheet';

export class PersonalInfoPage extends BaseScaffoldState<{ arg: PersonalInfoArg }> {
  private readonly model = new EditPersonalVM(this.props.arg.bgImage);

  private async changeAvatar() {
    if (await this.model.mayChange('头像')) await this.model.updateAvatar();
  }

  private async toEditNickNamePage() {
    if (!(await this.model.mayChange('昵称'))) return;
    const nickName = Global.getLocalUserAccount()?.name ?? '';
    await NavigatorUtils.push('/editNickNamePage', { params: { nickName } });
    await this.model.getPersonalInfo();
  }

  private async showSexBottomSheet() {
    if (!(await this.model.mayChange('性别'))) return;
    const stored = Global.getLocalUserAccount()?.sex ?? null;
    const sex = await showModalBottomSheet<number>(close => <SexSheet sex={stored} close={close} />);
    if (sex !== null) await this.model.saveSex(sex);
  }

  override buildAppBar() {
    return <VeskAppBar title="个人资料" />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.checkCanUpdate()}
        builder={m => (
          <ScrollView>
            <Avatar onPress={() => this.changeAvatar()} />
            <View style={styles.band} />
            <Row title="昵称" onPress={() => this.toEditNickNamePage()}>
              <NickName />
            </Row>
            <MDivide margin={w(20)} color="#EDEDED" />
            <Row title="性别" onPress={() => this.showSexBottomSheet()}>
              <Sex />
            </Row>
            <MDivide margin={w(20)} color="#EDEDED" />
            <Row title="背景图" onPress={() => m.updateBgImage()}>
              <View style={styles.background}>
                {NetworkImageUtil.loadNetworkImage(m.bgImage, ofWidth(180))}
              </View>
            </Row>
          </ScrollView>
        )}
      />
    );
  }
}

function Avatar({ onPress }: { onPress: OnTap }) {
  const { isWorking, tap } = usePress(onPress);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="更换头像"
      {...working(isWorking)}
      style={styles.avatarPlace}
      onPress={tap}
    >
      <View style={styles.avatar}>
        {NetworkImageUtil.loadNetworkImage(useUser('avatar'), ofWidth(360))}
        {isWorking && <BusySpinner size={w(28)} color={AppColors.white} dims />}
      </View>
      <View style={styles.camera}>
        <Icon name={R.assetsImagesMineIcMineChangeAvatar} size={24} />
      </View>
    </Pressable>
  );
}

const NickName = () => (
  <Text numberOfLines={1} style={styles.value}>
    {useUser('name')}
  </Text>
);

const Sex = () => <Text style={styles.value}>{sexLabel(useUser('sex'))}</Text>;

/** A row that shows a spinner while its action is running. */
function Row({ title, onPress, children }: { title: string; onPress: OnTap; children: ReactNode }) {
  const { isWorking, tap } = usePress(onPress);
  return (
    <Pressable accessibilityRole="button" {...working(isWorking)} style={styles.row} onPress={tap}>
      <Text style={styles.title}>{title}</Text>
      {children}
      {isWorking ? (
        <Spinner size={w(16)} color={AppColors.grey99} />
      ) : (
        <Icon name={R.assetsImagesMineIcMore1} size={16} />
      )}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  avatarPlace: { alignSelf: 'center', marginTop: w(20), marginBottom: w(24) },
  avatar: { width: w(88), height: w(88), borderRadius: w(44), overflow: 'hidden' },
  camera: { position: 'absolute', right: w(5), bottom: 0 },
  band: { height: w(8), backgroundColor: AppColors.greyF7 },
  row: { flexDirection: 'row', alignItems: 'center', gap: w(5), padding: w(20) },
  title: { flexGrow: 1, flexShrink: 0, marginRight: w(16), color: AppColors.black11, fontSize: sp(15) },
  value: { flexShrink: 1, color: AppColors.grey99, fontSize: sp(14) },
  background: { width: w(63), height: w(34), borderRadius: w(3), overflow: 'hidden' },
}));
