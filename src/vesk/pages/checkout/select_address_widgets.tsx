/*
 * Draws the parts for choosing a house: a title bar, a card with the house's facts and a notice
 * about an unserved region. They keep no state and take everything from their props. The title bar
 * and the notice report presses through callbacks, while the card handles none, so a parent must
 * make it pressable.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon, IconButton } from '../../widgets/icon';

/** The title bar of the sheet to choose a house. */
export const SelectAddressTitleWidget = ({ title, onClose }: { title: string; onClose: () => void }) => (
  <View style={[styles.row, styles.header]}>
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    <IconButton name={R.assetsImagesHomeIcHomeSelectClosed} size={40} label="关闭" onPress={onClose} />
  </View>
);

/**
 * An estate is required even when no house is chosen. An entity with an empty `housingEstate`
 * stands for that case: the card then shows the hint and drops the line of facts.
 */
interface ShowSelectAddressProps {
  estate: EstateEntity;
  /** Shown while no house is chosen. */
  hint?: string;
}

/** The name and the facts of a house. */
export const ShowSelectAddressWidget = ({ estate, hint = '请添加房屋' }: ShowSelectAddressProps) => (
  <View style={[styles.row, styles.card]}>
    <View style={styles.lines}>
      <Text numberOfLines={1} style={AppTheme.black1114Med}>
        {estate.housingEstate || hint}
      </Text>
      {!!estate.housingEstate && (
        <Text numberOfLines={1} style={AppTheme.grey6612}>
          {`${estate.getAreaName()} ${estate.structureWord && `${estate.structureWord}/`} ${estate.getInsideArea} ㎡`}
        </Text>
      )}
    </View>
    <Icon name={R.assetsImagesHomeIcHomeSelectMore} size={16} />
  </View>
);

/** Says that the platform does not serve the region of a house, with a link to customer service. */
export const ShopSeeArea = ({ onTap }: { onTap: () => void }) => (
  <View style={[styles.row, styles.notice]}>
    <Icon name={R.assetsImagesCommonIcWariningRed} size={16} />
    <Text style={styles.warning}>该地址不在服务范围内</Text>
    <Pressable accessibilityRole="link" hitSlop={w(8)} style={styles.row} onPress={onTap}>
      <Text style={AppTheme.theme13}>联系客服</Text>
      <Icon name={R.assetsImagesHomeIcMoreWhite} size={16} />
    </Pressable>
  </View>
);

/**
 * The left padding of the header matches the size of the close button, 40, which keeps the title
 * centred in the whole bar. The card has a fixed height, so it does not jump when the second line
 * appears.
 */
const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center' },
  header: { paddingLeft: w(40) },
  title: { ...AppTheme.black1116Med, flex: 1, textAlign: 'center' },
  card: { height: w(66), paddingHorizontal: w(12), borderRadius: w(6), backgroundColor: AppColors.greyF7 },
  lines: { flex: 1, gap: w(4) },
  notice: { gap: w(4) },
  warning: { ...AppTheme.red334713, flex: 1 },
}));
