import { Pressable, StyleSheet, Text, View } from 'react-native';

import { sp, w } from '@/platform/screen';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import type { DesignInfo } from '../../../entity/home/design_info';
import { AppTheme } from '../../../res/theme/app_theme';
import { VeskText } from '../../../utils/vesk_text';

interface Props {
  /** Its place in the grid of two columns. */
  index: number;
  info: DesignInfo;
  onTap: () => void;
}

export function DesignItem({ index, info, onTap }: Props) {
  const { imageUrl, name, price, unitName } = info;
  const isLeft = index % 2 === 0;
  const small = VeskText.style(sp(12), { color: '#FF3347', fontWeight: '500' });
  return (
    <View style={{ paddingLeft: w(isLeft ? 12 : 4), paddingRight: w(isLeft ? 4 : 12), paddingBottom: w(8) }}>
      <Pressable
        accessibilityRole="button"
        style={({ pressed }) => [styles.card, { borderRadius: w(8) }, pressed && styles.pressed]}
        onPress={onTap}
      >
        <View style={styles.picture}>{NetworkImageUtil.loadNetworkImage(imageUrl)}</View>
        <Text
          numberOfLines={2}
          style={[AppTheme.grey3313, { height: w(36), lineHeight: w(18), margin: w(8), marginBottom: 0 }]}
        >
          {name ?? ''}
        </Text>
        <Text numberOfLines={1} style={[small, { lineHeight: w(22), margin: w(8), marginTop: w(4) }]}>
          ￥<Text style={{ fontSize: sp(18) }}>{Math.round((price ?? 0) / 100)}</Text>
          {`.00/${unitName ?? ''}`}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { overflow: 'hidden', backgroundColor: '#FFFFFF' },
  pressed: { opacity: 0.7 },
  picture: { aspectRatio: 1 },
});
