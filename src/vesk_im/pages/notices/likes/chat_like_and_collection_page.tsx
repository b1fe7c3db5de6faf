import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import {
  MessageModulePageStatusFactory,
  MessageModuleType,
} from '../../../widgets/message_module_page_status_factory';
import { NoticeHistoryViewModel } from '../notice_history_view_model';
import { NoticeRows } from '../notice_lists';
import type { ChatLikeAndCollectionArg } from '../routes';
import { ChatLikeAndCollectionItem } from './chat_like_and_collection_item';

/** Notices about other users who have liked or collected the user's content. */
export class ChatLikeAndCollectionPage extends BaseScaffoldState<{ arg: ChatLikeAndCollectionArg }> {
  private readonly model = new NoticeHistoryViewModel(this.props.arg);

  override buildAppBar() {
    return <VeskAppBar title={this.props.arg.showName} />;
  }

  override buildBody() {
    const type = MessageModuleType.like_and_collection;
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => m.start()}
        pageStatusFactory={new MessageModulePageStatusFactory({ type, onRetry: () => this.model.initData() })}
        builder={m => <NoticeRows model={m} Row={ChatLikeAndCollectionItem} />}
      />
    );
  }
}
