import { type Ref, useContext, useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { listGesture } from '../list_gesture';
import { PagerContext } from './pager_context';

/** A scroll view within a page of a vertical `Pager`. Swiping beyond its ends moves the pager. */
export function PagerScrollView(props: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const { pan, hold } = useContext(PagerContext)!;
  const lengths = useRef({ offset: 0, viewport: 0, content: 0 });
  const note = (change: Partial<typeof lengths.current>) => {
    const { offset, viewport, content } = Object.assign(lengths.current, change);
    hold.set({ back: offset > 0, forth: offset < content - viewport - 1 });
  };
  return (
    <GestureDetector gesture={listGesture().simultaneousWithExternalGesture(pan)} touchAction="pan-y">
      <ScrollView
        scrollEventThrottle={16}
        {...props}
        bounces={false}
        overScrollMode="never"
        onScroll={event => {
          note({ offset: event.nativeEvent.contentOffset.y });
          props.onScroll?.(event);
        }}
        onLayout={event => {
          note({ viewport: event.nativeEvent.layout.height });
          props.onLayout?.(event);
        }}
        onContentSizeChange={(width, height) => {
          note({ content: height });
          props.onContentSizeChange?.(width, height);
        }}
      />
    </GestureDetector>
  );
}
