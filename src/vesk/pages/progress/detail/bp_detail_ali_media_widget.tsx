/*
 * Shows one selected photo or video in a large frame, with a row of thumbnails that changes the
 * selection. The selection is local state, while the shared model is told which check item was
 * tapped. A selected video plays in place, whereas a tap on a large photo opens the full list in a
 * separate viewer, starting at that photo.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { DateUtil } from '@/vesk_base/utils/date_util';
import { useModel } from '@/vesk_base/widgets/provider_widget';

import type { MediaList } from '../../../entity/progress/ol_watcher_progress_detail_entity';
import { MediaType } from '../../../entity/viewers/media_entity';
import { SitePicture } from '../media_parts';
import { DetailPageViewVM } from './detail_page_view_vm';
import { DetailPlayWidget } from './detail_play_widget';

/**
 * Leaves out the year: five past two in the afternoon of 9 March becomes '03/09 14:05'.
 */
const generateDate = (uploadTime: number | null) =>
  DateUtil.formatDateMs(uploadTime, { format: 'MM/dd HH:mm' });

/**
 * Keeps the length and order of the list, since the viewer starts at an index taken from the
 * original one. An item without a URL therefore gets an empty string and is not dropped.
 */
const transformDataForListPage = (mediaItems: MediaList[]) =>
  mediaItems.map(it => ({
    mediaType: it.isVideo ? MediaType.Video : MediaType.Image,
    url: it.fileUrl ?? '',
    desc: generateDate(it.uploadTime),
  }));

/** The photos and videos of a check item: the selected one large, with thumbnails of all of them below. */
export function BpDetailAliMediaWidget({
  mediaItems,
  itemIndex,
}: {
  /**
   * Must not be empty: the first item is selected at the start, and its fields are read without a
   * check.
   */
  mediaItems: MediaList[];
  /**
   * The position of the check item, not of a photo or video within it.
   */
  itemIndex: number;
}) {
  const model = useModel(DetailPageViewVM);
  // `taps` is the `key` of the player, so that a tap on the selected video restarts it.
  const [{ selectedIndex, taps }, setSelection] = useState({ selectedIndex: 0, taps: 0 });
  const selected = mediaItems[selectedIndex]!;

  // Two taps on the video at index 2 leave `selectedIndex` at 2 but raise `taps` from 0 to 1 and
  // then to 2. The new key makes React mount a fresh player each time.
  const changeSelected = (index: number) => {
    model.tapIndex(itemIndex);
    setSelection({ selectedIndex: index, taps: taps + 1 });
  };
  // Only a photo can lead here, since the player takes its place for a video. The viewer still
  // receives the videos, so the user can move on to them.
  const openViewer = () =>
    void NavigatorUtils.push('commonMediaListPage', {
      params: { startIndex: selectedIndex, mediaList: transformDataForListPage(mediaItems) },
    });

  return (
    <View style={styles.block}>
      <View style={styles.header}>
        {selected.isVideo ? (
          <DetailPlayWidget key={taps} mediaItem={selected} itemIndex={itemIndex} />
        ) : (
          <Pressable
            accessibilityRole="imagebutton"
            accessibilityLabel="查看照片"
            onPress={openViewer}
            style={StyleSheet.absoluteFill}
          >
            <SitePicture url={selected.fileUrl} />
          </Pressable>
        )}
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
        {mediaItems.map((record, index) => (
          <Thumbnail
            key={index}
            record={record}
            isSelected={index === selectedIndex}
            onPress={() => changeSelected(index)}
          />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The layers are drawn in the order written: picture, shade, tag, date, and the frame on top. A
 * video needs its separate thumbnail URL, because its file URL points to the video itself.
 */
const Thumbnail = ({
  record,
  isSelected,
  onPress,
}: {
  record: MediaList;
  isSelected: boolean;
  onPress: () => void;
}) => (
  <Pressable accessibilityRole="tab" aria-selected={isSelected} onPress={onPress} style={styles.thumbnail}>
    <SitePicture url={record.isVideo ? record.thumbnailUrl : record.fileUrl} targetWidth={360} />
    <LinearGradient colors={['#00000000', '#00000073']} style={styles.shade} />
    {record.isVideo && <Text style={styles.tag}>视频</Text>}
    <Text style={styles.date}>{generateDate(record.uploadTime)}</Text>
    {isSelected && <View style={styles.frame} />}
  </Pressable>
);

/**
 * The heights depend on each other: the header with its margin and a thumbnail take 165 + 8 + 58 =
 * 231 of the block's 235. In `shade`, `top` must follow the spread to override its 0, which limits
 * the gradient to the lower half, behind the date. The frame ignores touches, so the selected
 * thumbnail still receives taps.
 */
const styles = scaledStyles(() => ({
  block: { height: w(235), marginBottom: w(10) },
  header: { height: w(165), marginBottom: w(8), borderRadius: w(8), overflow: 'hidden' },
  strip: { gap: w(8) },
  thumbnail: { width: w(104), height: w(58), borderRadius: w(9), overflow: 'hidden' },
  frame: {
    ...StyleSheet.absoluteFill,
    borderWidth: w(2),
    borderRadius: w(9),
    borderColor: '#34C4C4',
    pointerEvents: 'none',
  },
  shade: { ...StyleSheet.absoluteFill, top: '50%' },
  tag: {
    position: 'absolute',
    left: w(6),
    top: w(6),
    width: w(24),
    borderRadius: w(3),
    overflow: 'hidden',
    backgroundColor: '#0000004D',
    color: AppColors.white,
    fontSize: sp(10),
    lineHeight: w(14),
    textAlign: 'center',
  },
  date: { position: 'absolute', left: w(18), bottom: w(3), color: AppColors.white, fontSize: sp(12) },
}));
