import { createContext, memo, type Ref, useCallback, useContext } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { HiddenTabContext } from '../scope';
import { FooterPlace, ListFooter } from './load_footer';
import { useRefresher } from './refresher';

type Props = ScrollViewProps & { ref?: Ref<ScrollView> };

const ScrollProps = createContext<Props>({});

/** The scroll view of a refreshing list: it tells where it stands, and ends with the footer. */
export const RefreshScrollView = (props: Props) => (
  <ScrollProps value={props}>
    <DetectedScrollView />
  </ScrollProps>
);

/** Lists draw anew while they scroll; for the detector that would be as much work as for the rows. */
const DetectedScrollView = memo(() => (
  <GestureDetector gesture={useRefresher().scrolling}>
    <MeasuredScrollView />
  </GestureDetector>
));

function passOn<T>(view: T | null, ref: Ref<T> | undefined) {
  if (typeof ref === 'function') ref(view);
  else if (ref) ref.current = view;
}

function MeasuredScrollView() {
  const { ref, children, onScroll, onLayout, onContentSizeChange, ...props } = useContext(ScrollProps);
  const refresher = useRefresher();
  const { list, isHorizontal } = refresher;

  const setRef = useCallback(
    (view: ScrollView | null) => {
      list(view);
      passOn(view, ref);
    },
    [list, ref],
  );

  return (
    <ScrollView
      scrollEventThrottle={16}
      // A tap on an iPhone's clock moves nothing where two lists want it, and another tab is only unseen.
      scrollsToTop={!useContext(HiddenTabContext)}
      {...props}
      ref={setRef}
      // The refresher pulls instead.
      bounces={false}
      overScrollMode="never"
      onScroll={event => {
        const { x, y } = event.nativeEvent.contentOffset;
        refresher.measure({ offset: isHorizontal ? x : y });
        onScroll?.(event);
      }}
      onLayout={event => {
        const { width, height } = event.nativeEvent.layout;
        refresher.measure({ viewport: isHorizontal ? width : height });
        onLayout?.(event);
      }}
      onContentSizeChange={(width, height) => {
        refresher.measure({ content: isHorizontal ? width : height });
        onContentSizeChange?.(width, height);
      }}
    >
      {children}
      <FooterPlace value="list">{useContext(ListFooter)}</FooterPlace>
    </ScrollView>
  );
}
