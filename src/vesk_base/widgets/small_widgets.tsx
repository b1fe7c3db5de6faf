import { PixelRatio, StyleSheet, View } from 'react-native';

import { NetworkImageUtil, ofWidth } from '../utils/network_image';

interface RoundHeaderProps {
  url: string | null | undefined;
  /** With the ring. */
  size: number;
  borderWidth?: number;
  borderColor?: string;
}

/** A round avatar, with a ring if wanted. */
export const RoundHeaderWidget = ({
  url,
  size,
  borderWidth = 0,
  borderColor = 'transparent',
}: RoundHeaderProps) => (
  <View style={{ width: size, height: size, borderRadius: size / 2, borderWidth, borderColor }}>
    <View style={[styles.picture, { borderRadius: size / 2 }]}>
      {NetworkImageUtil.loadNetworkImage(url, ofWidth(360))}
    </View>
  </View>
);

/** Takes its share of the free room in a row or a column. */
export const EmptyExpanded = () => <View style={styles.expanded} />;

/**
 * A line across, one pixel of the screen thick. Browsers may round a box of that height down to nothing, but not a
 * border. iOS may draw a border that fills its view too faint (RCTViewComponentView.mm), hence the background.
 */
export const MDivide = ({ margin = 0, color }: { margin?: number; color: string }) => (
  <View
    style={{
      alignSelf: 'stretch',
      marginHorizontal: margin,
      borderTopWidth: 1 / PixelRatio.get(),
      borderTopColor: color,
      backgroundColor: color,
    }}
  />
);

const styles = StyleSheet.create({
  picture: { flex: 1, overflow: 'hidden' },
  expanded: { flex: 1 },
});
