import { StyleSheet, Text, View } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { SvgaLoop } from '@/vesk_base/widgets/svga_view';
import type { RollLiveItem } from '@/vesk_im/entity/roll_live_entity';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { CommonUtil } from '@/vesk_base/utils/common_util';

interface Props {
  item: RollLiveItem;
  /** Says of a replay, too, how many have seen it. */
  countsReplays?: boolean;
}

/** In the corner of a card: on the air or a recording, and for how many people. */
export const LiveBadge = ({ item, countsReplays = false }: Props) => (
  <View style={[styles.badge, { top: w(6), left: w(6), height: w(18), borderRadius: w(9), gap: w(3) }]}>
    {item.isLive ? (
      <View style={[styles.marker, { width: w(18), height: w(18), borderRadius: w(9) }]}>
        <SvgaLoop path={R.assetsImagesHomeIcHomeLiveing} width={w(12)} height={w(12)} />
      </View>
    ) : (
      <View style={{ marginLeft: w(5) }}>
        {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomeLiveIcon, { width: w(12), height: w(12) })}
      </View>
    )}
    <Text style={[AppTheme.white10, { marginRight: w(7) }]}>{textOf(item, countsReplays)}</Text>
  </View>
);

function textOf({ isLive, roomLiveMediaVO, roomVideoMediaVO }: RollLiveItem, countsReplays: boolean) {
  if (isLive) return `${CommonUtil.transCommentNum(roomLiveMediaVO?.onLineCount ?? 0)}人在看`;
  if (!countsReplays) return '回放';
  return `回放  ${CommonUtil.transCommentNum(roomVideoMediaVO?.viewsCount ?? 0)}人看过`;
}

const styles = StyleSheet.create({
  badge: { position: 'absolute', flexDirection: 'row', alignItems: 'center', backgroundColor: '#00000066' },
  marker: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#35C4C4' },
});
