import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { tidOf } from '@/vesk_im/utils/person_ids';
import { VeskIM } from '@/vesk_im/vesk_im';

import { underAppBar } from '../../../factory/under_app_bar';
import type { DesignerHomeArg } from '../routes';
import { DesignerHomeVM } from './designer_home_vm';
import { HomeBody } from './home_body';
import { WorkerBottomBar } from './worker_bottom_bar';

/** The public page of a designer, a worker, an ordinary user or the official account. */
export class DesignerHomePage extends BaseScaffoldState<{ arg: DesignerHomeArg }> {
  private readonly model = new DesignerHomeVM(this.props.arg.userId);

  private async workerSingleChat() {
    const { userId, communicated, intention } = this.props.arg;
    const openChat = () => {
      const name = this.model.info?.nickName ?? '';
      void VeskIM.instance.enterC2CConversation(tidOf(userId), name, {
        msgData: intention && { ...intention },
      });
    };
    if (communicated || !intention) return openChat();
    this.showLoading({ afterDismiss: openChat });
    await this.model.markWorker(intention.params.intentionSheetId);
    this.hideLoading();
  }

  override buildBody() {
    const { userId, isShowSendMsg, isShowWorkerBottomBtn } = this.props.arg;
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={model => void model.initData()}
        pageStatusFactory={underAppBar(
          new DefaultPageStatusFactory({ onRetry: () => void this.model.loadPage() }),
        )}
        builder={model => (
          <>
            <HomeBody model={model} isShowSendMsg={isShowSendMsg} />
            {isShowWorkerBottomBtn && (
              <WorkerBottomBar workerId={userId} onChat={() => void this.workerSingleChat()} />
            )}
          </>
        )}
      />
    );
  }
}
