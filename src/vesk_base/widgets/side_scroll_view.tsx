import { useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

/** A horizontal list of cards. Scrolls back to the start when it becomes shorter. */
export function SideScrollView(props: ScrollViewProps) {
  const view = useRef<ScrollView>(null);
  const length = useRef(0);
  return (
    <ScrollView
      ref={view}
      horizontal
      showsHorizontalScrollIndicator={false}
      {...props}
      onContentSizeChange={width => {
        // Android may leave the list scrolled beyond its new end, so that it looks empty
        // (ReactHorizontalScrollView.java, onLayoutChange).
        if (width < length.current) view.current?.scrollTo({ x: 0, animated: false });
        length.current = width;
      }}
    />
  );
}
