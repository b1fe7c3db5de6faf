import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

interface Props {
  /** Neither length is scaled. */
  thickness: number;
  width: number;
}

/** The line below the selected tab. It lies at the bottom of the view around it, in the middle. */
export const ServerUnderlineTabIndicator = ({ thickness, width }: Props) => (
  <LinearGradient
    colors={['#00CDEC', '#00ED7D']}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={[
      styles.line,
      { width, height: thickness, borderTopLeftRadius: thickness, borderTopRightRadius: thickness },
    ]}
  />
);

const styles = StyleSheet.create({
  line: { position: 'absolute', bottom: 0, alignSelf: 'center', pointerEvents: 'none' },
});
