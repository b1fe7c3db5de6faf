import { Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { ask } from '@/vesk_base/api/ask';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { imContext } from '@/vesk_im/im_context';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import { OrderDetailApi } from '../../api/orders/order_detail_apis';
import { PayGoChatEvent } from '../../event/orders/order_events';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { RootTab } from '../../view_model/root_view_model';
import { HomeDragOverlay } from '../home/live/home_drag_overlay';
import { floatDataOf } from './order_actions';
import type { PaySuccessArg } from './routes';

/** Opens after every payment that the server has confirmed. */
export class PaySuccessPage extends BaseScaffoldState<{ arg: PaySuccessArg }> {
  private async contactService() {
    const question = ask(new OrderDetailApi(), { orderId: this.props.arg.orderId });
    const reply = await underLoading(question, { tellsTimeout: true });
    if (!reply?.result || !this.mounted) return;
    this.close();
    VeskApplication.eventBus.fire(new PayGoChatEvent(floatDataOf(reply.result)));
  }

  private leave() {
    // A user who takes part in a live stream with audio or video goes back to its room.
    if (imContext.isLiveConnecting)
      return void NavigatorUtils.pushByName('/live/rollLivePage', { popCondition: () => true });
    this.props.arg.rootViewModel.changeIndex(RootTab.home);
    VeskIMApplication.instance.setNoHideDragLive = HomeDragOverlay.keepRoomOpen();
    NavigatorUtils.popUntil('/root');
  }

  override buildBody() {
    return (
      // Scrolls because the content is too high for the screen of an unfolded foldable phone.
      <ScrollView bounces={false} contentContainerStyle={styles.page}>
        <Receipt amount={this.props.arg.amount} />
        <Text style={styles.hint}>您已成功支付订单，您可以联系客服，由客服协助您完成后续的服务</Text>
        <GradientBgButton
          title="联系客服"
          width={w(198)}
          height={w(44)}
          onTap={() => void this.contactService()}
        />
        <Pressable accessibilityRole="button" style={styles.leave} onPress={() => this.leave()}>
          <Text style={AppTheme.black1116}>暂不联系</Text>
        </Pressable>
      </ScrollView>
    );
  }
}

function Receipt({ amount }: { amount: string }) {
  const { top } = useSafeAreaInsets();
  // A tall status bar pushes the white amount down; the picture must still reach below it.
  const height = Math.max(w(276), top + w(240));
  return (
    <View>
      <StatusBar barStyle="light-content" />
      {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomePayErrorBg, { width: w(375), height, fit: 'cover' })}
      <View style={[styles.receipt, { top: top + w(56) }]}>
        {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomePaySure, { width: w(92), height: w(92) })}
        <Text accessibilityRole="header" style={styles.text}>
          支付成功
        </Text>
        <Text style={styles.text}>￥{amount}</Text>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  page: { alignItems: 'center', gap: w(24), paddingBottom: w(24) },
  receipt: { position: 'absolute', left: 0, right: 0, alignItems: 'center', gap: w(8) },
  text: { color: AppColors.white, fontSize: sp(20), lineHeight: sp(24) },
  hint: { ...AppTheme.black1113, marginHorizontal: w(16), textAlign: 'center' },
  leave: {
    width: w(198),
    height: w(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#EBEBEB',
    borderRadius: w(6),
  },
}));
