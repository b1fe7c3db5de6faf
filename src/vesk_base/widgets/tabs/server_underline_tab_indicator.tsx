import { LinearGradient } from 'expo-linear-gradient';

interface Props {
  /** In points and not in the design's units. The same applies to `width`. */
  thickness: number;
  width: number;
  /** The margins of the line. */
  insets?: { left?: number; right?: number; bottom?: number };
}

/** The line below the selected tab, with a gradient. */
export const ServerUnderlineTabIndicator = ({ thickness, width, insets = {} }: Props) => (
  <LinearGradient
    colors={['#00CDEC', '#00ED7D']}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={{
      width,
      height: thickness,
      borderTopLeftRadius: thickness,
      borderTopRightRadius: thickness,
      marginLeft: insets.left,
      marginRight: insets.right,
      marginBottom: insets.bottom,
    }}
  />
);
