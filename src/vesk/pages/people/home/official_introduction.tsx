/*
 * Renders fixed Chinese copy as one column and takes no props or state. Two tables map a heading
 * to its sentence, and one helper turns both into headed, indented paragraphs. The order of the
 * entries in a table is therefore their order on the screen.
 */
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { AppTheme } from '../../../res/theme/app_theme';

export const OFFICIAL_NAME = 'Terravo';

const OPENING = [
  'Terravo是一套家居装修系统，也是家装基础设施与服务的提供者。',
  '我们的使命，是让装修变得简单、透明、可以信赖。',
  '我们以BIM、云计算和数字化工地为基础，帮助用户、设计师和装修公司高效地协作。',
];

/**
 * The last key needs its quotes, because the mark between the two words can't stand in an
 * identifier.
 */
const PEOPLE = {
  设计师: '专心做设计，作品被更多人看见，每一份方案都能完整落地。',
  消费者: '开工之前看到家的样子，施工之中看到每一步，每一笔钱都有明细。',
  行业: '用统一的标准和数据连接设计、材料与施工，减少返工和浪费。',
  '工人、工长': '凭手艺和口碑接单，验收合格即可结算。',
};

const SYSTEMS = {
  设计服务体系: '从量房、平面方案到效果图和施工图，由设计师全程负责。',
  选材服务体系: '按图纸精确算量，材料顾问陪同挑选，按工期配送到场。',
  施工服务体系: '工人实名上岗，工地在线可看，管家逐个节点验收。',
};

/**
 * Returns a bare array without a wrapping view, so the `gap` of the page also separates these
 * entries. The name can serve as the React key, since the keys of an object are unique.
 */
const Points = ({ points }: { points: Record<string, string> }) =>
  Object.entries(points).map(([name, sentence]) => (
    <View key={name}>
      <Text style={AppTheme.grey3314Med}>· {name}</Text>
      <Text style={[AppTheme.grey6614Height16, styles.indented]}>{sentence}</Text>
    </View>
  ));

/** The introduction on the home page of the official account. */
export const OfficialIntroduction = () => (
  <View style={styles.page}>
    <Text style={AppTheme.black1121Med}>{OFFICIAL_NAME}</Text>
    <Text style={[AppTheme.white11, styles.chip]}>官方</Text>
    {OPENING.map(sentence => (
      <Text key={sentence} style={AppTheme.grey6614Height16}>
        {sentence}
      </Text>
    ))}
    <Text style={AppTheme.black1115Med}>在Terravo平台：</Text>
    <Points points={PEOPLE} />
    <Text style={AppTheme.black1116Med}>三大服务体系：</Text>
    <Points points={SYSTEMS} />
    <Text style={AppTheme.black1116Med}>让每一位用户，都能安心住进想要的家。</Text>
  </View>
);

/**
 * Without `alignSelf`, the chip would stretch across the whole column instead of fitting its text.
 */
const styles = scaledStyles(() => ({
  page: { gap: w(15), paddingHorizontal: w(16), paddingBottom: w(16) },
  chip: {
    alignSelf: 'flex-start',
    paddingHorizontal: w(5),
    paddingVertical: w(3.5),
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: AppColors.theme,
  },
  indented: { marginLeft: w(7) },
}));
