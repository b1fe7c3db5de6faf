import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { Pager, type PagerHandle } from '@/vesk_base/widgets/pager/pager';

import { R } from '../../../res/r';
import { topicPicture } from '../topic_picture';
import { contains, firstOf, type ProductPreviewItem, ShowType } from './product_preview_item';

const KINDS = [
  { kind: ShowType.VideoShowType, label: '视频', badge: R.assetsImagesDigitalHomeIcDesignProductVideoPlay },
  { kind: ShowType.VRShowType, label: 'VR', badge: R.assetsImagesDigitalHomeIcDesignProductVrPlay },
  { kind: ShowType.ImageShowType, label: '图片', badge: null },
];

interface Props {
  previewItems: ProductPreviewItem[];
  onTap: (index: number) => void;
}

/** The square swiper above a topic, with a tab for each kind of its pages. */
export function ProductPreviewWidget({ previewItems: items, onTap }: Props) {
  const pager = useRef<PagerHandle>(null);
  const [currentIndex, setCurrentIndex] = useState(0);

  const renderPage = (index: number) => {
    const { imageUrl, showType } = items[index]!;
    const { label, badge } = KINDS.find(it => it.kind === showType)!;
    return (
      <Pressable accessibilityRole="button" accessibilityLabel={`查看${label}`} onPress={() => onTap(index)}>
        {topicPicture(imageUrl, w(375), w(375), 1000)}
        {badge && (
          <View style={styles.badge}>{ImageUtil.loadAssetImage(badge, { width: w(52), height: w(52) })}</View>
        )}
      </Pressable>
    );
  };

  return (
    <>
      <Pager
        ref={pager}
        count={items.length}
        keepAround={1}
        renderPage={renderPage}
        onPageChanged={setCurrentIndex}
      />
      <View accessibilityRole="tablist" style={styles.tabs}>
        {KINDS.filter(it => contains(items, it.kind)).map(({ kind, label }) => {
          const isSelected = items[currentIndex]?.showType === kind;
          return (
            <Pressable
              key={kind}
              accessibilityRole="tab"
              aria-selected={isSelected}
              hitSlop={{ top: w(10), bottom: w(10) }}
              style={styles.tab}
              onPress={() => !isSelected && pager.current?.animateToPage(firstOf(items, kind))}
            >
              {isSelected && (
                <LinearGradient
                  colors={['#24D4B8', '#2AD7E0']}
                  start={{ x: 0, y: 0 }}
                  end={{ x: 1, y: 0 }}
                  style={StyleSheet.absoluteFill}
                />
              )}
              <Text style={[styles.label, isSelected && styles.selected]}>{label}</Text>
            </Pressable>
          );
        })}
      </View>
      <View style={styles.place}>
        <Text style={[styles.label, styles.number]}>
          {currentIndex + 1}
          <Text style={styles.count}>/{items.length}</Text>
        </Text>
      </View>
    </>
  );
}

const styles = scaledStyles(() => {
  const capsule = { position: 'absolute', bottom: w(40), height: w(20), borderRadius: w(10) } as const;
  const centred = { alignItems: 'center', justifyContent: 'center' } as const;
  return {
    badge: { ...StyleSheet.absoluteFill, ...centred },
    tabs: { ...capsule, alignSelf: 'center', flexDirection: 'row', backgroundColor: AppColors.white },
    tab: { ...centred, width: w(48), borderRadius: w(10), overflow: 'hidden' },
    label: { fontSize: sp(12), fontWeight: FontWeightExt.medium, color: AppColors.grey33 },
    selected: { color: AppColors.white },
    place: {
      ...capsule,
      ...centred,
      right: w(12),
      minWidth: w(44),
      paddingHorizontal: w(10),
      backgroundColor: '#00000066',
      pointerEvents: 'none',
    },
    number: { color: '#FFFDFF' },
    count: { color: AppColors.greyCC },
  };
});
