import { memo, type ReactNode, startTransition, useEffect, useMemo, useReducer, useRef } from 'react';
import { View } from 'react-native';

import { screen } from '@/platform/screen';
import type { ValueNotifier } from '@/platform/emitter';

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
  /** How far the scroll view around is scrolled. */
  scroll: ValueNotifier<number>;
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
}: Props<T>) {
  const top = useRef(0);
  const { places, height } = useMemo(
    () => placeCards(items.map(heightOf), { columns, gap }),
    [items, heightOf, columns, gap],
  );
  const ahead = screen.height;
  const [from, follow] = useReducer(
    // A quarter of a screen is worth another look.
    (before: number, offset: number) => (Math.abs(offset - before) < screen.height / 4 ? before : offset),
    scroll.value,
  );
  useEffect(() => {
    // New cards come between the frames, not all at once.
    const look = () => startTransition(() => follow(scroll.value));
    look();
    return scroll.addListener(look);
  }, [scroll]);

  const start = from - top.current - ahead;
  const end = start + screen.height + ahead * 2;
  return (
    <View style={{ height }} onLayout={({ nativeEvent }) => (top.current = nativeEvent.layout.y)}>
      {places.map((place, index) => {
        const item = items[index]!;
        if (place.y > end || place.y + place.height < start) return null;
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
  <View style={{ position: 'absolute', left: x, top: y, width, height }}>{renderItem(item, index)}</View>
));
