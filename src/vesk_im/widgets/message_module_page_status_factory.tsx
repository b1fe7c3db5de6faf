/*
 * Supplies the empty view for the message lists, with a text and picture chosen by the type of
 * list. The type is fixed when the factory is created, and `fetchEmptyStatusWidget` uses it to
 * look up the entry in `EMPTY`. Everything else is inherited from `DefaultPageStatusFactory`,
 * which also receives `onRetry`.
 */
import { Pressable, StyleSheet } from 'react-native';

import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';

import { R } from '../res/r';

export enum MessageModuleType {
  conversation = 'MessageModuleType.conversation',
  system_notification = 'MessageModuleType.system_notification',
  conversation_search = 'MessageModuleType.conversation_search',
  intention_user = 'MessageModuleType.intention_user',
  like_and_collection = 'MessageModuleType.like_and_collection',
  comment_and_reply = 'MessageModuleType.comment_and_reply',
}

/**
 * The `Record` type makes the compiler demand an entry for each new `MessageModuleType`. Pictures
 * may be shared: `intention_user` and `comment_and_reply` use the one of `conversation`.
 */
const EMPTY: Record<MessageModuleType, [text: string, image: string]> = {
  [MessageModuleType.conversation]: ['暂无消息', R.libAssetsEmptyIcEmptyMessage],
  [MessageModuleType.system_notification]: [
    '您还没有任何系统消息～',
    R.libAssetsEmptyIcEmptySystemNotification,
  ],
  [MessageModuleType.conversation_search]: ['没有找到匹配结果', R.libAssetsEmptyIcEmptySearch],
  [MessageModuleType.intention_user]: ['您还没有任何意向用户～', R.libAssetsEmptyIcEmptyMessage],
  [MessageModuleType.like_and_collection]: ['暂无获赞与收藏消息哦～', R.libAssetsEmptyIcEmptySearch],
  [MessageModuleType.comment_and_reply]: ['暂无评论与回复', R.libAssetsEmptyIcEmptyMessage],
};

/** The loading, error and empty views of the module's lists. A tap on the empty view loads again. */
export class MessageModulePageStatusFactory extends DefaultPageStatusFactory {
  private readonly type: MessageModuleType;

  constructor({ onRetry, type }: { onRetry: () => void; type?: MessageModuleType }) {
    super({ onRetry });
    // Without a type, the list counts as the conversation list and shows its text.
    this.type = type ?? MessageModuleType.conversation;
  }

  override fetchEmptyStatusWidget() {
    const [text, image] = EMPTY[this.type];
    // The `Pressable` fills the page, so a tap beside the picture or text also retries.
    return (
      <Pressable accessibilityRole="button" onPress={this.onRetry} style={styles.page}>
        <CommonPageWrapper image={image} package="vesk_im" text={text} state={ViewState.empty} />
      </Pressable>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1 } });
