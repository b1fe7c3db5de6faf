import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { r, scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { WorkerConstructionItem } from '../../../entity/assistant/worker_type_entities';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';

const FOLDED_ROWS = 6;
const DURATION = 300;

interface Props {
  items: WorkerConstructionItem[];
  onPick: (item: WorkerConstructionItem) => void;
}

/** The construction items, collapsed to six rows. */
export function ConstructionChips({ items, onPick }: Props) {
  const [wholeHeight, setWholeHeight] = useState(0);
  const [isExpanded, setExpanded] = useState(false);
  const foldedHeight = FOLDED_ROWS * (styles.chip.height + styles.chips.rowGap);
  const height = isExpanded ? wholeHeight : Math.min(wholeHeight, foldedHeight);
  const opened = useAnimatedStyle(() => ({ height: withTiming(height, { duration: DURATION }) }), [height]);

  return (
    <>
      <Animated.View style={[styles.window, opened]}>
        <View style={styles.chips} onLayout={event => setWholeHeight(event.nativeEvent.layout.height)}>
          {items.map((item, index) => (
            <Pressable
              key={index}
              accessibilityRole="button"
              style={styles.chip}
              onPress={() => onPick(item)}
            >
              <Text numberOfLines={1} style={styles.name}>
                {item.name}
              </Text>
            </Pressable>
          ))}
        </View>
      </Animated.View>
      {wholeHeight > foldedHeight && (
        <Pressable
          accessibilityRole="button"
          aria-expanded={isExpanded}
          style={styles.fold}
          onPress={() => setExpanded(!isExpanded)}
        >
          <Text style={styles.foldText}>{isExpanded ? '点击收起' : '查看更多'}</Text>
          <Icon
            name={
              isExpanded ? R.assetsImagesMineDesignerHomeArrowup : R.assetsImagesMineDesignerHomeArrowdowm
            }
            size={18}
            color={AppColors.grey98}
          />
        </Pressable>
      )}
    </>
  );
}

const styles = scaledStyles(() => ({
  window: { overflow: 'hidden' },
  chips: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: w(8),
    rowGap: w(10),
  },
  chip: {
    height: w(32),
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: w(12),
    borderRadius: r(16),
    backgroundColor: AppColors.greyF7,
  },
  name: { color: AppColors.grey33, fontSize: sp(13) },
  fold: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: w(6),
    paddingBottom: w(2),
  },
  foldText: { color: AppColors.grey98, fontSize: sp(13) },
}));
