import {
  memo,
  type ReactNode,
  startTransition,
  useDeferredValue,
  useEffect,
  useMemo,
  useReducer,
  useRef,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { Emitter } from '@/platform/emitter';
import { screen } from '@/platform/screen';

import { placeCards } from './waterfall_layout';

interface Props<T> {
  items: readonly T[];
  keyOf: (item: T, index: number) => string;
  /** Must not depend on loaded pictures, or cards would move when one arrives. */
  heightOf: (item: T) => number;
  /** Must always be the same function, because cells are memoised. */
  renderItem: (item: T, index: number) => ReactNode;
  /** A change of this value redraws all cards. */
  extraData: unknown;
  columnWidth: number;
  gap: number;
  columns?: number;
  /** Fires when the surrounding scroll view has moved. */
  scroll: Emitter;
  style?: StyleProp<ViewStyle>;
}

/** Cards of different heights in columns. Only those near the screen are mounted. */
export function Waterfall<T>({
  items,
  keyOf,
  heightOf,
  renderItem,
  extraData,
  columnWidth,
  gap,
  columns = 2,
  scroll,
  style,
}: Props<T>) {
  const view = useRef<View>(null);
  const { places, height } = useMemo(
    () => placeCards(items.map(heightOf), { columns, gap }),
    [items, heightOf, columns, gap],
  );
  const ahead = screen.height * 0.75;
  const [hidden, follow] = useReducer(
    // Ignores movements of less than a quarter of a screen, to render less often.
    (before: number, above: number) => (Math.abs(above - before) < screen.height / 4 ? before : above),
    0,
  );
  useEffect(() => {
    const look = () => {
      const above = -(view.current?.getBoundingClientRect().top ?? 0);
      // As a transition, new cards mount in small steps that do not block scrolling.
      startTransition(() => follow(above));
    };
    look();
    return scroll.listen(look);
  }, [scroll, extraData]);

  // The cards of a new page also mount in small steps, but their space is reserved at once.
  const count = useDeferredValue(items.length);
  const start = hidden - ahead;
  const end = start + screen.height + ahead * 2;
  return (
    <View ref={view} collapsable={false} style={[{ height }, style]}>
      {places.map((place, index) => {
        const item = items[index]!;
        if (index >= count || place.y > end || place.y + place.height < start) return null;
        return (
          <Cell
            key={keyOf(item, index)}
            {...{ item, index, extraData }}
            x={place.column * (columnWidth + gap)}
            y={place.y}
            width={columnWidth}
            height={place.height}
            renderItem={renderItem as (item: unknown, index: number) => ReactNode}
          />
        );
      })}
    </View>
  );
}

interface CellProps {
  item: unknown;
  index: number;
  extraData: unknown;
  x: number;
  y: number;
  width: number;
  height: number;
  renderItem: (item: unknown, index: number) => ReactNode;
}

/** Does not render again while the list only scrolls. */
const Cell = memo(({ item, index, x, y, width, height, renderItem }: CellProps) => (
  <View style={[styles.cell, { left: x, top: y, width, height }]}>{renderItem(item, index)}</View>
));

const styles = StyleSheet.create({
  // Tells browsers that a card does not affect the layout around it.
  cell: { position: 'absolute', contain: 'strict' } as ViewStyle,
});
