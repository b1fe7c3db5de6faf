import type { FlatListProps } from 'react-native';

/** Additional props for a list whose rows move. Only needed in browsers, see `use_row_layout.web.tsx`. */
export const useRowLayout = <T,>(_props: FlatListProps<T>): Partial<FlatListProps<T>> => ({});
