import { type ReactNode, useContext, useEffect } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';

import { AnimatedDrawerPackage } from '../../entity/videos/animated_drawer_package';
import { KeyboardType, SendCommentSuccessEvent } from '../../event/comments/comment_events';
import { DrawerContext } from '../../widgets/animate_drawer_container';
import type { PlayerOrder } from '../videos/player_order';
import { CommentAndReplyVM } from './comment_and_reply_vm';
import { CommentKeyboardWidget } from './comment_keyboard_widget';
import { CommentListPage } from './comment_list_page';
import { commentTitle, CommentTitleBar } from './comment_title_bar';
import type { VideoCommentPageArg } from './routes';
import { VideoCommentPageStatusFactory } from './video_comment_page_status_factory';

export interface CommentPageProps {
  arg: VideoCommentPageArg;
  /** Pauses or resumes the video behind the comments. */
  onPlayerOrder?: (order: PlayerOrder) => void;
}

/** The comments on a case, panorama or video, with the bar to write one. */
export class VideoCommentPage extends BaseState<CommentPageProps> {
  private readonly model = new CommentAndReplyVM(this.props.arg.caseId, this.props.arg.commentCount);
  /**
   * True once the user has posted a comment. If it was the first one, a new text field replaces that of the empty page,
   * and must not start with the posted text.
   */
  private hasPosted = false;

  override get isPageObserver() {
    return false;
  }

  override initState() {
    this.on(SendCommentSuccessEvent, ({ caseId }) => {
      if (caseId === this.model.caseId) this.update(() => (this.hasPosted = true));
    });
  }

  override render() {
    const { arg, onPlayerOrder } = this.props;
    const { caseId, commentCount, keyboardType } = arg;
    const showInputAtOnce = arg.showInputAtOnce && !this.hasPosted;
    const pendingText = this.hasPosted ? '' : arg.pendingText;
    const onRetry = () => void this.model.initData();
    return (
      <>
        {keyboardType === KeyboardType.VideoKeyboard && (
          <DrawerNews model={this.model} before={commentCount} />
        )}
        <ProviderWidget
          model={this.model}
          onModelReady={model => void model.start()}
          pageStatusFactory={
            new VideoCommentPageStatusFactory({ caseId, commentCount, keyboardType, pendingText, onRetry })
          }
          builder={model => (
            <View style={styles.page}>
              <Title model={model} />
              <CommentListPage model={model} keyboardType={keyboardType} onPlayerOrder={onPlayerOrder} />
              <InputPlace>
                <CommentKeyboardWidget {...{ caseId, keyboardType, showInputAtOnce, pendingText }} />
              </InputPlace>
            </View>
          )}
        />
      </>
    );
  }
}

const InputPlace = ({ children }: { children: ReactNode }) => (
  <View style={[styles.input, { marginBottom: useSafeAreaInsets().bottom }]}>{children}</View>
);

function Title({ model }: { model: CommentAndReplyVM }) {
  const count = useSelector(model, it => it.commentCount);
  return <CommentTitleBar title={commentTitle(count)} />;
}

/** If the comments are in a drawer, tells the page that has opened it when their number has changed. */
function DrawerNews({ model, before }: { model: CommentAndReplyVM; before: number }) {
  const drawer = useContext(DrawerContext);
  const hasChanged = useSelector(model, it => it.commentCount !== before);
  useEffect(() => {
    if (hasChanged) drawer?.loadPackage(Object.assign(new AnimatedDrawerPackage(), { updateComment: true }));
  }, [drawer, hasChanged]);
  return null;
}

const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.white },
  input: { maxHeight: 200 },
}));
