import { Pressable, StyleSheet, Text, View } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';

/** The title of the sheet in which a house is chosen. */
export const SelectAddressTitleWidget = ({ title, onClose }: { title: string; onClose: () => void }) => (
  <View style={[styles.row, { paddingLeft: w(40) }]}>
    <Text accessibilityRole="header" style={[styles.title, AppTheme.black1116Med]}>
      {title}
    </Text>
    <Pressable accessibilityRole="button" accessibilityLabel="关闭" onPress={onClose}>
      {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomeSelectClosed, { width: w(40), height: w(40) })}
    </Pressable>
  </View>
);

interface ShowSelectAddressProps {
  estate: EstateEntity;
  /** Stands in the place of a house. */
  hint?: string;
}

/** A house in two lines. */
export const ShowSelectAddressWidget = ({ estate, hint = '请添加房屋' }: ShowSelectAddressProps) => (
  <View style={[styles.row, styles.card, { height: w(66), paddingHorizontal: w(12), borderRadius: w(6) }]}>
    <View style={[styles.fill, { gap: w(4) }]}>
      <Text numberOfLines={1} style={AppTheme.black1114Med}>
        {estate.housingEstate || hint}
      </Text>
      {!!estate.housingEstate && (
        <Text numberOfLines={1} style={AppTheme.grey6612}>
          {`${estate.getAreaName()} ${estate.structureWord && `${estate.structureWord}/`} ${estate.getInsideArea} ㎡`}
        </Text>
      )}
    </View>
    {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomeSelectMore, { width: w(16), height: w(16) })}
  </View>
);

/** Says that the platform does not serve the region of a house, and leads to somebody to ask. */
export const ShopSeeArea = ({ onTap }: { onTap: () => void }) => (
  <View style={[styles.row, { gap: w(4) }]}>
    {ImageUtil.loadAssetImage(R.assetsImagesCommonIcWariningRed, { width: w(16), height: w(16) })}
    <Text style={[styles.fill, AppTheme.red334713]}>该地址不在服务范围内</Text>
    <Pressable accessibilityRole="link" hitSlop={w(8)} style={styles.row} onPress={onTap}>
      <Text style={AppTheme.theme13}>联系客服</Text>
      {ImageUtil.loadAssetImage(R.assetsImagesHomeIcMoreWhite, { width: w(16), height: w(16) })}
    </Pressable>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
  title: { flex: 1, textAlign: 'center' },
  card: { backgroundColor: '#F7F7F7' },
});
