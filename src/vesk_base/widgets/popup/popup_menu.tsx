import { type ReactNode, useEffect, useRef, useState } from 'react';
import { PanResponder, Pressable, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import Svg, { Polygon } from 'react-native-svg';

import { overlay } from '@/platform/view/overlay_host';
import { screen } from '@/platform/screen';
import { Barrier } from '../popups';

import { ARROW, ITEM, layOutPopup, type Rect } from './popup_layout';

export interface MenuItem {
  image: ReactNode;
  title: string;
  textStyle: TextStyle;
}

interface Options {
  items: readonly MenuItem[];
  onClickMenu?: (item: MenuItem) => void;
  maxColumn?: number;
  backgroundColor?: string;
  lineColor?: string;
}

const PRESSED = '#00000055';
/** Pixels after which a touch is a drag. */
const DRAG_SLOP = 10;

/** A small menu beside a view, with an arrow that points at it. One menu shows at a time. */
export class PopupMenu {
  private static dismissCurrent = () => {};

  /** Puts this menu away if it shows; another one stays. */
  dismiss = () => {};

  constructor(private readonly options: Options) {}

  /** Shows the menu beside a view that is on the screen. */
  show(anchor: View) {
    PopupMenu.dismissCurrent();
    let isWanted = true;
    let remove = () => {};
    const dismiss = () => {
      isWanted = false;
      remove();
    };
    this.dismiss = PopupMenu.dismissCurrent = dismiss;
    anchor.measureInWindow((x, y, width, height) => {
      if (!isWanted) return;
      const rect = { x, y, width, height };
      remove = overlay.insert(() => <Menu {...this.options} anchor={rect} onDismiss={dismiss} />, {
        onBack: dismiss,
      });
    });
  }
}

interface MenuProps extends Options {
  anchor: Rect;
  onDismiss: () => void;
}

function Menu({
  items,
  onClickMenu,
  maxColumn = 1,
  backgroundColor = '#FFFFFF',
  lineColor = 'transparent',
  anchor,
  onDismiss,
}: MenuProps) {
  const { x, y, width, height, columns, isDown, arrowX } = layOutPopup(anchor, items.length, maxColumn, {
    width: screen.width,
    top: initialWindowMetrics?.insets.top ?? 0,
  });
  // A finger that starts on an item and then moves chooses nothing.
  const [drag] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.hypot(dx, dy) > DRAG_SLOP,
      onPanResponderGrant: onDismiss,
    }),
  );
  const first = useRef<View>(null);
  useEffect(() => first.current?.focus(), []);

  const rows = Math.ceil(items.length / columns);
  return (
    <View style={StyleSheet.absoluteFill} {...drag.panHandlers}>
      <Barrier color="#00000066" onPress={onDismiss} />
      <Arrow color={backgroundColor} isDown={isDown} x={arrowX} y={isDown ? y + height : y - ARROW.height} />
      <View role="menu" style={[styles.menu, { left: x, top: y, width, height, backgroundColor }]}>
        {items.map((item, index) => (
          <Pressable
            key={index}
            ref={index === 0 ? first : null}
            role="menuitem"
            onPress={() => {
              onClickMenu?.(item);
              onDismiss();
            }}
            style={({ pressed }) => [
              styles.item,
              pressed && styles.pressed,
              {
                borderRightColor: index % columns < columns - 1 ? lineColor : 'transparent',
                borderBottomColor: index < (rows - 1) * columns ? lineColor : 'transparent',
              },
            ]}
          >
            <View style={styles.image}>{item.image}</View>
            <Text numberOfLines={1} style={item.textStyle}>
              {item.title}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

function Arrow({ color, isDown, x, y }: { color: string; isDown: boolean; x: number; y: number }) {
  const { width, height } = ARROW;
  const points = isDown
    ? `0,-1 ${width},-1 ${width / 2},${height}`
    : `${width / 2},0 0,${height + 1} ${width},${height + 1}`;
  return (
    <View style={{ position: 'absolute', left: x, top: y }}>
      <Svg width={width} height={height}>
        <Polygon points={points} fill={color} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  menu: { position: 'absolute', flexDirection: 'row', flexWrap: 'wrap', overflow: 'hidden', borderRadius: 4 },
  item: {
    ...ITEM,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    paddingLeft: 11,
    borderRightWidth: 1,
    borderBottomWidth: 1,
  },
  pressed: { backgroundColor: PRESSED },
  image: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
});
