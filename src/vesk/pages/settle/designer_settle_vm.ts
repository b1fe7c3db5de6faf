import { ask } from '@/vesk_base/api/ask';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';
import { NotifyDesignerSettleInStatusChangedEvent } from '@/vesk_im/event/channel_event';

import { DesignerApplyApi, DesignerApplyDetailApi } from '../../api/settle/designer_apply_apis';
import { RegExpUtils } from '../../utils/regexp_utils';
import { DesignerCategoryEntity } from './designer_category_entity';

export class DesignerSettleVM extends SingleViewStateModel<DesignerCategoryEntity> {
  private readonly sending = new OnePress({ shutAfterSuccess: true });

  constructor(private readonly applyId: number) {
    super();
  }

  /** True while the application is being sent, and after the server has accepted it. */
  get isSent() {
    return this.sending.isTaken();
  }

  /** The form of the application. Never null while the page shows its content. */
  get categoryEntity() {
    return this.data!;
  }

  protected override async loadData() {
    const application = await this.answerOf(new DesignerApplyDetailApi(), { id: this.applyId });
    return (
      application && new DesignerCategoryEntity(application, () => this.notifyListeners({ refreshVM: false }))
    );
  }

  /** Checks the name and the WeChat id, and tells the user which one is invalid. */
  validateInput(): boolean {
    const { name, wx } = this.categoryEntity.applyEntity;
    const isName = name !== null && name.length >= 2 && RegExpUtils.isNameRegExp(name);
    const isWeChatId = wx !== null && wx.length >= 6;
    if (!isName || !isWeChatId)
      ToastUtil.showNegativeToast(isName ? '请输入正确的微信号' : '请输入正确的姓名');
    return isName && isWeChatId;
  }

  /** Sends the application, even if the page closes meanwhile. The event then refreshes the "mine" tab. */
  async designerApply(): Promise<boolean> {
    const apply = async () =>
      (await ask(new DesignerApplyApi(), { ...this.categoryEntity.applyEntity })).success;
    if (!(await this.sending.run(apply))) return false;
    VeskApplication.eventBus.fire(new NotifyDesignerSettleInStatusChangedEvent());
    return true;
  }
}
