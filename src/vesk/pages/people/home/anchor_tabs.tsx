import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { TabController } from '@/vesk_base/widgets/tabs/tab_controller';
import { between } from '@/vesk_base/widgets/tabs/tab_motion';

export const ANCHOR_TABS_HEIGHT = 50;

/** Tabs that scroll to the sections of a page. Scrolling by hand does not change the selected tab. */
export function AnchorTabs({ labels, onTap }: { labels: string[]; onTap: (index: number) => void }) {
  const [controller] = useState(() => new TabController(labels.length));
  const selected = useSelector(controller, it => it.index);
  const [widths, setWidths] = useState(() => labels.map(() => 0));
  const { position } = controller;
  const tabWidth = screen.width / labels.length;
  const line = useAnimatedStyle(() => {
    const width = between(widths, position.get());
    return { width, transform: [{ translateX: (position.get() + 0.5) * tabWidth - width / 2 }] };
  });

  return (
    <View accessibilityRole="tablist" style={styles.bar}>
      {labels.map((label, index) => (
        <Pressable
          key={index}
          accessibilityRole="tab"
          aria-selected={index === selected}
          style={styles.tab}
          onPress={() => {
            controller.animateTo(index);
            onTap(index);
          }}
        >
          <Text
            style={[styles.label, index === selected && styles.selected]}
            onLayout={({ nativeEvent: { layout } }) =>
              setWidths(all => all.map((it, at) => (at === index ? layout.width : it)))
            }
          >
            {label}
          </Text>
        </Pressable>
      ))}
      <Animated.View style={[styles.line, line]} />
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    height: w(ANCHOR_TABS_HEIGHT),
    borderBottomWidth: 0.5,
    borderBottomColor: '#EDEDED',
    backgroundColor: AppColors.white,
  },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: sp(16), color: AppColors.grey99 },
  selected: { fontWeight: '700', color: AppColors.black11 },
  line: { position: 'absolute', left: 0, bottom: 0, height: w(2.5), backgroundColor: AppColors.theme },
}));
