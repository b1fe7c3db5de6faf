import { useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

/** A row of cards that scrolls sideways, and begins anew when some of them have gone. */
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
        // Android would leave it beyond its end, with nothing to see (ReactHorizontalScrollView.java, onLayoutChange).
        if (width < length.current) view.current?.scrollTo({ x: 0, animated: false });
        length.current = width;
      }}
    />
  );
}
