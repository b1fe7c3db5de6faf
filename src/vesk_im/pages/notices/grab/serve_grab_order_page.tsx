import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { GrabOrderReqEntity } from '../../../entity/grab_order_entities';
import { imContext } from '../../../im_context';
import { MessageModulePageStatusFactory } from '../../../widgets/message_module_page_status_factory';
import { NoticeCards } from '../notice_lists';
import type { GrabOrderArg } from '../routes';
import { ServeGrabOrderItem } from './serve_grab_order_item';
import { ServeGrabOrderViewModel } from './serve_grab_order_view_model';

const keyOf = ({ id }: GrabOrderReqEntity) => String(id);

/** The orders that the staff can take, first come, first served. */
export class ServeGrabOrderPage extends BaseScaffoldState<{ arg: GrabOrderArg }> {
  private readonly model = new ServeGrabOrderViewModel(this.props.arg);
  private questionnairesAsked = 0;

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title={this.props.arg.showName} />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => m.start()}
        pageStatusFactory={new MessageModulePageStatusFactory({ onRetry: () => this.model.initData() })}
        builder={m => (
          <NoticeCards
            model={m}
            keyOf={keyOf}
            contentStyle={styles.content}
            renderCard={order => (
              <ServeGrabOrderItem
                order={order}
                onGrab={() => void this.confirmGrab(order)}
                onQuestionnaire={() => void this.openQuestionnaire(order)}
              />
            )}
          />
        )}
      />
    );
  }

  private async confirmGrab(order: GrabOrderReqEntity) {
    const question = {
      title: '您确定抢单吗？',
      text: '请仔细阅读服务需求再抢单，避免影响您在平台的信誉度～',
      textStyle: styles.warning,
    };
    if (await askToConfirm(question)) await this.model.goGrabOrder(order);
  }

  private async openQuestionnaire({ questionnaireRecordId, answerId }: GrabOrderReqEntity) {
    if (questionnaireRecordId === null || answerId === null)
      return ToastUtil.showNegativeToast('暂无需求问卷');
    const run = ++this.questionnairesAsked;
    let url: string | null = null;
    this.showLoading({
      afterDismiss: () => void (url && imContext.onWebViewUrlClick?.(url, '需求问卷', true)),
    });
    url = await this.model.getGrabOrderQuestionnaireUrl(questionnaireRecordId, answerId);
    // The user may have closed the overlay and asked for another questionnaire, which the overlay now belongs to.
    if (run === this.questionnairesAsked) this.hideLoading();
  }
}

const styles = scaledStyles(() => ({
  content: { paddingTop: w(32), paddingBottom: w(12) },
  warning: { paddingHorizontal: w(24), fontSize: sp(12) },
}));
