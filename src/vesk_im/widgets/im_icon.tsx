import { StyleSheet, View } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

/** One of the module's pictures, square unless it has a `height`; both are lengths of the design frame. */
export const ImIcon = ({ name, size, height = size }: { name: string; size: number; height?: number }) =>
  ImageUtil.loadAssetImage(name, { width: w(size), height: w(height), package: 'vesk_im' });

/** Shows one picture of a row of them. All stay mounted, or each would flicker while it is read. */
export const ImIconFrames = ({ names, shown, size }: { names: string[]; shown: number; size: number }) => (
  <View>
    {names.map((name, index) => (
      <View key={name} style={index !== shown && styles.waiting}>
        <ImIcon name={name} size={size} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({ waiting: { position: 'absolute', opacity: 0 } });
