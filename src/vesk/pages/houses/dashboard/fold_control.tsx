import { Pressable, Text } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { ExpansionOrPackUpStatus } from './fold_status';

/** The button below a long list that folds and unfolds it. */
export function FoldControl({ status, onPress }: { status: ExpansionOrPackUpStatus; onPress: () => void }) {
  const isFolded = status === ExpansionOrPackUpStatus.expansion;
  return (
    <Pressable accessibilityRole="button" aria-expanded={!isFolded} style={styles.row} onPress={onPress}>
      <Text style={AppTheme.grey3312}>{isFolded ? '下拉展开' : '点击收起'}</Text>
      <Icon
        name={isFolded ? R.assetsImagesDigitalHomeIcMoreBlack : R.assetsImagesDigitalHomeIcMoreBlackUp}
        size={14}
      />
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  row: { height: w(40), flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: w(4) },
}));
