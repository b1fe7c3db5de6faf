import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { ServeType } from '../mine_serve_bean';
import type { CardProps } from './card_actions';

/** The icons of the first to the fifth star, which all differ. */
const STARS = [
  R.assetsImagesMineRateStarIcon1,
  R.assetsImagesMineRateStarIcon2,
  R.assetsImagesMineRateStarIcon3,
  R.assetsImagesMineRateStarIcon4,
  R.assetsImagesMineRateStarIcon5,
];

export const BottomRow = (props: CardProps) => (
  <View style={styles.row}>
    <ProgressOrHelp {...props} />
    {props.serveBean.isFinished ? <Rating {...props} /> : <ContactPill {...props} />}
  </View>
);

function ProgressOrHelp({ serveBean: bean, actions }: CardProps) {
  if (bean.percent !== null)
    return <BorderedButton text={`查看进度 (${bean.percent}%)`} onTap={() => actions.cameraProgress(bean)} />;
  if (!bean.hasHelp) return <View />;
  const { helpName } = bean.entity;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={helpName ?? '帮助'}
      onPress={() => actions.helpOnTap(bean)}
      style={styles.help}
    >
      <Icon name={R.assetsImagesMineIcMineHelp} size={24} />
      <Text numberOfLines={1} style={[AppTheme.grey6613, styles.helpName]}>
        {bean.serveType === ServeType.DesignType ? helpName : ''}
      </Text>
    </Pressable>
  );
}

function Rating({ serveBean: bean, actions }: CardProps) {
  const { comment } = bean.entity;
  if (!comment) return <BorderedButton text="去评价" onTap={() => actions.onTapComment(bean)} />;
  const rank = comment.rank ?? 0;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`已评价${rank}星`}
      onPress={() => actions.onCheckComment(bean)}
      style={[styles.pill, styles.stars]}
    >
      {STARS.map((star, index) => (
        <Icon key={star} name={index < rank ? star : R.assetsImagesMineRateStarIcon0} size={14} />
      ))}
      <Icon name={R.assetsImagesMineIcMineArow} size={16} />
    </Pressable>
  );
}

const ContactPill = ({ serveBean: bean, actions }: CardProps) => (
  <Pressable accessibilityRole="button" onPress={() => actions.connectOnTap(bean)} style={styles.pill}>
    <RoundHeaderWidget
      url={bean.responsibleHeader}
      size={w(20)}
      borderWidth={w(1)}
      borderColor={AppColors.white}
    />
    <View style={styles.separator} />
    <Text style={AppTheme.black1113Med}>{bean.communicationText}</Text>
    <Icon name={R.assetsImagesMineIcMineArow} size={16} />
  </Pressable>
);

const BorderedButton = ({ text, onTap }: { text: string; onTap: () => void }) => (
  <Pressable accessibilityRole="button" onPress={onTap} style={styles.button}>
    <Text style={AppTheme.theme13}>{text}</Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  row: {
    height: w(56),
    paddingHorizontal: w(16),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: w(12),
  },
  help: { flexShrink: 1, height: w(32), flexDirection: 'row', alignItems: 'center', gap: w(4) },
  helpName: { flexShrink: 1 },
  pill: {
    height: w(32),
    paddingHorizontal: w(6),
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: w(16),
    backgroundColor: AppColors.greyF7,
  },
  stars: { gap: w(2), paddingLeft: w(12) },
  separator: { width: 1, height: w(10), marginHorizontal: w(6), backgroundColor: AppColors.greyCC },
  button: {
    height: w(32),
    paddingHorizontal: w(14),
    justifyContent: 'center',
    borderRadius: w(16),
    borderWidth: w(1),
    borderColor: AppColors.theme,
  },
}));
