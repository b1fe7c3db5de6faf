import {
  type CustomBlockRenderer,
  IMGElementContainer,
  IMGElementContentError,
  IMGElementContentLoading,
  IMGElementContentSuccess,
  type IMGElementProps,
  useIMGElementProps,
  useIMGElementState,
} from '@native-html/render';
import { use, useEffect, useLayoutEffect, useReducer, useRef } from 'react';
import { View } from 'react-native';

import { FarPageContext } from '@/platform/view/far_page';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { ImageLoadingWidget } from '@/vesk_base/widgets/pictures/image_placeholders';

import { GrowthContext } from './use_steady_scroll';

/** Of most photos, height by width: so much room is kept for each until it has come. */
const USUAL_SHAPE = 3 / 4;

/** A picture in a text of HTML. The package asks for it once; after a failure this one asks again with all others. */
export const TextPicture: CustomBlockRenderer = props => {
  const picture = useIMGElementProps(props);
  const [tries, tryAgain] = useReducer((count: number) => count + 1, 0);
  return <OneTry key={tries} picture={picture} onRetry={tryAgain} />;
};

function OneTry({ picture, onRetry }: { picture: IMGElementProps; onRetry: () => void }) {
  const { contentWidth: width = 0 } = picture;
  const state = useIMGElementState({
    ...picture,
    initialDimensions: { width, height: width * USUAL_SHAPE },
  });
  const isFar = use(FarPageContext);
  const hasFailed = state.type === 'error';
  useEffect(() => {
    if (hasFailed) return NetworkImageUtil.listenToRetry(onRetry);
  }, [hasFailed, onRetry]);
  return (
    <View ref={useGrowth(state.dimensions.height)} collapsable={false}>
      <IMGElementContainer {...picture.containerProps} style={state.containerStyle}>
        {state.type === 'success' &&
          (isFar ? <View style={state.dimensions} /> : <IMGElementContentSuccess {...state} />)}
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

/** Tells the page around when a view that begins above the screen becomes higher. */
function useGrowth(height: number) {
  const view = useRef<View>(null);
  const before = useRef(height);
  const tell = use(GrowthContext);
  useLayoutEffect(() => {
    const growth = height - before.current;
    before.current = height;
    if (growth && view.current!.getBoundingClientRect().top < 0) tell(growth);
  }, [height, tell]);
  return view;
}
