/*
 * Draws a row of tabs whose label size, label colour, indicator and scroll offset follow the
 * controller's shared `position`. The tabs report their places through layout events. These are
 * gathered in React state and handed to the animations only when complete. From then on, worklets
 * compute the motion from the places, `position` and `change`, without rendering again for each
 * frame. React renders again for a new selected index, which sets the accessibility state and the
 * base style of the labels.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import Animated, {
  interpolateColor,
  scrollTo,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';

import { useSelector } from '../provider_widget';

import type { TabController } from './tab_controller';
import { between, centredOffset, offsetOnTheWay, selectedShare } from './tab_motion';

/**
 * Size and colour are required, because `Label` divides the sizes and interpolates the colours.
 */
type LabelStyle = TextStyle & { fontSize: number; color: string };

interface Props {
  controller: TabController;
  labels: string[];
  labelStyle: LabelStyle;
  unselectedLabelStyle: LabelStyle;
  labelPadding?: ViewStyle;
  /** Shown centred below the selected tab, and moves with the selection. */
  indicator: ReactNode;
  /** The space for the indicator below the labels. */
  indicatorWeight?: number;
  /** Also called for a tap on the selected tab. */
  onTap?: (index: number) => void;
  /** If false, the user cannot scroll the tabs. They still scroll to the selected one. */
  canDrag?: boolean;
  style?: ViewStyle;
}

/**
 * Measured within the scrolled content, so it does not change when the strip scrolls.
 */
interface TabPlace {
  x: number;
  width: number;
}

/**
 * A scrolling tab bar whose selected label is larger. All labels are laid out in the small size, and the selected one
 * is scaled up, so that its neighbours do not move.
 */
export function ScaledTabBar({
  controller,
  labels,
  labelStyle,
  unselectedLabelStyle,
  labelPadding,
  indicator,
  indicatorWeight = 2,
  onTap,
  canDrag = true,
  style,
}: Props) {
  const { position, change } = controller;
  const selected = useSelector(controller, it => it.index);
  // Stays empty until all tabs have been measured. The strip is not scrolled and the indicator is
  // invisible until then.
  const places = useSharedValue<TabPlace[]>([]);
  const viewport = useSharedValue(0);
  const strip = useAnimatedRef<Animated.ScrollView>();
  const [measured, setMeasured] = useState<TabPlace[]>([]);

  useEffect(() => {
    // Layout events come one by one, so `measured` can have gaps. With three labels of which 0 and
    // 2 have reported, `measured[1]` is undefined and nothing is handed on. `measured` does not
    // shrink when labels are removed, hence the `slice`: a surplus last place would make the
    // content seem too wide.
    const isWhole = labels.every((_, index) => measured[index]);
    if (isWhole) places.set(measured.slice(0, labels.length));
  }, [labels, measured, places]);

  // After a tap, the tab bar scrolls from its current offset: the user may have scrolled it, or tapped twice.
  const scrolled = useRef(0);
  // The offset of the strip and the position of the selection when the controller last notified.
  // The way to a new tab is computed from here.
  const start = useSharedValue({ offset: 0, position: selected });
  useEffect(
    () => controller.addListener(() => start.set({ offset: scrolled.current, position: position.get() })),
    [controller, position, start],
  );

  const centres = (all: TabPlace[]) => {
    'worklet';
    // A tab at x = 40 with a width of 60 has its centre at 70.
    return all.map(({ x, width }) => x + width / 2);
  };

  useAnimatedReaction(
    () => {
      const all = places.get();
      const last = all.at(-1);
      // Without places or a viewport width no offset can be computed, and null leaves the strip
      // where it is.
      if (!last || !viewport.get()) return null;
      // The right edge of the last tab: with x = 240 and a width of 60, the content is 300 wide.
      const content = last.x + last.width;
      const offsets = centres(all).map(it => centredOffset(it, viewport.get(), content));
      const { from, to } = change.get();
      // With no change from one tab to another under way, the offset follows `position` through
      // the centred offsets of the tabs. Otherwise it leads from the recorded start to the offset
      // of the target tab, so that the strip does not first jump to where the old tab would be
      // centred.
      if (from === to) return between(offsets, position.get());
      return offsetOnTheWay(start.get(), { offset: offsets[to]!, position: to }, position.get());
    },
    (offset, before) => {
      // Scrolling to an unchanged offset would pull the strip back after the user has scrolled it.
      if (offset !== null && offset !== before) scrollTo(strip, offset, 0, false);
    },
  );

  // Moves a box without width to the centre of the selection. Its inner box is 100 wide with a
  // left margin of -50, so an indicator of any smaller width is centred there without being
  // measured.
  const indicatorStyle = useAnimatedStyle(() => {
    const all = places.get();
    return {
      opacity: all.length ? 1 : 0,
      transform: [{ translateX: between(centres(all), position.get()) }],
    };
  });

  return (
    <Animated.ScrollView
      ref={strip}
      horizontal
      scrollEnabled={canDrag}
      showsHorizontalScrollIndicator={false}
      accessibilityRole="tablist"
      style={[styles.strip, !labels.length && styles.empty, style]}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => void (scrolled.current = nativeEvent.contentOffset.x)}
      onLayout={({ nativeEvent }) => viewport.set(nativeEvent.layout.width)}
    >
      {labels.map((label, index) => (
        <Pressable
          key={index}
          accessibilityRole="tab"
          accessibilityLabel={`${label}，第${index + 1}个标签，共${labels.length}个`}
          aria-selected={index === selected}
          style={[labelPadding, styles.tab, { marginBottom: indicatorWeight }]}
          onLayout={({ nativeEvent: { layout } }) =>
            setMeasured(before => {
              // Several tabs can report before the next render, so each update builds on the
              // previous one. It works on a copy, because React skips the render if it gets the
              // same array back.
              const all = [...before];
              all[index] = { x: layout.x, width: layout.width };
              return all;
            })
          }
          onPress={() => {
            // Runs before `onTap`, so the callback finds that the controller has already been told
            // of the tap.
            controller.animateTo(index);
            onTap?.(index);
          }}
        >
          <Label
            {...{ index, position, change, labelStyle, unselectedLabelStyle }}
            isSelected={index === selected}
          >
            {label}
          </Label>
        </Pressable>
      ))}
      <Animated.View style={[styles.indicator, indicatorStyle]}>
        <View style={styles.middle}>{indicator}</View>
      </Animated.View>
    </Animated.ScrollView>
  );
}

