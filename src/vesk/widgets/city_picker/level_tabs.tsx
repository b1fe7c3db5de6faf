import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text } from 'react-native';
import Animated from 'react-native-reanimated';

import { AppColors } from '@/vesk_base/res/app_colors';

interface Props {
  /** Empty for levels that the user has not reached. */
  labels: string[];
  level: number;
  selectedColor: string;
  onTap: (level: number) => void;
}

const PADDING = 16;

/** Tabs for province, city and district, with an animated line below the current one. */
export function LevelTabs({ labels, level, selectedColor, onTap }: Props) {
  const [widths, setWidths] = useState([0, 0, 0]);
  const left = widths.slice(0, level).reduce((sum, it) => sum + it, PADDING);
  const width = Math.max(widths[level]! - 2 * PADDING, 0);
  const strip = useRef<ScrollView>(null);
  const [stripWidth, setStripWidth] = useState(0);
  const end = left + width + PADDING;
  // Keeps the current tab visible, which long names could push off the screen.
  useEffect(() => strip.current?.scrollTo({ x: Math.max(end - stripWidth, 0) }), [end, stripWidth]);
  return (
    <ScrollView
      ref={strip}
      horizontal
      onLayout={event => setStripWidth(event.nativeEvent.layout.width)}
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.tabs}
    >
      {labels.filter(Boolean).map((label, index) => (
        <Pressable
          key={index}
          accessibilityRole="tab"
          aria-selected={index === level}
          style={styles.tab}
          onLayout={({ nativeEvent: { layout } }) =>
            setWidths(all => all.map((it, at) => (at === index ? layout.width : it)))
          }
          onPress={() => onTap(index)}
        >
          <Text style={[styles.label, index === level && { color: selectedColor }]}>{label}</Text>
        </Pressable>
      ))}
      {widths[0]! > 0 && (
        <Animated.View style={[styles.indicator, { left, width, backgroundColor: selectedColor }]} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  tabs: { flexGrow: 0, flexShrink: 0, height: 48, marginBottom: 10 },
  tab: { height: 48, paddingHorizontal: PADDING, justifyContent: 'center' },
  label: { fontSize: 14, color: AppColors.black },
  indicator: {
    position: 'absolute',
    bottom: 0,
    height: 2,
    transitionProperty: ['left', 'width'],
    transitionDuration: 300,
  } as object,
});
