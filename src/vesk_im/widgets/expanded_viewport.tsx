import type { Ref } from 'react';
import { FlatList, type FlatListProps, StyleSheet } from 'react-native';

import { useRowLayout } from './use_row_layout';

/**
 * The list of a chat. If it has only a few rows, these are at the top when `inverted` is set, otherwise at the bottom.
 * Can be used in a `SmartRefresher`.
 */
export const ExpandedViewport = <T,>(props: FlatListProps<T> & { ref?: Ref<FlatList<T>> }) => (
  <FlatList
    {...useRowLayout(props)}
    // In an inverted list, a tap on the iOS status bar would scroll away from older messages to the newest.
    scrollsToTop={!props.inverted}
    {...props}
    contentContainerStyle={[styles.content, props.contentContainerStyle]}
  />
);

const styles = StyleSheet.create({ content: { flexGrow: 1, justifyContent: 'flex-end' } });
