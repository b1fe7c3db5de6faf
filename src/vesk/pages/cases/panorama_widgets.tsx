/*
 * Builds two React Native views for a panorama: a column of author, like, collect and comment
 * buttons, and a viewer count. Each view creates its own `LikeCollectionViewModel` from the same
 * ids, so the two share no state: the buttons' model loads its data once ready, while the
 * counter's is only asked for `countView`. `ProviderWidget` is handed that work as `onModelReady`,
 * and the builder's children read the marks from the model.
 */
import { Text } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';
import { webModule } from '@/vesk_webview/web_module';

import { KeyboardType } from '../../event/comments/comment_events';
import { whenSignedIn } from '../../utils/when_signed_in';
import { AnimateDrawerContainer } from '../../widgets/animate_drawer_container';
import { COMMENT_BARRIER } from '../comments/comment_parts';
import { CommentPanel } from '../comments/comment_sheet';
import { LikeCollectionViewModel } from './like_collection_view_model';
import { AuthorButton, ButtonColumn, CollectionButton, CommentButton, LikeButton } from './mark_buttons';

interface Props {
  caseId: number;
  /** The author of the panorama. */
  userId: number | null;
}

/** The app's views that the web module lays over a panorama. */
export const panoramaWidgets = (props: Props, userImageUrl: string | null) => ({
  likeCommentWidget: <AvatarLikeCollectionCommentWidget {...props} userImageUrl={userImageUrl} />,
  viewCountWidget: <WebViewViewCountWidget {...props} />,
});

class AvatarLikeCollectionCommentWidget extends BaseState<Props & { userImageUrl: string | null }> {
  /**
   * Built once per mounted widget from the first props; a later change of `caseId` or `userId`
   * does not reach the model.
   */
  private readonly model = new LikeCollectionViewModel(this.props.caseId, this.props.userId);

  override get isPageObserver() {
    return false;
  }

  /**
   * With a null author the tap does nothing; the optional call likewise does nothing while the web
   * module has no handler.
   */
  private readonly openAuthor = () => {
    const { userId } = this.props;
    if (userId !== null) webModule().onWebUserDetailsClick?.(userId);
  };

  /**
   * An arrow field, so `this` survives being handed to `whenSignedIn`. The comment count is read
   * at the moment of the call, so the panel receives the current number rather than the one at
   * first render.
   */
  private readonly showComments = () => {
    const { commentCount } = this.model.marks.values;
    const arg = { caseId: this.props.caseId, commentCount, keyboardType: KeyboardType.AllCommentKeyboard };
    this.floatWidget(
      () => (
        <AnimateDrawerContainer color={COMMENT_BARRIER}>
          <CommentPanel arg={arg} />
        </AnimateDrawerContainer>
      ),
      { bgColor: null },
    );
  };

  override render() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={model => void model.loadData()}
        builder={model => (
          <ButtonColumn>
            <AuthorButton avatar={this.props.userImageUrl} onPress={this.openAuthor} />
            <LikeButton model={model} marks={model.marks} />
            <CollectionButton model={model} marks={model.marks} />
            <CommentButton
              model={model}
              marks={model.marks}
              onPress={() => whenSignedIn(this.showComments)}
            />
          </ButtonColumn>
        )}
      />
    );
  }
}

/** Tells the server that the panorama was opened, and shows the number of views. */
class WebViewViewCountWidget extends BaseState<Props> {
  private readonly model = new LikeCollectionViewModel(this.props.caseId, this.props.userId);

  override get isPageObserver() {
    return false;
  }

  override render() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={model => void model.marks.countView()}
        builder={model => <Viewers model={model} />}
      />
    );
  }
}

/**
 * Subscribes through `useSelector`, since the builder above passes on the model object itself and
 * reads no count from it.
 */
function Viewers({ model }: { model: LikeCollectionViewModel }) {
  const count = useSelector(model, it => it.marks.values.viewCount);
  return <Text style={styles.viewers}>{`${CommonUtil.transCommentNum(count)}人正在浏览`}</Text>;
}

const styles = scaledStyles(() => ({
  viewers: { marginRight: w(20), textAlign: 'center', fontSize: sp(11), color: '#FFFFFFF0' },
}));
