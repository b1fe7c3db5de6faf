/*
 * Connects the search bar, the view model and the list of results. Text from the bar goes to the
 * model, which waits, searches and then changes its state, and the provider in the body shows the
 * matching status or the rows.
 */
import { inWindow } from '@/platform/screen';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import {
  MessageModulePageStatusFactory,
  MessageModuleType,
} from '../../../widgets/message_module_page_status_factory';
import { ConversationRowsView } from '../conversation_rows_view';
import { ConversationSearchAppBar } from './conversation_search_app_bar';
import { ConversationSearchItem } from './conversation_search_item';
import { ConversationSearchViewModel } from './conversation_search_view_model';

export class ConversationSearchPage extends BaseScaffoldState {
  /**
   * One instance for the whole page, as the app bar is built outside the provider and reaches the
   * model through this field.
   */
  private readonly model = new ConversationSearchViewModel();

  override buildAppBar() {
    return (
      <ConversationSearchAppBar
        onChanged={text => this.model.searchSoon(text)}
        onEditingComplete={text => {
          this.closeKeyboard();
          // Takes the debounced path as well: this replaces the timer of the last key, so that
          // typing and submitting at once start one search, not two.
          this.model.searchSoon(text, { showToast: true });
        }}
        onCancel={() => {
          this.closeKeyboard();
          this.close();
        }}
      />
    );
  }

  override buildBody() {
    const { model } = this;
    // The keyword is passed as `extraData` because the highlight in a row depends on it as well as
    // on the entity. With `handled`, the first tap on a row opens it even while the keyboard is
    // up.
    return (
      <ProviderWidget
        model={model}
        pageStatusFactory={
          new MessageModulePageStatusFactory({
            type: MessageModuleType.conversation_search,
            // Repeats the latest keyword at once, without the pause used for typing.
            onRetry: () => void model.search(model.searchKeyWord),
          })
        }
        builder={m => (
          <ConversationRowsView
            Row={ConversationSearchItem}
            data={m.list}
            extraData={inWindow(m.searchKeyWord)}
            ListFooterComponent={BottomInset}
            keyboardDismissMode="on-drag"
            keyboardShouldPersistTaps="handled"
          />
        )}
      />
    );
  }
}
