import { type ReactNode, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { ExposureAreaContext } from './exposure_area';
import { ExposureDetectorController } from './exposure_detector_controller';
import { type Rect, VisibilityInfo } from './visibility_info';

const NOWHERE: Rect = { left: 0, top: 0, right: 0, bottom: 0 };

interface Props {
  /** Names the view across the whole app: it is reported once for it. */
  exposureKey: string;
  onExposure: (info: VisibilityInfo) => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Reports when its child has been seen: at least half of it, for the controller's exposure time. */
export function ExposureDetector({ exposureKey, onExposure, style, children }: Props) {
  const view = useRef<View>(null);
  const area = useContext(ExposureAreaContext);
  const report = useEffectEvent(onExposure);

  useEffect(
    () =>
      ExposureDetectorController.instance.watch({
        key: exposureKey,
        measure: () =>
          new VisibilityInfo(exposureKey, view.current?.getBoundingClientRect() ?? NOWHERE, area()),
        onExposure: info => report(info),
      }),
    [exposureKey, area],
  );

  return (
    <View ref={view} collapsable={false} style={style}>
      {children}
    </View>
  );
}
