/*
 * Draws the bar at the foot of a case: a field with the unsent comment, then the comment, like and
 * collection buttons. The three buttons share one model, one set of marks and one look. The field
 * and the comment button both call `showAllComments`, but only the field asks for the text input
 * at once and hands over the draft.
 */
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../res/r';
import { useDraft } from '../comments/use_draft';
import { showAllComments } from './case_comment_section';
import type { CasePictureDetailsViewModel } from './case_picture_details_view_model';
import { type ButtonLook, CollectionButton, CommentButton, LikeButton } from './mark_buttons';

const LOOK: ButtonLook = {
  like: [R.assetsImagesHomeCaseDetailUnlike, R.assetsImagesHomeCaseDetailLike],
  collection: [R.assetsImagesHomeCaseDetailUnsave, R.assetsImagesHomeCaseDetailSave],
  comment: R.assetsImagesHomeCaseDetailComment,
  sizes: { like: 20, collection: 20, comment: 20 },
  // This is a function because `styles` is declared further down and cannot be read yet when this
  // constant is created.
  text: () => styles.count,
};

interface Props {
  model: CasePictureDetailsViewModel;
}

export function CaseBottomBar({ model }: Props) {
  // The bottom inset is added to the height and used as padding too, so the buttons stay clear of
  // the system's gesture area without being squeezed. An inset of 34 makes the bar `w(60) + 34`
  // high.
  const { bottom } = useSafeAreaInsets();
  const shared = { model, marks: model.marks, look: LOOK };
  return (
    <View style={[styles.bar, { height: w(60) + bottom, paddingBottom: bottom }]}>
      <CaseCommentWidget model={model} />
      <View style={styles.buttons}>
        <CommentButton {...shared} onPress={() => showAllComments(model)} />
        <LikeButton {...shared} />
        <CollectionButton {...shared} />
      </View>
    </View>
  );
}

/** Shows the unsent draft of a comment. A tap opens the comments with the draft in the text field. */
function CaseCommentWidget({ model }: Props) {
  // An empty draft is falsy, so the hint shows in light grey. Any other text replaces the hint and
  // takes the darker colour.
  const pendingText = useDraft(model.caseId);
  return (
    <Pressable
      accessibilityRole="button"
      style={styles.field}
      onPress={() => showAllComments(model, { showInputAtOnce: true, pendingText })}
    >
      <Text numberOfLines={1} style={[styles.hint, !!pendingText && styles.draft]}>
        {pendingText || '说点什么吧'}
      </Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: w(16),
    borderTopWidth: 0.5,
    borderTopColor: '#EBEBEB',
    backgroundColor: AppColors.white,
  },
  field: {
    // The field shrinks to leave room for wide counters beside it.
    flexShrink: 1,
    justifyContent: 'center',
    width: w(206),
    height: w(38),
    paddingHorizontal: w(12),
    borderRadius: w(8),
    backgroundColor: '#F4F4F4',
  },
  hint: { fontSize: sp(14), color: AppColors.grey99 },
  draft: { color: AppColors.grey33 },
  buttons: {
    flexGrow: 1,
    gap: w(12),
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: w(2),
    paddingHorizontal: w(16),
  },
  count: { fontSize: sp(12), color: AppColors.grey33 },
}));
