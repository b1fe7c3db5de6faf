import type { ReactNode } from 'react';
import { View } from 'react-native';

import { TouchFilter } from '@/platform/input/touch_filter';

import { useSelector } from '../widgets/provider_widget';
import { doubleTaps, SLOP } from './double_taps';

/** Stands around all that can be touched, and drops the second half of a double tap that would reach another page. */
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
