import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import {
  MessageModulePageStatusFactory,
  MessageModuleType,
} from '../../../widgets/message_module_page_status_factory';
import { NoticeRows } from '../notice_lists';
import type { ChatCommentAndReplyArg } from '../routes';
import { ChatCommentAndReplyItem } from './chat_comment_and_reply_item';
import { ChatCommentAndReplyViewModel } from './chat_comment_and_reply_view_model';
import { ReplyBox } from './reply_box';

const VEIL = '#00000080';

/** The comments that others have written on the user's content and comments. The user can reply to them here. */
export class ChatCommentAndReplyPage extends BaseScaffoldState<{ arg: ChatCommentAndReplyArg }> {
  private readonly model = new ChatCommentAndReplyViewModel(this.props.arg);

  override buildAppBar() {
    return <DimmingAppBar model={this.model} title={this.props.arg.showName} />;
  }

  override buildBody() {
    const type = MessageModuleType.comment_and_reply;
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => m.start()}
        pageStatusFactory={new MessageModulePageStatusFactory({ type, onRetry: () => this.model.initData() })}
        builder={m => (
          <AboveReplyBox model={m}>
            <NoticeRows model={m} Row={ChatCommentAndReplyItem} />
          </AboveReplyBox>
        )}
      />
    );
  }
}

function DimmingAppBar({ model, title }: { model: ChatCommentAndReplyViewModel; title: string }) {
  const isReplying = useSelector(model, it => it.keyboardEnabled);
  return <VeskAppBar title={title} backgroundColor={isReplying ? VEIL : undefined} />;
}

function AboveReplyBox({ model, children }: { model: ChatCommentAndReplyViewModel; children: ReactNode }) {
  const isReplying = useSelector(model, it => it.keyboardEnabled);
  return (
    <>
      <View style={styles.list}>
        {children}
        {isReplying && <View {...keepFocus} style={[StyleSheet.absoluteFill, styles.veil]} />}
      </View>
      {isReplying && <ReplyBox model={model} />}
    </>
  );
}

const styles = StyleSheet.create({ list: { flex: 1 }, veil: { backgroundColor: VEIL } });
