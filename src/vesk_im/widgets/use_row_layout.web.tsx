import { type CSSProperties, type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { type FlatListProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Pixels that a row is taken to have until it has been drawn. */
const GUESS = 70;
const CELL: CSSProperties = { display: 'flex', flexDirection: 'column', flexShrink: 0, contain: 'layout' };

/**
 * A browser tells a list when a row changes its size, but not when it changes its place. After one new row at the
 * start the list would draw the wrong ones, so their places are worked out here from their heights.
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
  /** Where the first rows of `counted` begin; it grows as far as the list asks. */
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
    // The list draws all its cells anew for each one that it adds, and a `View` costs several times as much.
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
