/*
 * Shows the head of a case: its name, its views, and its author with badges. The details are read
 * from the model on each render, while the number of views comes through a selector, since it
 * changes apart from them. A null `braskId` stands for an official case in both places that use
 * it: the avatar opens the profile of `OFFICIAL_ID`, and `Badges` shows one chip in place of the
 * roles.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { CaseDetailsEntity } from '../../entity/cases/case_entities';
import { OFFICIAL_ID } from '../../entity/people/designer_home_entities';
import { R } from '../../res/r';
import { openProfile } from '../../utils/open_profile';
import { RingedAvatar } from '../comments/comment_parts';
import type { CasePictureDetailsViewModel } from './case_picture_details_view_model';
import { RoleBadge } from './role_badge';

/** The name of a case, how often it was seen, and its author. */
export function CaseInformation({ model }: { model: CasePictureDetailsViewModel }) {
  const details = model.caseDetailsEntity;
  const { braskId } = details;
  // This number lives in the marks, not in the details: `countView` replaces it with the one that
  // the server returns, and the selector brings that to the screen.
  const viewCount = useSelector(model, it => it.marks.values.viewCount);
  return (
    <>
      <Text accessibilityRole="header" numberOfLines={3} style={styles.name}>
        {details.name}
      </Text>
      <View style={styles.views}>
        {ImageUtil.loadAssetImage(R.assetsImagesHomeBrowerCount, { width: w(10), height: w(8) })}
        <Text style={styles.viewCount}>{`${CommonUtil.transCommentNum(viewCount)}人浏览`}</Text>
      </View>
      <View style={styles.author}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="作者主页"
          onPress={() => openProfile(braskId ?? OFFICIAL_ID, { canSendMessage: false })}
        >
          <RingedAvatar url={details.authorAvatar} size={w(37)} />
        </Pressable>
        <View style={styles.about}>
          <Text style={styles.nickname}>{details.authorNickname}</Text>
          <View style={styles.badges}>
            <Badges details={details} />
          </View>
        </View>
      </View>
    </>
  );
}

/**
 * The cases are tried in order. Without a `braskId` there is only the official chip, and without
 * roles there is nothing. Otherwise there is one badge for each role, followed by the praise rate
 * if it is set. An author without roles therefore shows no praise rate either.
 */
function Badges({ details: { braskId, roles, praiseRate } }: { details: CaseDetailsEntity }) {
  if (!braskId) return <Chip text="官方" color={AppColors.white} ground={AppColors.theme} />;
  if (!roles?.length) return null;
  return (
    <>
      {roles.map(({ type, typeName }, index) => (
        <RoleBadge key={index} type={type} typeName={typeName} />
      ))}
      {!!praiseRate && <Chip text={`好评率${praiseRate}`} color="#27CF9E" ground="#E8F7EF" />}
    </>
  );
}

/**
 * The callers choose both colours, since the official chip is light on dark and the praise rate is
 * dark on light.
 */
const Chip = ({ text, color, ground }: { text: string; color: string; ground: string }) => (
  <View style={[styles.chip, { backgroundColor: ground }]}>
    <Text style={[styles.chipText, { color }]}>{text}</Text>
  </View>
);

/**
 * `flex: 1` limits `about` to the width beside the avatar, so that a long row of badges wraps
 * within it. `columnGap` and `rowGap` then space the badges within a line and between lines.
 */
const styles = scaledStyles(() => ({
  name: {
    marginTop: w(8),
    marginHorizontal: w(14),
    fontSize: sp(21),
    fontWeight: '400',
    color: AppColors.black11,
  },
  views: { flexDirection: 'row', alignItems: 'center', gap: w(4), marginTop: w(4), marginHorizontal: w(14) },
  viewCount: { fontSize: sp(12), color: AppColors.grey99 },
  author: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: w(12),
    marginLeft: w(16),
    paddingVertical: w(18),
    paddingRight: w(16),
    borderBottomWidth: 0.5,
    borderBottomColor: '#F4F4F4',
  },
  about: { flex: 1, gap: w(3) },
  nickname: { fontSize: sp(13), color: AppColors.grey66 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', columnGap: w(5), rowGap: w(6) },
  chip: { justifyContent: 'center', height: w(14), paddingHorizontal: w(4), borderRadius: w(3) },
  chipText: { fontSize: sp(10), lineHeight: sp(12) },
}));
