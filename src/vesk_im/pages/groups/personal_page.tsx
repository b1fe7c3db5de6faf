/*
 * Shows one person's profile from a view model that is made once per page and asked for the
 * details as soon as it is ready. The builder then draws the header, the cards and the error view
 * from the model's state, so each change the model announces passes through the same function.
 * Retrying runs the same request as the first load. Whether a message can be sent is decided by
 * the route's argument and not by the loaded profile.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { DefaultStatusPageError } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { TouchBtnWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import type { GroupMemberInfoResEntity, Roles } from '../../entity/group_member_entities';
import { R } from '../../res/r';
import { PersonalPageViewModel } from './personal_page_view_model';
import type { PersonalArg } from './routes';

/** A user's profile: the account as a customer, and the positions as a member of the staff. */
export class PersonalPage extends BaseState<{ arg: PersonalArg }> {
  /**
   * Built from the argument the page starts with and kept for its lifetime. An argument that
   * changed later would reach `canSendMessage` in `render`, but not the person whose profile is
   * loaded here.
   */
  private readonly model = new PersonalPageViewModel(this.props.arg);

  /**
   * The sections are separate conditions and not alternatives: a person with both roles gets the
   * account card and the list of positions. Until the reply arrives, and after a failure, `detail`
   * is null, so both role getters are false and neither section shows. The send button does not
   * wait for the profile.
   */
  override render() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => m.getGroupMemberInfo()}
        builder={m => (
          <View style={styles.page}>
            <Header detail={m.detail} onBack={() => this.close()} />
            {m.isCustomerRole && (
              <View style={[styles.card, styles.account]}>
                <Text style={styles.heading}>个人账号</Text>
                <Text style={styles.note}>{m.detail?.account}</Text>
              </View>
            )}
            <View style={styles.gap} />
            {m.hasFailed && <DefaultStatusPageError onRetry={() => void m.getGroupMemberInfo()} />}
            {m.isEmployeeRole && (
              <ScrollView contentContainerStyle={styles.positions}>
                {m.detail?.roles?.map((role, index) => (
                  <PositionItemWidget key={index} role={role} />
                ))}
              </ScrollView>
            )}
            {this.props.arg.canSendMessage && <SendBand onTap={() => void m.sendMessage()} />}
          </View>
        )}
      />
    );
  }
}

/**
 * Also drawn while `detail` is null: the avatar's box keeps its size and its pale fill, and the
 * name stays empty. Title, avatar and back button each add the top inset to their own offset, so
 * an inset of 44 puts the title at 44 + w(10). The header's height does not include the inset, so
 * a larger one moves the content down inside the same area.
 */
function Header({ detail, onBack }: { detail: GroupMemberInfoResEntity | null; onBack: () => void }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={styles.header}>
      <StatusBar barStyle="dark-content" />
      <View style={StyleSheet.absoluteFill}>
        {ImageUtil.loadAssetImage(R.libAssetsImBgImPersonal, {
          width: '100%',
          height: '100%',
          fit: 'fill',
          package: 'vesk_im',
        })}
      </View>
      <Text role="heading" style={[styles.title, { top: top + w(10) }]}>
        个人信息
      </Text>
      <View style={[styles.avatar, { marginTop: top + w(60) }]}>
        {detail && <ImAvatarWidget url={detail.avatar ?? ''} size={w(90)} />}
      </View>
      <Text numberOfLines={1} style={styles.name}>
        {detail?.nickName}
      </Text>
      <View style={[styles.back, { top: top + w(4) }]}>
        <TouchBtnWidget
          accessibilityLabel="返回"
          image={R.libAssetsImIcBack}
          package="vesk_im"
          width={w(40)}
          height={w(40)}
          onTap={onBack}
        />
      </View>
    </View>
  );
}

/**
 * `||` and not `??`, so that an empty introduction shows the dash as well as a missing one.
 */
const PositionItemWidget = ({ role }: { role: Roles }) => (
  <View style={styles.card}>
    <Text style={styles.heading}>{role.jobName}</Text>
    <Text style={styles.note}>{role.intro || '—'}</Text>
  </View>
);

/**
 * The inset is added to the padding, so the white band reaches the screen's edge while the button
 * stays above the system's area: an inset of 34 gives 34 + w(8).
 */
const SendBand = ({ onTap }: { onTap: () => void }) => (
  <View style={[styles.band, { paddingBottom: useSafeAreaInsets().bottom + w(8) }]}>
    <GradientBgButton title="发送消息" width={w(343)} height={w(44)} onTap={onTap} />
  </View>
);

/**
 * `page` must fill the screen, or the automatic margin of `band` would have no free space to push
 * it down. `overflow: 'hidden'` on `avatar` cuts the picture to the rounded corners.
 */
const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.greyF7 },
  header: { height: w(265), alignItems: 'center' },
  title: {
    position: 'absolute',
    color: AppColors.black,
    fontSize: sp(16),
    fontWeight: FontWeightExt.medium,
    lineHeight: w(28),
  },
  back: { position: 'absolute', left: 0 },
  avatar: {
    width: w(90),
    height: w(90),
    borderRadius: w(12),
    overflow: 'hidden',
    backgroundColor: '#FFFFFF80',
  },
  name: {
    margin: w(16),
    maxWidth: '90%',
    color: AppColors.grey33,
    fontSize: sp(16),
    fontWeight: FontWeightExt.medium,
  },
  card: { gap: w(8), padding: w(16), backgroundColor: AppColors.white },
  account: { height: w(92), justifyContent: 'center' },
  gap: { height: w(8) },
  positions: { gap: w(8), paddingBottom: w(8) },
  heading: { color: AppColors.grey33, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  note: { color: AppColors.grey99, fontSize: sp(13) },
  // At the bottom even while the positions are loading, so that it does not jump there when they arrive.
  band: { marginTop: 'auto', paddingTop: w(8), alignItems: 'center', backgroundColor: AppColors.white },
}));
