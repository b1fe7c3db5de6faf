/*
 * Shows comments within the page of a case and opens the sheet that holds all of them.
 * `CaseCommentSection` takes its list from the model and its number from the marks, which can
 * change separately. `showAllComments` also serves the bar at the foot of the page, and opens the
 * sheet through `whenSignedIn`.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { R as BaseR } from '@/vesk_base/res/r';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { KeyboardType } from '../../event/comments/comment_events';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { whenSignedIn } from '../../utils/when_signed_in';
import { CaseCommentListPage } from '../comments/comment_list_page';
import { showCommentSheet } from '../comments/comment_sheet';
import type { VideoCommentPageArg } from '../comments/routes';
import type { CasePictureDetailsViewModel } from './case_picture_details_view_model';

/**
 * Without `input` the spread adds nothing, so the sheet gets only the case, the counter and the
 * keyboard type.
 */
export const showAllComments = (
  { caseId, marks }: CasePictureDetailsViewModel,
  input?: Pick<VideoCommentPageArg, 'showInputAtOnce' | 'pendingText'>,
) =>
  whenSignedIn(() => {
    // The counter is read inside the callback, so the sheet gets the number as it is when the
    // callback runs. Read outside, it could be out of date if a sign-in came first.
    const { commentCount } = marks.values;
    showCommentSheet({ caseId, commentCount, keyboardType: KeyboardType.AllCommentKeyboard, ...input });
  });

/** The first comments on a case, and a link to all of them. */
export function CaseCommentSection({ model }: { model: CasePictureDetailsViewModel }) {
  // The title, the link and the empty state all depend on this counter, not on the length of
  // `commentList`. At 0 the link gives way to the empty state; at 1 or more the link is shown.
  const count = useSelector(model, it => it.marks.values.commentCount);
  return (
    <>
      <Text accessibilityRole="header" style={[AppTheme.black1116Med, styles.title]}>
        {`评论 (${CommonUtil.transCommentNum(count)})`}
      </Text>
      <CaseCommentListPage
        model={model}
        comments={model.commentList}
        keyboardType={KeyboardType.CaseKeyboard}
      />
      {count ? (
        <Pressable accessibilityRole="button" style={styles.all} onPress={() => showAllComments(model)}>
          <Text style={styles.link}>查看全部评论</Text>
          {ImageUtil.loadAssetImage(R.assetsImagesCommentAndReplyIcAllComment, {
            width: w(12),
            height: w(12),
          })}
        </Pressable>
      ) : (
        <View style={styles.empty}>
          <CommonPageWrapper
            image={BaseR.libAssetsStateEmptyNoData}
            package="vesk_base"
            text="暂无评论"
            state={ViewState.empty}
          />
        </View>
      )}
    </>
  );
}

/**
 * `empty` has a fixed height because the content of a scrolling page has no leftover space that it
 * could fill.
 */
const styles = scaledStyles(() => ({
  title: { marginTop: w(20), marginHorizontal: w(16) },
  empty: { height: w(380) },
  all: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: w(7.5), height: w(60) },
  link: { fontSize: sp(13), fontWeight: FontWeightExt.medium, color: AppColors.theme },
}));
