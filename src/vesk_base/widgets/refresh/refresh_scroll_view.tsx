import { createContext, memo, type Ref, useCallback, useContext } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { HiddenTabContext } from '../scope';
import { FooterPlace, ListFooter } from './load_footer';
import { useRefresher } from './refresher';

type Props = ScrollViewProps & { ref?: Ref<ScrollView> };

const ScrollProps = createContext<Props>({});

/** The scroll view of a list in a `SmartRefresher`. Reports its measures, and has the footer as its last child. */
export const RefreshScrollView = (props: Props) => (
  <ScrollProps value={props}>
    <DetectedScrollView />
  </ScrollProps>
);

/** Memoised, because lists render again while they scroll, and the detector would take as long as the rows. */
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
      // iOS ignores a tap on the status bar if more than one list allows it, and lists in hidden tabs count, too.
      scrollsToTop={!useContext(HiddenTabContext)}
      {...props}
      ref={setRef}
      // `createPullGesture` replaces the system's bounce.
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
