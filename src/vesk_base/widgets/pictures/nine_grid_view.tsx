import { type ReactNode, useId } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Svg, { ClipPath, ForeignObject, G, Polygon } from 'react-native-svg';

import { w } from '@/platform/screen';

import { type GridCell, layOutGrid, NineGridType } from './nine_grid_layout';

interface NineGridViewProps {
  width: number;
  height: number;
  space?: number;
  type: NineGridType;
  itemCount: number;
  itemBuilder: (index: number) => ReactNode;
  decoration?: StyleProp<ViewStyle>;
}

const GROUPS = [NineGridType.weChatGp, NineGridType.dingTalkGp, NineGridType.qqGp];

/** Shows up to nine small views as one picture, for example the members of a group. */
export function NineGridView({
  width,
  height,
  space = 0,
  type,
  itemCount,
  itemBuilder,
  decoration,
}: NineGridViewProps) {
  const cells = layOutGrid(type, width, space, itemCount);
  const isGroup = GROUPS.includes(type);
  // Plain rows are only as large as their cells.
  const inner = isGroup
    ? { width, height: width }
    : {
        width: Math.max(0, ...cells.map(it => it.left + it.width)),
        height: Math.max(0, ...cells.map(it => it.top + it.height)),
      };
  return (
    <View style={[decoration, isGroup ? { width, height } : inner, { justifyContent: 'center' }]}>
      <View style={[inner, type === NineGridType.dingTalkGp && { borderRadius: w(6), overflow: 'hidden' }]}>
        {cells.map(({ clip, ...place }, index) => (
          <View key={index} style={[{ position: 'absolute', overflow: 'hidden' }, place, round(clip, place)]}>
            {Array.isArray(clip) ? (
              <Clipped clip={clip} size={place.width}>
                {itemBuilder(index)}
              </Clipped>
            ) : (
              itemBuilder(index)
            )}
          </View>
        ))}
      </View>
    </View>
  );
}

const round = (clip: GridCell['clip'], { width }: { width: number }) =>
  clip === 'circle' && { borderRadius: width / 2 };

function Clipped({
  clip,
  size,
  children,
}: {
  clip: { x: number; y: number }[];
  size: number;
  children: ReactNode;
}) {
  const id = useId();
  return (
    <Svg width={size} height={size}>
      <ClipPath id={id}>
        <Polygon points={clip.map(({ x, y }) => `${x},${y}`).join(' ')} />
      </ClipPath>
      <G clipPath={`url(#${id})`}>
        <ForeignObject width={size} height={size}>
          <View style={{ width: size, height: size }}>{children}</View>
        </ForeignObject>
      </G>
    </Svg>
  );
}
