import { useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { clamp } from '@/platform/clamp';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { Pager, type PagerHandle } from '@/vesk_base/widgets/pager/pager';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { CasePictureDetailsViewModel } from './case_picture_details_view_model';

export const PICTURE_SIZE = 375;
const TURN_AFTER = 5000;

const picture = (url: string | null | undefined) =>
  NetworkImageUtil.loadNetworkImage(url, {
    useOriginImg: false,
    scaleType: ScaleType.scaleByWidth,
    targetWidth: 1360,
  });

interface Props {
  model: CasePictureDetailsViewModel;
  /** How far the page has been scrolled, in points. */
  scrolled: SharedValue<number>;
}

/** The pictures of a case. They advance by themselves until the last one, or until the user swipes. */
export function CasePictures({ model, scrolled }: Props) {
  const { attachFiles, imageUrl } = model.caseDetailsEntity;
  const count = attachFiles?.length ?? 0;
  const current = useSelector(model, it => it.currentIndex);
  const pager = useRef<PagerHandle>(null);
  const [isTouched, setTouched] = useState(false);
  // Parallax: the picture stays centred in the part of its frame that is still visible.
  const size = w(PICTURE_SIZE);
  const centred = useAnimatedStyle(() => ({
    transform: [{ translateY: clamp(scrolled.get(), 0, size) / 2 }],
  }));

  useEffect(() => {
    if (isTouched || current >= count) return;
    const timer = setTimeout(() => pager.current?.animateToPage(current), TURN_AFTER);
    return () => clearTimeout(timer);
  }, [isTouched, current, count]);

  return (
    <View style={styles.cover}>
      <View style={styles.frame}>
        <Animated.View style={[styles.cover, centred]}>
          {count ? (
            <Pager
              ref={pager}
              count={count}
              keepAround={1}
              renderPage={index => picture(attachFiles?.[index]?.fileUrl)}
              onPageChanged={index => model.changeIndex(index)}
              onDragStart={() => setTouched(true)}
            />
          ) : (
            picture(imageUrl)
          )}
        </Animated.View>
      </View>
      <View style={styles.rim} />
      {count > 0 && (
        <View style={styles.chip}>
          <Text style={styles.index}>
            {current}
            <Text style={styles.count}>/{count}</Text>
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  cover: { height: w(PICTURE_SIZE) },
  frame: { overflow: 'hidden' },
  rim: {
    position: 'absolute',
    left: 0,
    right: 0,
    // Extends one point below the picture. Otherwise rounding could leave a line of the picture visible there.
    bottom: -1,
    height: w(12) + 1,
    borderTopLeftRadius: w(12),
    borderTopRightRadius: w(12),
    backgroundColor: AppColors.white,
  },
  chip: {
    position: 'absolute',
    right: w(12),
    bottom: w(29),
    justifyContent: 'center',
    height: w(25),
    paddingHorizontal: w(10),
    borderRadius: w(4),
    backgroundColor: '#00000033',
    pointerEvents: 'none',
  },
  index: { fontSize: sp(14), color: AppColors.white },
  count: { color: AppColors.white70 },
}));
