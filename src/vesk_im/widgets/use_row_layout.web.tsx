import { type CSSProperties, type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { type FlatListProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** The assumed height of a row that has not been rendered yet. */
const GUESS = 70;
const CELL: CSSProperties = { display: 'flex', flexDirection: 'column', flexShrink: 0, contain: 'layout' };

/**
 * In a browser, `onLayout` reports a row's new size, but not its new position. After a row has been added at the start,
 * the list would render the wrong rows. So the positions are computed here from the heights.
 */
export function useRowLayout<T>({ keyExtractor }: FlatListProps<T>): Partial<FlatListProps<T>> {
  const [props] = useState(() => (keyExtractor ? measuredRows(keyExtractor) : {}));
  return props;
}

interface CellProps {
  cellKey: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

function measuredRows<T>(keyOf: (item: T, index: number) => string): Partial<FlatListProps<T>> {
  const heights = new Map<string, number>();
  /** The offsets of the rows, as far as the list has needed them, and the `data` for which they were computed. */
  let starts = [0];
  let counted: unknown;

  function Cell({ cellKey, style, children }: CellProps) {
    const cell = useRef<HTMLDivElement>(null);
    useLayoutEffect(() => {
      const observer = new ResizeObserver(([entry]) => {
        const { height } = entry!.contentRect;
        if (heights.get(cellKey) !== height) starts = [0];
        heights.set(cellKey, height);
      });
      observer.observe(cell.current!);
      return () => observer.disconnect();
    }, [cellKey]);
    // Not a `View`, which takes several times as long: the list renders all cells again for each one that it adds.
    return (
      <div ref={cell} style={{ ...CELL, ...(StyleSheet.flatten(style) as CSSProperties) }}>
        {children}
      </div>
    );
  }

  return {
    CellRendererComponent: Cell,
    getItemLayout(data, index) {
      if (data !== counted) starts = [0];
      counted = data;
      for (let row = starts.length - 1; row <= index; row++)
        starts.push(starts[row]! + (heights.get(keyOf(data![row]!, row)) ?? GUESS));
      return { index, offset: starts[index]!, length: starts[index + 1]! - starts[index]! };
    },
  };
}
