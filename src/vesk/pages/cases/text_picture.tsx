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
import { useEffect, useReducer } from 'react';

import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

/** A picture in a text of HTML. The package asks for it once; after a failure this one asks again with all others. */
export const TextPicture: CustomBlockRenderer = props => {
  const picture = useIMGElementProps(props);
  const [tries, tryAgain] = useReducer((count: number) => count + 1, 0);
  return <OneTry key={tries} picture={picture} onRetry={tryAgain} />;
};

function OneTry({ picture, onRetry }: { picture: IMGElementProps; onRetry: () => void }) {
  const state = useIMGElementState(picture);
  const hasFailed = state.type === 'error';
  useEffect(() => {
    if (hasFailed) return NetworkImageUtil.listenToRetry(onRetry);
  }, [hasFailed, onRetry]);
  return (
    <IMGElementContainer {...picture.containerProps} style={state.containerStyle}>
      {state.type === 'success' && <IMGElementContentSuccess {...state} />}
      {state.type === 'loading' && <IMGElementContentLoading {...state} />}
      {state.type === 'error' && <IMGElementContentError {...state} />}
    </IMGElementContainer>
  );
}
