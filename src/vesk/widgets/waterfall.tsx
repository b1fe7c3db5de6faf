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
  /** Known beforehand, so that nothing moves when pictures arrive. */
  heightOf: (item: T) => number;
  /** One function for as long as the list lives. */
  renderItem: (item: T, index: number) => ReactNode;
  /** Changes when cards have to be drawn anew. */
  extraData: unknown;
  columnWidth: number;
  gap: number;
  columns?: number;
  /** Tells when the scroll view around has moved. */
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
    // A quarter of a screen is worth another look.
    (before: number, above: number) => (Math.abs(above - before) < screen.height / 4 ? before : above),
    0,
  );
  useEffect(() => {
    const look = () => {
      const above = -(view.current?.getBoundingClientRect().top ?? 0);
      // New cards come between the frames, not all at once.
      startTransition(() => follow(above));
    };
    look();
    return scroll.listen(look);
  }, [scroll, extraData]);

  // The cards of a further page come between the frames too; their room is there at once.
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

/** Stays as it is while the list only scrolls. */
const Cell = memo(({ item, index, x, y, width, height, renderItem }: CellProps) => (
  <View style={[styles.cell, { left: x, top: y, width, height }]}>{renderItem(item, index)}</View>
));

const styles = StyleSheet.create({
  // Tells browsers that a card changes nothing around it.
  cell: { position: 'absolute', contain: 'strict' } as ViewStyle,
});
