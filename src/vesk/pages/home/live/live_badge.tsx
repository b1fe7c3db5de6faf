import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';
import type { RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';

interface Props {
  item: RollLiveItem;
  /** True in the live list: there, a replay has another icon and shows how many users have watched it. */
  isInList?: boolean;
}

/** The badge in the corner of a card: live or replay, and the number of viewers. */
export const LiveBadge = ({ item, isInList = false }: Props) => (
  <View style={styles.badge}>
    {item.isLive ? (
      <View style={styles.marker}>
        <SvgaLoop path={R.assetsImagesHomeIcHomeLiveing} width={w(12)} height={w(12)} />
      </View>
    ) : (
      <View style={styles.replay}>
        <Icon
          name={isInList ? R.assetsImagesHomeIcLiveListReplayStatus : R.assetsImagesHomeIcHomeLiveIcon}
          size={12}
        />
      </View>
    )}
    <Text style={[AppTheme.white10, styles.text]}>{textOf(item, isInList)}</Text>
  </View>
);

function textOf({ isLive, roomLiveMediaVO, roomVideoMediaVO }: RollLiveItem, isInList: boolean) {
  if (isLive) return `${CommonUtil.transCommentNum(roomLiveMediaVO?.onLineCount ?? 0)}人在看`;
  if (!isInList) return '回放';
  return `回放  ${CommonUtil.transCommentNum(roomVideoMediaVO?.viewsCount ?? 0)}人看过`;
}

const styles = scaledStyles(() => ({
  badge: {
    position: 'absolute',
    top: w(6),
    left: w(6),
    height: w(18),
    borderRadius: w(9),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(3),
    backgroundColor: '#00000066',
  },
  marker: {
    width: w(18),
    height: w(18),
    borderRadius: w(9),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AppColors.theme,
  },
  replay: { marginLeft: w(5) },
  text: { marginRight: w(7) },
}));
