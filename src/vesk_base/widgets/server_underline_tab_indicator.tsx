import { LinearGradient } from 'expo-linear-gradient';

interface Props {
  /** Neither length is scaled. */
  thickness: number;
  width: number;
}

/** The line below the selected tab. */
export const ServerUnderlineTabIndicator = ({ thickness, width }: Props) => (
  <LinearGradient
    colors={['#00CDEC', '#00ED7D']}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={{ width, height: thickness, borderTopLeftRadius: thickness, borderTopRightRadius: thickness }}
  />
);
