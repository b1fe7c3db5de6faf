import { type ReactNode, useEffect, useRef, useState } from 'react';
import { PanResponder, Pressable, StyleSheet, Text, type TextStyle, View } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';

import { screen } from '@/platform/screen';
import { safeArea } from '@/platform/view/safe_area';

import { AppColors } from '../../res/app_colors';
import { showOverPage } from '../../router/page_overlay';
import { Barrier } from '../dialogs/popups';
import {
  ARROW_HEIGHT,
  columnCount,
  LARGE_ITEMS,
  layOutPopup,
  type PopupSizes,
  type Rect,
} from './popup_layout';

interface MenuItem {
  /** An icon before the title. Without an icon, the title is centred. */
  image?: ReactNode;
  title: string;
  textStyle: TextStyle;
}

interface Options<Item> {
  items: readonly Item[];
  onClickMenu?: (item: Item) => void;
  /** Called once when the menu has closed, after `onClickMenu`. */
  onDismiss?: () => void;
  maxColumn?: number;
  /** The exact number of columns. Overrides `maxColumn`. */
  columns?: number;
  sizes?: PopupSizes;
  barrierColor?: string;
  highlightColor?: string;
  backgroundColor?: string;
  lineColor?: string;
}

/** Pixels after which a touch counts as a drag. */
const DRAG_SLOP = 10;

/** A small menu next to a view, with an arrow that points to it. Only one menu is open at a time. */
export class PopupMenu<Item extends MenuItem = MenuItem> {
  private static dismissCurrent = () => {};

  /** Closes this menu if it is open, but no other one. */
  dismiss = () => {};

  constructor(private readonly options: Options<Item>) {}

  /** Opens the menu next to a view that is on the screen. */
  show(anchor: View) {
    PopupMenu.dismissCurrent();
    if (!this.options.items.length) return;
    let isWanted = true;
    let remove = () => {};
    const dismiss = () => {
      if (!isWanted) return;
      isWanted = false;
      remove();
      this.options.onDismiss?.();
    };
    this.dismiss = PopupMenu.dismissCurrent = dismiss;
    anchor.measureInWindow((x, y, width, height) => {
      if (!isWanted) return;
      const rect = { x, y, width, height };
      remove = showOverPage(() => <Menu {...this.options} anchor={rect} onDismiss={dismiss} />, dismiss);
    });
  }
}

interface MenuProps<Item> extends Options<Item> {
  anchor: Rect;
  onDismiss: () => void;
}

function Menu<Item extends MenuItem>({
  items,
  onClickMenu,
  maxColumn = 1,
  columns = columnCount(items.length, maxColumn),
  sizes = LARGE_ITEMS,
  barrierColor = '#00000066',
  highlightColor = '#00000055',
  backgroundColor = AppColors.white,
  lineColor = 'transparent',
  anchor,
  onDismiss,
}: MenuProps<Item>) {
  const room = { width: screen.width, top: safeArea.top };
  const { x, y, width, height, isDown, arrowX } = layOutPopup(anchor, items.length, columns, room, sizes);
  // A touch that starts on an item and then moves closes the menu, without selecting the item.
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
      <Barrier color={barrierColor} onPress={onDismiss} />
      <Arrow
        width={sizes.arrowWidth}
        color={backgroundColor}
        isDown={isDown}
        x={arrowX}
        y={isDown ? y + height : y - ARROW_HEIGHT}
      />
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
              // In percent, because rounded widths could add up to slightly more than the row, and wrap the last item.
              { width: `${Math.floor(1000 / columns) / 10}%`, height: sizes.item.height },
              item.image ? styles.withImage : styles.plain,
              pressed && { backgroundColor: highlightColor },
              {
                borderRightColor: index % columns < columns - 1 ? lineColor : 'transparent',
                borderBottomColor: index < (rows - 1) * columns ? lineColor : 'transparent',
              },
            ]}
          >
            {!!item.image && <View style={styles.image}>{item.image}</View>}
            <Text numberOfLines={1} style={item.textStyle}>
              {item.title}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

interface ArrowProps {
  width: number;
  color: string;
  isDown: boolean;
  x: number;
  y: number;
}

function Arrow({ width, color, isDown, x, y }: ArrowProps) {
  const height = ARROW_HEIGHT;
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
    flexDirection: 'row',
    alignItems: 'center',
    borderRightWidth: 1,
    borderBottomWidth: 1,
  },
  withImage: { gap: 11, paddingLeft: 11 },
  plain: { justifyContent: 'center' },
  image: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
});
