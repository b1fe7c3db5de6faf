import type { ReactNode } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';

import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { PagerScrollView } from '@/vesk_base/widgets/pager/pager_scroll_view';

import type { ListScroller } from './list_scroller';

interface Props extends Pick<ScrollViewProps, 'horizontal' | 'style' | 'contentContainerStyle' | 'testID'> {
  scroller: ListScroller;
  /** Whether the pager around the list takes over a swipe that goes beyond the end of the list. */
  isInPager?: boolean;
  /** The entries. All stay mounted: they have state of their own, and scrolling to one needs their real sizes. */
  children: ReactNode[];
}

/** A short list that reports its sizes and scroll events to its `ListScroller`. */
export function ScrolledList({ scroller, isInPager, children, ...props }: Props) {
  const List = isInPager ? PagerScrollView : ScrollView;
  const length = props.horizontal ? 'width' : 'height';
  return (
    <List
      {...props}
      {...scroller.props}
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
    >
      {children.map((child, index) => (
        <View key={index} onLayout={event => scroller.measureEntry(index, event.nativeEvent.layout[length])}>
          {child}
        </View>
      ))}
      {!props.horizontal && <BottomInset />}
    </List>
  );
}
