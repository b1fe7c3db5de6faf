import { LinearGradient } from 'expo-linear-gradient';

interface Props {
  /** Neither length is scaled. */
  thickness: number;
  width: number;
  /** Taken off the tab before the line is placed in the middle of its lower edge. */
  insets?: { left?: number; right?: number; bottom?: number };
}

/** The line below the selected tab. */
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
