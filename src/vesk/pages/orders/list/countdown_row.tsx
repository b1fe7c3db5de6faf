import { useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { RemainTimeWidget } from './remain_time_widget';

const WARNING_TIME = 2 * 3_600_000;
/** Milliseconds that the server gets to cancel the order after the countdown has ended. */
const GRACE = 2000;

interface Props {
  /** In milliseconds since the epoch. Read only at mount; give the row another `key` to change it. */
  deadline: number;
  /** Called shortly after the deadline, unless the row has been unmounted. */
  onExpired: () => void;
}

/** Counts down the time in which an order can still be paid. */
export function CountdownRow({ deadline, onExpired }: Props) {
  const [remainTime] = useState(() => Math.max(deadline - Date.now(), 0));
  const wait = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(wait.current), []);

  return (
    <View style={styles.band}>
      <View style={styles.strip}>
        {ImageUtil.loadAssetImage(R.assetsImagesOrderDetailIcOrderTime, { width: w(18), height: w(18) })}
        <Text style={styles.title}>剩余支付时间</Text>
        <RemainTimeWidget
          remainTime={remainTime}
          warningTime={WARNING_TIME}
          onTimeOut={() => (wait.current = setTimeout(onExpired, GRACE))}
        />
        <Text numberOfLines={1} style={styles.hint}>
          超时未支付将自动取消订单
        </Text>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  band: { height: w(50), paddingHorizontal: w(16) },
  strip: {
    height: w(34),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(4),
    backgroundColor: AppColors.greyF7,
  },
  title: { ...AppTheme.black12, marginLeft: w(4), marginRight: w(6) },
  hint: { ...AppTheme.grey808011, flexShrink: 1, marginLeft: w(12) },
}));
