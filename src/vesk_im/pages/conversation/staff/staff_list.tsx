/*
 * Puts a staff member's chats on the screen, either as a list inside another page or as the page
 * of private chats. `kind` selects a view model class and a folder route from one table, and
 * `ConversationList` draws the rows from that model.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { ConversationServiceTitleType as Kind } from '../../../config/vesk_im_config';
import { ConversationList } from '../conversation_list';
import { ConversationViewType } from '../conversation_view_type';
import { ConversationServiceItem } from './conversation_service_item';
import { QueueSizeWidget } from './queue_size_widget';
import {
  ConversationServiceLeftViewModel,
  ConversationServiceOneViewModel,
  ConversationServiceRightViewModel,
} from './staff_list_view_models';

/**
 * `as const` makes each entry a tuple, so that `StaffList` can take out a class and a route with
 * their exact types instead of a mix of both.
 */
const LISTS = {
  [Kind.advisory]: [ConversationServiceLeftViewModel, '/im/conversationServiceLeft/private'],
  [Kind.service]: [ConversationServiceRightViewModel, '/im/conversationServiceRight/private'],
  [Kind.message]: [ConversationServiceOneViewModel, '/im/conversationServiceOne/private'],
} as const;

/** One of the staff's three lists. Changes of its props after the mount have no effect. */
export function StaffList({ kind, viewType }: { kind: Kind; viewType?: ConversationViewType }) {
  const [Model, folder] = LISTS[kind];
  // Building the model in the state's initializer keeps it, and the rows it holds, across renders.
  const [model] = useState(() => new Model(viewType));
  return (
    <View style={styles.list}>
      <ConversationList
        model={model}
        Row={ConversationServiceItem}
        folder={folder}
        reachesBottom={viewType === ConversationViewType.privateChat}
        header={kind === Kind.advisory && <QueueSizeWidget />}
      />
    </View>
  );
}

/** The private chats of the staff, which a `StaffList` folds into one row. */
export class ConversationServicePrivateChatPage extends BaseScaffoldState<{ kind: Kind }> {
  override buildAppBar() {
    return <VeskAppBar title="私聊" />;
  }

  /**
   * The same `kind` gives the same model class as the list that leads here. Only the view type
   * differs: it also turns on `reachesBottom`, and the model starts no timer for waiting times.
   */
  override buildBody() {
    return <StaffList kind={this.props.kind} viewType={ConversationViewType.privateChat} />;
  }
}

const styles = scaledStyles(() => ({ list: { flex: 1, paddingTop: w(1) } }));
