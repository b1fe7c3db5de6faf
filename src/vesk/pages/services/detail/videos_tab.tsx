/*
 * Shows a record's videos as a scrolling list of cards. The tab creates one view model for the
 * record id and hands it to `LoadedView`, whose builder draws the list from the model's entries.
 * Each entry becomes a card with a picture, a play mark and a line about the person. Pressing a
 * card passes its video URL to the shared IM object; the card itself keeps no state.
 */
import { useState } from 'react';
import { FlatList, Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';
import { VeskIM } from '@/vesk_im/vesk_im';

import type { VideoPlayBackResEntity } from '../../../entity/services/service_record_entities';
import { AppTheme } from '../../../res/theme/app_theme';
import { PlayMark } from './play_mark';
import { VideoRecordViewModel } from './record_view_models';

/** The videos that were recorded on the site. */
export function VideosTab({ recordId }: { recordId: number }) {
  // The initializer runs only on the first render, so re-rendering keeps the loaded model. A new
  // `recordId` has no effect on a mounted tab; it takes a remount, for example through a `key`.
  const [model] = useState(() => new VideoRecordViewModel(recordId));
  return (
    <LoadedView
      model={model}
      builder={m => (
        <FlatList
          data={m.list}
          contentContainerStyle={styles.list}
          renderItem={({ item }) => <VideoRecordListItemWidget entity={item} />}
        />
      )}
    />
  );
}

/**
 * A missing video URL is passed on as an empty string, so the press still calls the preview.
 */
const VideoRecordListItemWidget = ({ entity }: { entity: VideoPlayBackResEntity }) => (
  <Pressable
    accessibilityRole="button"
    onPress={() => VeskIM.instance.enterVideoPreview(entity.videoFileUrl ?? '')}
    style={styles.card}
  >
    <View style={styles.capture}>
      {NetworkImageUtil.loadNetworkImage(entity.thumbnail, ofWidth(720))}
      <PlayMark />
    </View>
    <View style={styles.info}>
      <Text style={AppTheme.black1115Med}>{entity.stageName}</Text>
      <View style={styles.row}>
        <RoundHeaderWidget url={entity.avatar} size={w(20)} />
        <Text numberOfLines={1} style={[AppTheme.grey9912, styles.service]}>
          {entity.serviceName}
        </Text>
        <Text style={AppTheme.grey9912}>{entity.time}</Text>
      </View>
    </View>
  </Pressable>
);

/**
 * `overflow: 'hidden'` makes the card's rounded corners clip the picture too. `flex: 1` gives the
 * one-line name the spare width, which keeps the time at the right edge.
 */
const styles = scaledStyles(() => ({
  list: { gap: w(12), paddingHorizontal: w(16), paddingTop: w(12), paddingBottom: w(34) },
  card: { borderRadius: w(8), overflow: 'hidden', backgroundColor: AppColors.white },
  capture: { height: w(193) },
  info: { gap: w(8), padding: w(12) },
  row: { flexDirection: 'row', alignItems: 'center', gap: w(6) },
  service: { flex: 1 },
}));
