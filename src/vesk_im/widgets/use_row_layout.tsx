import type { FlatListProps } from 'react-native';

/** Further props for a list whose rows change their places. Phones tell it of each such change by themselves. */
export const useRowLayout = <T,>(_props: FlatListProps<T>): Partial<FlatListProps<T>> => ({});