interface LabelProps extends Pick<Props, 'labelStyle' | 'unselectedLabelStyle'> {
  index: number;
  isSelected: boolean;
  position: SharedValue<number>;
  change: TabController['change'];
  children: string;
}

function Label({
  index,
  isSelected,
  position,
  change,
  labelStyle,
  unselectedLabelStyle,
  children,
}: LabelProps) {
  // The extra scale of the selected label. Sizes of 20 and 16 give 20 / 16 - 1 = 0.25, so a share
  // of 1 scales the label to 1.25 and a share of 0.5 to 1.125.
  const growth = labelStyle.fontSize / unselectedLabelStyle.fontSize - 1;
  const colours = [unselectedLabelStyle.color, labelStyle.color];
  const motion = useAnimatedStyle(() => {
    const share = selectedShare(index, position.get(), change.get());
    return {
      color: interpolateColor(share, [0, 1], colours),
      transform: [{ scale: 1 + growth * share }],
    };
  });
  // The order of the styles matters. Attributes such as the font weight switch at once with the
  // selection. The small font size then overrides that of the selected style, as the scale does
  // the enlarging and the layout must not change. The animated colour comes last, so that it wins
  // over both styles.
  return (
    <Animated.Text
      style={[
        isSelected ? labelStyle : unselectedLabelStyle,
        { fontSize: unselectedLabelStyle.fontSize },
        motion,
      ]}
    >
      {children}
    </Animated.Text>
  );
}

/**
 * A horizontal ScrollView grows by default, and `flexGrow: 0` keeps the strip from taking free
 * height. The indicator lies over the tabs, so it lets touches through.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  tab: { justifyContent: 'center' },
  empty: { height: 48 },
  indicator: { position: 'absolute', left: 0, bottom: 0, width: 0, pointerEvents: 'none' },
  middle: { position: 'absolute', bottom: 0, width: 100, marginLeft: -50, alignItems: 'center' },
});
