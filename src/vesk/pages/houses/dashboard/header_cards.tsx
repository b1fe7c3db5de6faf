import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { realText } from '@/vesk_base/utils/real_text';
import type { OnTap } from '@/vesk_base/widgets/buttons/use_press';

import type { EstateEntity, FamilyStructurDetailEntity } from '../../../entity/houses/estate_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { TryAgain } from '../../../widgets/status/try_again';
import { RowDivider } from '../parts/form_rows';

interface Props {
  estate: EstateEntity;
  onEditHouse: () => void;
  onEditFamily: () => void;
  onEditPlan: () => void;
}

/** Cards with the house's data, its family and its renovation plan. A tap on one opens its editor. */
export function DigitalHomeHeaderDataBgWidget({
  estate: house,
  onEditHouse,
  onEditFamily,
  onEditPlan,
}: Props) {
  const size = `${realText(house.insideArea ?? 0)}m²${house.getBathAndRoomAndHallAndKitchenNum()}`;
  return (
    <View style={styles.card}>
      <Pressable accessibilityRole="button" style={styles.part} onPress={onEditHouse}>
        <Headline text={house.housingEstate ?? ''} isLarge isLocked={house.isLocked === true} />
        <Line text={`${house.getAreaName()}| ${house.structureWord} | ${size}`} />
        {!!house.address && <Line text={house.address} />}
      </Pressable>
      <RowDivider />
      <Family family={house.homeInfoVO} onPress={onEditFamily} />
      <RowDivider />
      <Pressable accessibilityRole="button" onPress={onEditPlan}>
        <View style={StyleSheet.absoluteFill}>
          {ImageUtil.loadAssetImage(R.assetsImagesDigitalHomeCommuntityBottom, {
            width: '100%',
            height: '100%',
            fit: 'cover',
          })}
        </View>
        <View style={styles.part}>
          <Headline text="改造计划" />
          <Line text={house.reformPlan === 1 ? house.getReformTime() : '无'} />
        </View>
      </Pressable>
    </View>
  );
}

/** Replaces the cards if the house's record fails to load. */
export const MissingHeader = ({ onRetry }: { onRetry: OnTap }) => (
  <View style={styles.card}>
    <TryAgain onRetry={onRetry} />
  </View>
);

function Family({ family, onPress }: { family: FamilyStructurDetailEntity | null; onPress: () => void }) {
  if (!family || family.containNone())
    return (
      <Pressable accessibilityRole="button" style={[styles.part, styles.prompt]} onPress={onPress}>
        <View style={styles.pill}>
          <Text style={AppTheme.theme13Med}>去完善家庭结构</Text>
        </View>
        <Text style={AppTheme.grey9912}>完善家庭结构，可以查看更多推荐服务哦～</Text>
      </Pressable>
    );

  const [headline, ...others] = [
    family.getLiveConditionsListTitle(),
    family.getLivePositionListTitle(),
    family.getMemberAgeListTitle(),
  ].filter(Boolean);
  if (!headline) return null;
  return (
    <Pressable accessibilityRole="button" style={styles.part} onPress={onPress}>
      <Headline text={headline} />
      {others.map((text, index) => (
        <Line key={index} text={text} />
      ))}
    </Pressable>
  );
}

const Headline = ({ text, isLarge, isLocked }: { text: string; isLarge?: boolean; isLocked?: boolean }) => (
  <View style={styles.headline}>
    <Text numberOfLines={1} style={[styles.fill, isLarge ? AppTheme.black1118Med : AppTheme.black1115Med]}>
      {text}
    </Text>
    <Icon
      name={isLocked ? R.assetsImagesDigitalHomeIcMineEditLock : R.assetsImagesDigitalHomeIcMineHouseEdit}
      size={20}
    />
  </View>
);

const Line = ({ text }: { text: string }) => (
  <Text numberOfLines={1} style={AppTheme.grey6612}>
    {text}
  </Text>
);

const styles = scaledStyles(() => ({
  card: {
    marginTop: w(8),
    marginHorizontal: w(16),
    overflow: 'hidden',
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  part: { padding: w(16), gap: w(6) },
  headline: { flexDirection: 'row', alignItems: 'center', gap: w(8) },
  fill: { flex: 1 },
  prompt: { alignItems: 'center', gap: w(10) },
  pill: {
    height: w(32),
    justifyContent: 'center',
    paddingHorizontal: w(20),
    borderRadius: w(16),
    borderWidth: 1,
    borderColor: AppColors.theme,
  },
}));
