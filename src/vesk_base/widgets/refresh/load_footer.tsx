import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { w } from '@/platform/screen';

import type { LoadStatus } from '../../view_model/refresh_controller';
import { useSelector } from '../provider_widget';
import type { LoadMoreOptions } from '../refresh_views';
import { useRefresher } from './refresher';

/** Milliseconds that the footer shows the result of a load before it closes. */
const RESULT_TIME = 300;
const CLOSE_TIME = 200;

/** Whether the footer is the last row of the list, or behind the list and visible if that is pulled beyond its end. */
export const FooterPlace = createContext<'list' | 'behind'>('behind');

/** The footer that the list has to render as its last row. */
export const ListFooter = createContext<ReactNode>(null);

interface Props {
  loadStyle?: LoadMoreOptions['loadStyle'];
  /** The height, or the width in a horizontal list. */
  extent?: number;
  children: (status: LoadStatus) => ReactNode;
}

/** The container of a load-more footer, which opens and closes it. */
export function LoadFooter({ loadStyle = 'showAlways', extent = w(49), children }: Props) {
  const { controller, isHorizontal, start } = useRefresher();
  const place = useContext(FooterPlace);
  const status = useSelector(controller, it => it.loadStatus);
  // Stays open after a failure, so that the user can retry.
  const isWanted = status === 'loading' || status === 'failed';
  const hasRoom = useLinger(isWanted) || isWanted;
  const isInList = loadStyle === 'showAlways' || (loadStyle === 'showWhenLoading' && hasRoom);

  const room = useAnimatedStyle(() => {
    const size = isInList ? extent : withTiming(0, { duration: CLOSE_TIME });
    return isHorizontal ? { width: size } : { height: size };
  });
  const flip = start === 'bottom' && { transform: [{ scaleY: -1 }] };

  if (place === 'list')
    return <Animated.View style={[{ overflow: 'hidden' }, room, flip]}>{children(status)}</Animated.View>;
  if (isInList) return null;
  return (
    <View style={isHorizontal ? { width: extent, flex: 1 } : { height: extent }}>{children(status)}</View>
  );
}

/** Follows its argument, but stays true for `RESULT_TIME` after that has become false. */
function useLinger(value: boolean) {
  const [lingers, setLingers] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setLingers(value), value ? 0 : RESULT_TIME);
    return () => clearTimeout(timer);
  }, [value]);
  return lingers;
}
