import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import {
  MessageModulePageStatusFactory,
  MessageModuleType,
} from '../../../widgets/message_module_page_status_factory';
import { NoticeHistoryViewModel } from '../notice_history_view_model';
import { keyOfMessage, NoticeCards } from '../notice_lists';
import type { ChatSystemArg } from '../routes';
import { ChatSystemItem } from './chat_system_item';

/** The platform's notices about the user's orders, groups and applications. */
export class ChatSystemPage extends BaseScaffoldState<{ arg: ChatSystemArg }> {
  protected readonly type: MessageModuleType = MessageModuleType.system_notification;
  protected readonly timeGap: number = 16;

  private readonly model = new NoticeHistoryViewModel(this.props.arg);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title={this.props.arg.showName} />;
  }

  override buildBody() {
    const { type, timeGap } = this;
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => m.start()}
        pageStatusFactory={new MessageModulePageStatusFactory({ type, onRetry: () => this.model.initData() })}
        builder={m => (
          <NoticeCards
            model={m}
            keyOf={keyOfMessage}
            contentStyle={styles.content}
            renderCard={(message, index) => (
              <ChatSystemItem message={message} time={m.getMessageShowDateTime(index)} timeGap={timeGap} />
            )}
          />
        )}
      />
    );
  }
}

/** For the staff: notices about people who may become customers. */
export class ChatIntentionUserPage extends ChatSystemPage {
  protected override readonly type = MessageModuleType.intention_user;
  protected override readonly timeGap = 4;
}

const styles = scaledStyles(() => ({ content: { paddingTop: w(16) } }));
