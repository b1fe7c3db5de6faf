import { type ReactNode, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { ExposureAreaContext } from './exposure_area';
import { ExposureDetectorController, lookAgain } from './exposure_detector_controller';
import { VisibilityInfo } from './visibility_info';

interface Props {
  /**
   * Names the view across the whole app: it is reported once for it. A function is asked at each look, so that a new
   * name draws nothing anew.
   */
  exposureKey: string | (() => string);
  onExposure: (info: VisibilityInfo) => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Reports when its child has been seen: at least half of it, for the controller's exposure time. */
export function ExposureDetector({ exposureKey, onExposure, style, children }: Props) {
  const view = useRef<View>(null);
  const area = useContext(ExposureAreaContext);
  const report = useEffectEvent(onExposure);
  const nameNow = useEffectEvent(() => (typeof exposureKey === 'string' ? exposureKey : exposureKey()));

  useEffect(
    () =>
      ExposureDetectorController.instance.watch({
        get key() {
          return nameNow();
        },
        measure() {
          const clip = area();
          const bounds = clip && view.current?.getBoundingClientRect();
          return bounds ? new VisibilityInfo(nameNow(), bounds, clip) : null;
        },
        onExposure: info => report(info),
      }),
    [area],
  );
  useEffect(lookAgain);

  return (
    <View ref={view} collapsable={false} style={style} onLayout={lookAgain}>
      {children}
    </View>
  );
}
