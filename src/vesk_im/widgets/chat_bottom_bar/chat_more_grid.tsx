import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { Pager } from '@/vesk_base/widgets/pager/pager';

import type { ChatMoreEntity, ChatMoreKeyboardType } from '../../entity/chat/chat_more_entity';
import { imContext } from '../../im_context';

interface Props {
  entries: readonly ChatMoreEntity[];
  onMore: (type: ChatMoreKeyboardType) => void;
}

const PAGE_SIZE = 8;

/** The "more" panel: everything that can be sent besides text and voice, on pages with two rows of four. */
export function ChatMoreGrid({ entries, onMore }: Props) {
  const [page, setPage] = useState(0);
  const count = Math.ceil(entries.length / PAGE_SIZE);
  const renderPage = (index: number) => (
    <Page entries={entries.slice(index * PAGE_SIZE, (index + 1) * PAGE_SIZE)} onMore={onMore} />
  );
  if (count <= 1) return renderPage(0);
  return (
    <>
      <Pager count={count} renderPage={renderPage} onPageChanged={setPage} />
      <View aria-label={`第${page + 1}页，共${count}页`} style={styles.dots}>
        {Array.from({ length: count }, (_, index) => (
          <View key={index} style={[styles.dot, index === page && styles.currentDot]} />
        ))}
      </View>
    </>
  );
}

const Page = ({ entries, onMore }: Props) => (
  <View style={styles.grid}>
    {entries.map(({ title, image, imageWidth, imageHeight, keyboardType }) => (
      <Pressable
        key={keyboardType}
        accessibilityRole="button"
        style={styles.cell}
        onPress={() => onMore(keyboardType)}
      >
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
  dots: {
    position: 'absolute',
    bottom: 10,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
  },
  dot: { width: w(5), height: w(5), borderRadius: w(3), backgroundColor: '#DDDDDD' },
  currentDot: { width: w(6), height: w(6), backgroundColor: imContext.primaryColor },
  pressed: { backgroundColor: '#DDDDDD' },
  title: { color: AppColors.grey66, fontSize: sp(12) },
}));
