import { FlatList } from 'react-native';

import { inWindow } from '@/platform/screen';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import { Global } from '../../config/global';
import type { CommentEntity } from '../../entity/comments/comment_entity';
import { KeyboardTextEventBus, type KeyboardType } from '../../event/comments/comment_events';
import { openProfile } from '../../utils/open_profile';
import { whenSignedIn } from '../../utils/when_signed_in';
import { PlayerOrder } from '../videos/player_order';
import type { CommentAndReplyVM } from './comment_and_reply_vm';
import { CommentItemWidget } from './comment_item_widget';
import type { CommentThread } from './comment_thread';
import { offerToDelete } from './delete_comment';
import { showKeyboardUpPage } from './keyboard_up_page';

interface Props<M extends CommentThread> {
  model: M;
  keyboardType: KeyboardType;
  /** Pauses or resumes the video behind the comments. */
  onPlayerOrder?: (order: PlayerOrder) => void;
}

const keyOf = ({ id }: CommentEntity, index: number) => String(id ?? `at ${index}`);

/** The actions on comments, shared by the page of a case and the full list. */
abstract class CommentList<P extends Props<CommentThread>> extends BaseState<P> {
  private draft = '';

  override get isPageObserver() {
    return false;
  }

  override initState() {
    this.on(KeyboardTextEventBus, event => {
      if (event.isFor(this.props.model.caseId)) this.draft = event.content;
    });
  }

  protected buildItem(comment: CommentEntity, key?: string) {
    return (
      <CommentItemWidget
        key={key}
        entity={comment}
        avatarOnTap={it => this.openWriter(it)}
        replyOnTap={it => whenSignedIn(() => this.reply(it))}
        deleteOnLongPress={it => whenSignedIn(() => this.delete(it))}
        expandOnTap={() => void this.expand(comment)}
        closeOnTap={() => this.props.model.closeSecondComment(comment)}
      />
    );
  }

  private async expand(comment: CommentEntity) {
    this.showLoading();
    await this.props.model.secondList(comment);
    this.hideLoading();
  }

  private reply({ id, nickname }: CommentEntity) {
    void showKeyboardUpPage({
      caseId: this.props.model.caseId,
      hintText: `回复 ${nickname ?? ''}：`,
      pendingText: this.draft,
      keyboardType: this.props.keyboardType,
      replyId: id ?? undefined,
    });
  }

  private delete({ id, braskId }: CommentEntity) {
    const isOwn = braskId === Global.getLocalUserAccount()?.id;
    if (isOwn && id !== null) void offerToDelete(id, this.props.model.caseId);
  }

  private openWriter({ braskId }: CommentEntity) {
    if (braskId === null) return;
    const { onPlayerOrder } = this.props;
    onPlayerOrder?.(PlayerOrder.pause);
    openProfile(braskId, { canSendMessage: false, onReturn: () => onPlayerOrder?.(PlayerOrder.play) });
  }
}

/** All comments on a case, loaded in pages as the user scrolls. */
export class CommentListPage extends CommentList<Props<CommentAndReplyVM>> {
  override render() {
    const { model } = this.props;
    return (
      <SmartRefresher
        controller={model.refreshController}
        onLoading={() => model.loadMore()}
        footer={this.buildLoadMoreView({ noDataText: '', failedText: '加载失败，请点击重试' })}
      >
        <FlatList
          windowSize={5}
          data={model.list}
          extraData={inWindow(model.refreshCount)}
          keyExtractor={keyOf}
          showsVerticalScrollIndicator={false}
          renderItem={({ item }) => this.buildItem(item)}
        />
      </SmartRefresher>
    );
  }
}

/** The first few comments, within the page of a case. */
export class CaseCommentListPage extends CommentList<Props<CommentThread> & { comments: CommentEntity[] }> {
  override render() {
    return this.props.comments.map((it, index) => this.buildItem(it, keyOf(it, index)));
  }
}
