import { StyleSheet, View } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

/** A picture of the message module. `size` and `height` are in the design's units, like the argument of `w`. */
export const ImIcon = ({ name, size, height = size }: { name: string; size: number; height?: number }) =>
  ImageUtil.loadAssetImage(name, { width: w(size), height: w(height), package: 'vesk_im' });

/** Shows one of several pictures. All stay mounted, because a newly mounted picture flickers while it loads. */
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
