import { type ReactNode, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { ExposureAreaContext } from './exposure_area';
import { ExposureDetectorController, measureAgain } from './exposure_detector_controller';
import { VisibilityInfo } from './visibility_info';

interface Props {
  /**
   * Identifies the view in the whole app; each key is reported once. A function is called at each measurement, so the
   * key can change without a render.
   */
  exposureKey: string | (() => string);
  onExposure: (info: VisibilityInfo) => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Reports an impression once at least half of its child has been visible for the controller's `exposureTime`. */
export function ExposureDetector({ exposureKey, onExposure, style, children }: Props) {
  const view = useRef<View>(null);
  const area = useContext(ExposureAreaContext);
  const report = useEffectEvent(onExposure);
  const currentKey = useEffectEvent(() => (typeof exposureKey === 'string' ? exposureKey : exposureKey()));

  useEffect(
    () =>
      ExposureDetectorController.instance.watch({
        get key() {
          return currentKey();
        },
        measure() {
          const clip = area();
          const bounds = clip && view.current?.getBoundingClientRect();
          return bounds ? new VisibilityInfo(currentKey(), bounds, clip) : null;
        },
        onExposure: info => report(info),
      }),
    [area],
  );
  useEffect(measureAgain);

  return (
    <View ref={view} collapsable={false} style={style} onLayout={measureAgain}>
      {children}
    </View>
  );
}
