import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

import type { CusMsgTemplateEvaluateEntity, TemplateAction } from '../../entity/chat/template_card_entities';
import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { ImIcon } from '../im_icon';
import { CardPicture } from './card_picture';

const RANKS = [
  { star: R.libAssetsImIcStarSelected1, verdict: '非常差' },
  { star: R.libAssetsImIcStarSelected2, verdict: '不满意' },
  { star: R.libAssetsImIcStarSelected3, verdict: '一般' },
  { star: R.libAssetsImIcStarSelected4, verdict: '满意' },
  { star: R.libAssetsImIcStarSelected5, verdict: '非常满意' },
];

interface Props {
  evaluation: CusMsgTemplateEvaluateEntity;
  onClick: (action: TemplateAction) => void;
}

/** A customer's rating of a member of the staff. */
export function EvaluateCard({ evaluation, onClick }: Props) {
  const { avatar, role, nickName, time, action } = evaluation;
  const rank = evaluation.rank ?? 0;
  return (
    <View style={styles.card}>
      <CardPicture url={avatar} size={36} radius={6} />
      <View style={styles.person}>
        <Text numberOfLines={1} style={[styles.name, styles.role]}>
          {role}
        </Text>
        <Text numberOfLines={1} style={styles.name}>
          {nickName}
        </Text>
      </View>
      <View style={styles.stars}>
        {RANKS.map(({ star }, index) => (
          <ImIcon key={star} name={rank > index ? star : R.libAssetsImIcStarUnSelected} size={48} />
        ))}
      </View>
      <Text style={styles.verdict}>{RANKS[rank - 1]?.verdict}</Text>
      <Text style={styles.time}>{time}</Text>
      <Pressable accessibilityRole="button" style={styles.button} onPress={() => action && onClick(action)}>
        <Text style={styles.buttonText}>{action?.title}</Text>
      </Pressable>
    </View>
  );
}

const styles = scaledStyles(() => ({
  card: {
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingTop: w(20),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  person: { flexDirection: 'row', gap: w(8), maxWidth: '90%', marginTop: w(10) },
  name: { flexShrink: 1, color: AppColors.grey33, fontSize: sp(12), fontWeight: FontWeightExt.medium },
  role: { flexShrink: 0, maxWidth: w(120) },
  stars: { flexDirection: 'row', marginTop: w(16) },
  verdict: { marginTop: w(8), color: AppColors.black11, fontSize: sp(14), fontWeight: FontWeightExt.medium },
  time: { marginTop: w(2), color: AppColors.grey99, fontSize: sp(12) },
  button: {
    alignSelf: 'stretch',
    alignItems: 'center',
    marginTop: w(20),
    paddingVertical: w(16),
    borderTopWidth: 0.5,
    borderTopColor: '#F2F2F2',
  },
  buttonText: { color: imContext.primaryColor, fontSize: sp(14), fontWeight: FontWeightExt.medium },
}));
