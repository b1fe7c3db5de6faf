import type { ReactNode } from 'react';
import { View } from 'react-native';

import { TouchFilter } from '@/platform/input/touch_filter';

import { useSelector } from '../widgets/provider_widget';
import { doubleTaps, SLOP } from './double_taps';

/** Wraps the whole app. Ignores the second tap of a double tap if the first one has opened or closed a page. */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  const cover = useSelector(doubleTaps, it => it.cover);
  return (
    <TouchFilter mayPress={doubleTaps.mayPress} onLifted={doubleTaps.lifted}>
      {children}
      {cover && (
        <View
          collapsable={false}
          style={{
            position: 'absolute',
            left: cover.x - SLOP,
            top: cover.y - SLOP,
            width: 2 * SLOP,
            height: 2 * SLOP,
          }}
        />
      )}
    </TouchFilter>
  );
}
