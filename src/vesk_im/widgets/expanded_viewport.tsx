import type { Ref } from 'react';
import { FlatList, type FlatListProps, StyleSheet } from 'react-native';

import { useRowLayout } from './use_row_layout';

/**
 * The list of a chat. One that is shorter than its place stands at the far end: at the top when it is `inverted`
 * and grows upwards, else at the bottom. It fits into a `SmartRefresher`.
 */
export const ExpandedViewport = <T,>(props: FlatListProps<T> & { ref?: Ref<FlatList<T>> }) => (
  <FlatList
    {...useRowLayout(props)}
    // A tap on an iPhone's clock would lead a reader of older messages away, to the newest.
    scrollsToTop={!props.inverted}
    {...props}
    contentContainerStyle={[styles.content, props.contentContainerStyle]}
  />
);

const styles = StyleSheet.create({ content: { flexGrow: 1, justifyContent: 'flex-end' } });
