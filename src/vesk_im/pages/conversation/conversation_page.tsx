import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { ConversationAppBar } from './conversation_app_bar';
import { ConversationList } from './conversation_list';
import { ConversationViewModel } from './conversation_view_model';
import { ConversationViewType } from './conversation_view_type';
import { ConversationItem } from './row/conversation_item';

/** All chats of a customer: the app's second tab, and a page of its own. */
export class ConversationPage extends BaseScaffoldState<{ isTab?: boolean }> {
  private readonly model = new ConversationViewModel();

  override get isPageObserver() {
    return !this.props.isTab;
  }

  override buildAppBar() {
    return <ConversationAppBar />;
  }

  override buildBody() {
    return <ConversationList model={this.model} Row={ConversationItem} folder="/im/conversation/private" />;
  }
}

/** The private chats, which the tab folds into one row. */
export class ConversationPrivateChatPage extends BaseScaffoldState {
  private readonly model = new ConversationViewModel(ConversationViewType.privateChat);

  override buildAppBar() {
    return <VeskAppBar title="私聊" />;
  }

  override buildBody() {
    return <ConversationList model={this.model} Row={ConversationItem} reachesBottom />;
  }
}
