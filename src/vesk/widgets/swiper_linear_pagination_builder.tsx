import { useEffect } from 'react';
import { View } from 'react-native';

import { LogUtil } from '@/platform/log_util';

/** More pages than these are better told by a number. */
const MANY = 20;

/** All lengths have been scaled already. */
interface Props {
  count: number;
  /** The page that shows, from 0. */
  activeIndex: number;
  /** Of the other pages. */
  color: string;
  size: number;
  space: number;
  activeWidth: number;
  activeHeight: number;
}

/** Tells which page of a carousel shows: a bar among dots. */
export function SwiperLinearPaginationBuilder(props: Props) {
  const { count, activeIndex, color, size, space, activeWidth, activeHeight } = props;
  useEffect(() => {
    if (count > MANY) LogUtil.e(`${count} pages are too many for dots; show them as a fraction`);
  }, [count]);

  return (
    <View aria-hidden style={{ flexDirection: 'row', alignItems: 'center', alignSelf: 'center' }}>
      {Array.from({ length: count }, (_, index) => (
        <View
          key={`pagination_${index}`}
          testID={`pagination_${index}`}
          style={[
            { margin: space / 2 },
            index === activeIndex
              ? {
                  width: activeWidth,
                  height: activeHeight,
                  borderRadius: activeHeight / 2,
                  backgroundColor: '#FFFFFF',
                  boxShadow: '0 0 2px #00000033',
                }
              : { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
          ]}
        />
      ))}
    </View>
  );
}
