/*
 * Shows the details of a site in one scroll view: the house first, then a title that sticks to the
 * top, then the timeline of stages. Scrolling compares the offset with the measured height of the
 * house block and tells the model whether the title is stuck. The model's showMask in turn
 * switches on the fade beneath the title.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRef } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

import { EstateVO } from '../../entity/sites/building_site_data_entity';
import { R } from '../../res/r';
import { BuildingSiteDetailVM } from './building_site_detail_vm';
import { BuildingTimeLineWidget } from './building_time_line_widget';

/**
 * Sets both the height of the title bar and the position of the mask, which must begin where the
 * bar ends.
 */
const HEADER_HEIGHT = 48;

/** The house, and the site's stages below a sticky title. */
export function SiteContent() {
  const model = useModel(BuildingSiteDetailVM);
  // Starts at Infinity so that no offset exceeds it before the first layout, which keeps the mask
  // off. A ref suffices because only the scroll handler reads it, and a new measurement needs no
  // render.
  const headerTop = useRef(Infinity);
  // The sticky index 1 means the second child of the ScrollView, so the title has to stay in that
  // position. If the block above it is 150 high, the title sticks at an offset of 150, and the
  // mask is requested from just beyond that.
  return (
    <View style={styles.content}>
      <ScrollView
        stickyHeaderIndices={[1]}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        onScroll={event => model.toggleMask(event.nativeEvent.contentOffset.y > headerTop.current)}
      >
        <View onLayout={event => (headerTop.current = event.nativeEvent.layout.height)}>
          <EstateInfo model={model} />
          <View style={styles.spacer} />
        </View>
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            工地进度
          </Text>
        </View>
        <BuildingTimeLineWidget
          recordId={model.entity.serveRecordId}
          types={model.stages}
          boxColor="#FAFAFA"
        />
      </ScrollView>
      <Mask model={model} />
    </View>
  );
}

function EstateInfo({ model }: { model: BuildingSiteDetailVM }) {
  // An empty estate takes the place of a missing one, so the fields below can be read without null
  // checks and the layout stays.
  const estate = model.entity.estateVO ?? new EstateVO();
  return (
    <View style={styles.estate}>
      <View style={styles.row}>
        <Text numberOfLines={1} style={[styles.title, styles.rest]}>
          {estate.housingEstate}
        </Text>
        {ImageUtil.loadAssetImage(R.assetsImagesBuildingSiteBuildingDetailHotIcon, {
          width: w(12),
          height: w(12),
        })}
        <Text style={styles.grey}>{model.entity.hot ?? 0}</Text>
      </View>
      <View style={[styles.row, styles.address]}>
        {ImageUtil.loadAssetImage(R.assetsImagesBuildingSiteBuildingLocationIcon, {
          width: w(16),
          height: w(16),
        })}
        <Text style={[styles.grey, styles.rest]}>{estate.addressLine}</Text>
      </View>
      <LinearGradient
        colors={[AppColors.orange, '#FF8F5C']}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={styles.tag}
      >
        <Text style={styles.tagText}>{`阶段：${model.currentStageName}`}</Text>
      </LinearGradient>
    </View>
  );
}

/** Lets the stages fade out below the sticky title. */
function Mask({ model }: { model: BuildingSiteDetailVM }) {
  // The mask is a sibling after the ScrollView, not a child of it, so it stays in place and is
  // drawn over the moving stages.
  const showMask = useSelector(model, it => it.showMask);
  return (
    showMask && (
      <LinearGradient colors={[AppColors.white, AppColors.white70, '#FFFFFF00']} style={styles.mask} />
    )
  );
}

/**
 * The mask starts at 47.5, half a unit under the edge of the title bar, so no gap shows between
 * the two. It lets touches through, because the stages beneath it can be tapped.
 */
const styles = scaledStyles(() => ({
  content: { flex: 1 },
  estate: {
    marginBottom: w(8),
    paddingHorizontal: w(16),
    paddingVertical: w(20),
    backgroundColor: AppColors.white,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: w(4) },
  rest: { flex: 1 },
  title: { color: AppColors.black11, fontSize: sp(18), fontWeight: FontWeightExt.medium },
  address: { marginTop: w(9) },
  grey: { color: AppColors.grey99, fontSize: sp(13) },
  tag: {
    alignSelf: 'flex-start',
    marginTop: w(11),
    paddingHorizontal: w(8),
    paddingVertical: w(3),
    borderRadius: w(3),
  },
  tagText: { color: AppColors.white, fontSize: sp(12) },
  spacer: { height: w(7), backgroundColor: AppColors.white },
  header: {
    height: w(HEADER_HEIGHT),
    paddingLeft: w(16),
    justifyContent: 'center',
    backgroundColor: AppColors.white,
  },
  mask: {
    position: 'absolute',
    top: w(HEADER_HEIGHT - 0.5),
    left: 0,
    right: 0,
    height: w(32),
    pointerEvents: 'none',
  },
}));
