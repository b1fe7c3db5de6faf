import { useEffect, useState } from 'react';
import { Easing, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { Path, Svg } from 'react-native-svg';

import { screen } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { listGesture } from '@/vesk_base/widgets/list_gesture';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

import { type CityPickerModel, HEIGHTS, HOT_CITIES, HOT_TAG } from './city_picker_model';

interface Props {
  model: CityPickerModel;
  selectedColor: string;
  /** Each increase scrolls the list to the chosen entry. */
  reveals: number;
  onChoose: (name: string, isHot: boolean) => void;
}

const TAG_HEIGHT = 16;

/** The regions of one level in alphabetical order, with an index of letters at the side. */
export function RegionList({ model, selectedColor, reveals, onChoose }: Props) {
  const [watcher] = useState(() => new ScrollWatcher());
  useEffect(() => () => watcher.dispose(), [watcher]);
  useEffect(() => {
    if (!reveals || !model.chosenOffset) return;
    const timer = setTimeout(() => void watcher.animateTo(model.chosenOffset, 200, Easing.ease), 100);
    return () => clearTimeout(timer);
  }, [reveals, model, watcher]);

  const chosen = model.labels[model.level];
  return (
    <View style={styles.fill}>
      {/* Otherwise scrolling the list would drag the sheet as well. */}
      <GestureDetector gesture={listGesture().disallowInterruption(true)} touchAction="pan-y">
        <ScrollView {...watcher.props} showsVerticalScrollIndicator={false}>
          {model.level === 0 && <HotCities onChoose={name => onChoose(name, true)} />}
          {model.entries.map(({ name, tagIndex, isShowSuspension, offset }) => (
            <View key={offset}>
              {isShowSuspension && <Section tag={tagIndex} />}
              <Pressable
                accessibilityRole="button"
                aria-selected={name === chosen}
                style={styles.row}
                onPress={() => onChoose(name, false)}
              >
                <Text style={[styles.name, name === chosen && { color: selectedColor }]}>{name}</Text>
                {name === chosen && <Check color={selectedColor} />}
              </Pressable>
            </View>
          ))}
        </ScrollView>
      </GestureDetector>
      <FloatingSection model={model} watcher={watcher} />
      <IndexBar tags={model.tags} onTag={tag => watcher.jumpTo(model.offsetOf(tag))} />
    </View>
  );
}

const Section = ({ tag }: { tag: string }) => (
  <View style={styles.section}>
    <Text numberOfLines={1} style={styles.tag}>
      {tag === HOT_TAG ? '热门城市' : tag}
    </Text>
  </View>
);

function FloatingSection({ model, watcher }: { model: CityPickerModel; watcher: ScrollWatcher }) {
  const tag = useSelector(watcher, it => model.tagAt(it.offset));
  return (
    <View aria-hidden style={styles.floating}>
      {tag !== undefined && <Section tag={tag} />}
    </View>
  );
}

const HotCities = ({ onChoose }: { onChoose: (name: string) => void }) => (
  <View style={styles.hot}>
    <Section tag={HOT_TAG} />
    <View style={styles.grid}>
      {HOT_CITIES.map(name => (
        <Pressable
          key={name}
          accessibilityRole="button"
          style={[styles.city, { width: screen.width / 4.5 }]}
          onPress={() => onChoose(name)}
        >
          <Text style={styles.name}>{name}</Text>
        </Pressable>
      ))}
    </View>
  </View>
);

/** Scrolls the list to the letter under the finger, on touch and while the finger slides. */
function IndexBar({ tags, onTag }: { tags: string[]; onTag: (tag: string) => void }) {
  const [height, setHeight] = useState(1);
  const follow = ({ y }: { y: number }) => {
    const tag = tags[Math.floor((y / height) * tags.length)];
    if (tag) onTag(tag);
  };
  const slide = Gesture.Pan().runOnJS(true).minDistance(0).onBegin(follow).onUpdate(follow);
  return (
    <View style={styles.side}>
      <GestureDetector gesture={slide}>
        <View
          testID="region-index"
          aria-hidden
          collapsable={false}
          style={[styles.index, { maxHeight: tags.length * TAG_HEIGHT }]}
          onLayout={event => setHeight(event.nativeEvent.layout.height)}
        >
          {tags.map(tag => (
            <Text key={tag} style={styles.letter}>
              {tag}
            </Text>
          ))}
        </View>
      </GestureDetector>
    </View>
  );
}

const Check = ({ color }: { color: string }) => (
  <Svg width={14} height={14} viewBox="0 0 24 24">
    <Path d="M3 13l6 6L21 6" fill="none" stroke={color} strokeWidth={2.5} />
  </Svg>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { height: HEIGHTS.row, flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: 16 },
  name: { fontSize: 14, color: AppColors.black },
  section: {
    height: HEIGHTS.section,
    justifyContent: 'center',
    paddingLeft: 16,
    backgroundColor: AppColors.greyF7,
  },
  tag: { fontSize: 12, color: AppColors.grey99 },
  floating: { position: 'absolute', left: 0, right: 0, top: 0, pointerEvents: 'none' },
  hot: { height: HEIGHTS.hotCities },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  city: { height: (HEIGHTS.hotCities - HEIGHTS.section) / 3, alignItems: 'center', justifyContent: 'center' },
  side: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  index: { flex: 1, width: 30, cursor: 'pointer' },
  letter: { flex: 1, textAlign: 'center', fontSize: 11, color: AppColors.grey66 },
});
