import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import type { ChatMoreEntity, ChatMoreKeyboardType } from '../../entity/chat/chat_more_entity';

interface Props {
  entries: readonly ChatMoreEntity[];
  onMore: (type: ChatMoreKeyboardType) => void;
}

/** What can be sent beside texts and voices, four in a row. */
export const ChatMoreGrid = ({ entries, onMore }: Props) => (
  <View style={styles.grid}>
    {entries.map(({ title, image, imageWidth, imageHeight, keyboardType }) => (
      <Pressable key={keyboardType} role="button" style={styles.cell} onPress={() => onMore(keyboardType)}>
        {({ pressed }) => (
          <>
            <View style={[styles.tile, pressed && styles.pressed]}>
              {ImageUtil.loadAssetImage(image, {
                width: imageWidth,
                height: imageHeight,
                package: 'vesk_im',
              })}
            </View>
            <Text style={styles.title}>{title}</Text>
          </>
        )}
      </Pressable>
    ))}
  </View>
);

const styles = scaledStyles(() => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: w(10), paddingTop: w(10) },
  cell: { alignItems: 'center', gap: w(8), width: '25%' },
  tile: {
    width: w(58),
    height: w(58),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(12),
    backgroundColor: '#F5F5F5',
  },
  pressed: { backgroundColor: '#DDDDDD' },
  title: { color: AppColors.grey66, fontSize: sp(12) },
}));
