import {
  type CustomBlockRenderer,
  IMGElementContainer,
  IMGElementContentError,
  IMGElementContentLoading,
  IMGElementContentSuccess,
  type IMGElementProps,
  type ImageDimensions,
  useIMGElementProps,
  useIMGElementState,
} from '@native-html/render';
import { type RefObject, use, useEffect, useLayoutEffect, useReducer, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { ImageLoadingWidget } from '@/vesk_base/widgets/pictures/image_placeholders';

import { GrowthContext, NearnessContext } from './use_steady_scroll';

/** Height by width of most photos: the placeholder's shape until a picture has loaded. */
const USUAL_SHAPE = 3 / 4;

/**
 * A picture in a case's text. If loading fails, it is retried together with all other failed pictures;
 * `@native-html/render` alone would request it only once.
 */
export const TextPicture: CustomBlockRenderer = props => {
  const picture = useIMGElementProps(props);
  const [tries, tryAgain] = useReducer((count: number) => count + 1, 0);
  return <OneTry key={tries} picture={picture} onRetry={tryAgain} />;
};

function OneTry({ picture, onRetry }: { picture: IMGElementProps; onRetry: () => void }) {
  const { contentWidth: width = 0 } = picture;
  const known = useIMGElementState({
    ...picture,
    initialDimensions: { width, height: width * USUAL_SHAPE },
  });
  const view = useGrowth(known.dimensions.height);
  const state = { ...known, dimensions: inColumn(known.dimensions) };
  const isNear = useIsNear(view);
  const hasFailed = state.type === 'error';
  useEffect(() => {
    if (hasFailed) return NetworkImageUtil.listenToRetry(onRetry);
  }, [hasFailed, onRetry]);
  return (
    <View ref={view} collapsable={false} style={styles.place}>
      <IMGElementContainer {...picture.containerProps} style={state.containerStyle}>
        {state.type === 'success' &&
          (isNear ? <IMGElementContentSuccess {...state} /> : <View style={state.dimensions} />)}
        {state.type === 'loading' && (
          <IMGElementContentLoading {...state}>
            <ImageLoadingWidget />
          </IMGElementContentLoading>
        )}
        {state.type === 'error' && <IMGElementContentError {...state} altColor={AppColors.greyBB} />}
      </IMGElementContainer>
    </View>
  );
}

/** The size of a picture, at most as wide as its column. `@native-html/render` only knows the width of the page. */
const inColumn = ({ width, height }: ImageDimensions) =>
  (width && height
    ? { width, maxWidth: '100%', aspectRatio: width / height }
    : { width, height }) as ImageDimensions;

/**
 * Whether to draw a picture: always on iOS, and on Android only near the screen. A text may have dozens, some many
 * screens high, and Android keeps each in memory twice, since graphics memory holds a copy (SkiaDisplayList.cpp,
 * prepareListAndChildren). iOS has room for all of them and might have to reload them.
 */
function useIsNear(view: RefObject<View | null>) {
  const page = use(NearnessContext);
  const [isNear, setNear] = useState(true);
  useEffect(() => {
    if (!page || Platform.OS === 'ios') return;
    const look = () => view.current && setNear(page.isNear(view.current));
    look();
    return page.moved.listen(look);
  }, [page, view]);
  return isNear;
}

/**
 * Returns a ref for a picture's view. If a new `size` makes the view grow while it begins above the screen, the page
 * scrolls by the same height, so that the text on the screen stays in place.
 */
function useGrowth(size: number) {
  const view = useRef<View>(null);
  const before = useRef<number>(null);
  const tell = use(GrowthContext);
  useLayoutEffect(() => {
    const { top, height } = view.current!.getBoundingClientRect();
    const growth = height - (before.current ?? height);
    before.current = height;
    if (growth && top < 0) tell(growth);
  }, [size, tell]);
  return view;
}

// Shrinks beside other pictures in a row, as in a browser.
const styles = StyleSheet.create({ place: { flexShrink: 1 } });
