import type { ReactNode } from 'react';

import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import { MessageModulePageStatusFactory } from '../../widgets/message_module_page_status_factory';
import type { BaseConversationViewModel } from './base_conversation_view_model';
import { ConversationRowsView } from './conversation_rows_view';
import type { FolderRoute } from './routes';
import type { RowView } from './row/conversation_item';
import { NetworkTipsWidget, NotifyTipsWidget } from './tips_widgets';

interface Props {
  model: BaseConversationViewModel;
  Row: RowView;
  folder?: FolderRoute;
  /** Shown between the tips and the rows. */
  header?: ReactNode;
  /** True on a page without a tab bar: the list reaches the bottom edge of the screen. */
  reachesBottom?: boolean;
}

/** The body of every page that lists chats. */
export const ConversationList = ({ model, header, reachesBottom, ...rows }: Props) => (
  <>
    <NetworkTipsWidget />
    <NotifyTipsWidget />
    {header}
    <ProviderWidget
      model={model}
      onModelReady={m => void m.start()}
      pageStatusFactory={new MessageModulePageStatusFactory({ onRetry: () => void model.initData() })}
      builder={m => (
        <SmartRefresher
          reachesBottom={reachesBottom}
          controller={m.refreshController}
          onRefresh={() => m.refresh()}
        >
          <ConversationRowsView {...rows} data={m.list} />
        </SmartRefresher>
      )}
    />
  </>
);
