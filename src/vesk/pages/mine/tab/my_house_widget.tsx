import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useModel } from '@/vesk_base/widgets/provider_widget';
import { SideScrollView } from '@/vesk_base/widgets/side_scroll_view';

import { type EstateEntity, OWN_HOUSE } from '../../../entity/houses/estate_entity';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { TryAgain } from '../../../widgets/status/try_again';
import { addMyHouse, openHouse, trackClick } from './mine_actions';
import { sectionStyles, SectionTitle } from './mine_section';
import { MineViewModel } from './mine_view_model';

interface Props {
  /** Null until a request for the houses has succeeded. */
  houses: EstateEntity[] | null;
  /** Only set if the request for the houses has failed. */
  onRetry?: () => unknown;
}

export const MyHouseWidget = ({ houses, onRetry }: Props) => (
  <View>
    <View style={styles.titleRow}>
      <SectionTitle>{houses?.length ? `我们的家（${houses.length}）` : '我们的家'}</SectionTitle>
      {houses?.length !== 0 && <AddButton />}
    </View>
    <SideScrollView contentContainerStyle={styles.list}>
      {houses?.length ? (
        houses.map(it => <HouseCard key={it.id} house={it} isOnly={houses.length === 1} />)
      ) : onRetry ? (
        <Card isOnly>
          <TryAgain onRetry={onRetry} />
        </Card>
      ) : (
        <NoHouseCard />
      )}
    </SideScrollView>
  </View>
);

const AddButton = () => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel="添加家"
    onPress={() => {
      trackClick('我们的家', '添加家');
      addMyHouse();
    }}
  >
    <Icon name={R.assetsImagesMineIcMineAddHouse} size={32} />
  </Pressable>
);

/** With several houses the cards are narrower, so that the next one shows at the edge. */
const Card = ({ isOnly, children }: { isOnly: boolean; children: ReactNode }) => (
  <View style={[sectionStyles.card, styles.card, { width: w(isOnly ? 343 : 312) }]}>
    <View style={StyleSheet.absoluteFill}>
      {ImageUtil.loadAssetImage(
        isOnly ? R.assetsImagesDigitalHomeMineIconAddRoomBg : R.assetsImagesMineMineIconAddRoomBg,
        { width: '100%', height: '100%', fit: 'cover' },
      )}
    </View>
    {children}
  </View>
);

const NoHouseCard = () => (
  <Card isOnly>
    <Pressable accessibilityRole="button" style={styles.add} onPress={addMyHouse}>
      <Icon name={R.assetsImagesMineIcMineMyHouseAdd} size={10} />
      <Text style={styles.addText}>添加家</Text>
    </Pressable>
  </Card>
);

function HouseCard({ house, isOnly }: { house: EstateEntity; isOnly: boolean }) {
  const model = useModel(MineViewModel);
  return (
    <Pressable accessibilityRole="button" onPress={() => void openHouse(house, model)}>
      <Card isOnly={isOnly}>
        <View style={styles.firstLine}>
          <Text numberOfLines={1} style={styles.name}>
            {house.housingEstate}
          </Text>
          {house.relegationType !== OWN_HOUSE && <Text style={styles.tag}>亲友家</Text>}
          <Text numberOfLines={1} style={styles.relatives}>
            {house.getRelativeNumStr}个亲友
          </Text>
        </View>
        <Text numberOfLines={1} style={styles.address}>
          {addressOf(house)}
        </Text>
      </Card>
    </Pressable>
  );
}

function addressOf(house: EstateEntity) {
  const region = [house.provinceName, house.cityName, house.areaName].filter(Boolean).join(' ');
  const size = house.insideArea !== null && `${house.getInsideArea}㎡`;
  return [region, house.houseStructureName, size].filter(Boolean).join(' | ');
}

const styles = scaledStyles(() => ({
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: w(32),
    marginHorizontal: w(16),
    marginBottom: w(7),
  },
  list: { gap: w(8), paddingHorizontal: w(16) },
  card: { justifyContent: 'center', gap: w(6), height: w(82), paddingHorizontal: w(16), overflow: 'hidden' },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    gap: w(4),
    width: w(85),
    height: w(32),
    borderRadius: w(16),
    backgroundColor: AppColors.theme,
  },
  addText: { color: AppColors.white, fontSize: sp(13) },
  firstLine: { flexDirection: 'row', alignItems: 'center', gap: w(8) },
  name: { maxWidth: w(166), color: AppColors.black11, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  tag: {
    paddingHorizontal: w(3),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: AppColors.theme,
    borderRadius: w(3),
    color: AppColors.theme,
    fontSize: sp(10),
  },
  relatives: { width: w(55), color: AppColors.grey66, fontSize: sp(12) },
  address: { width: w(260), color: AppColors.grey66, fontSize: sp(12) },
}));
