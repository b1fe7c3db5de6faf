import { PixelRatio, StyleSheet, View } from 'react-native';

import { NetworkImageUtil, ofWidth } from '../utils/network_image';

interface RoundHeaderProps {
  url: string | null | undefined;
  /** Including the border. */
  size: number;
  borderWidth?: number;
  borderColor?: string;
}

/** A round avatar with an optional border. */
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

/** Fills the free space in a row or a column. */
export const EmptyExpanded = () => <View style={styles.expanded} />;

/**
 * A horizontal line, one physical pixel thick. Browsers may round a view of that height down to 0, but not a border. iOS
 * may draw a border that fills its view too faintly (RCTViewComponentView.mm), hence also the background.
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
