/*
 * Draws a white page with a fixed app bar title and, below it, a `NotBuiltView` that gets the
 * recording's own title, or an empty string when it has none.
 */
import { StyleSheet, View } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { NotBuiltView } from '@/vesk_base/router/not_built';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';
import type { RoomVideoMediaVO } from '@/vesk_im/entity/roll_live_entity';

/** Stands where the feed is to play a recording. */
export const ReplayItem = ({ video }: { video: RoomVideoMediaVO }) => (
  <View style={styles.page}>
    <VeskAppBar title="直播回放" />
    <NotBuiltView title={video.title ?? ''} />
  </View>
);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: AppColors.white } });
