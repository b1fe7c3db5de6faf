import type { ReactNode } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';

import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { PagerScrollView } from '@/vesk_base/widgets/pager/pager_scroll_view';

import type { ListScroller } from './list_scroller';

interface Props extends Pick<ScrollViewProps, 'horizontal' | 'style' | 'contentContainerStyle' | 'testID'> {
  scroller: ListScroller;
  /** At its ends the list hands the finger to the pager around it. */
  isInPager?: boolean;
  /** All are mounted: each keeps a state of its own, and jumps need their true places. */
  children: ReactNode[];
}

/** A short list that tells its scroller of all sizes and movements. */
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
