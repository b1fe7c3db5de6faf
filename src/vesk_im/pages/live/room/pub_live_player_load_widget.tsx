/*
 * Fills its parent with the live background, a looping animation and the text 加载中..., next to a
 * back arrow. It does not know when the video plays, so the parent has to take it away.
 */
import { StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';
import { useRoute } from '@/vesk_base/widgets/scope';

import { R } from '../../../res/r';
import { BackArrow, LiveBackground } from '../live_parts';

/** Covers a live or a replay until its video plays. */
export function PubLivePlayerLoadWidget() {
  // The arrow removes the route this widget is shown in, so the same cover works on different
  // pages without a callback.
  const route = useRoute();
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]}>
      <LiveBackground />
      <BackArrow onPress={() => NavigatorUtils.removeRoute(route)} />
      <SvgaLoop
        path={R.assetsLiveLiveLoadingAnimation}
        package="vesk_im"
        width={w(24)}
        height={w(24)}
        fit="cover"
      />
      <Text style={styles.text}>加载中...</Text>
    </View>
  );
}

const styles = scaledStyles(() => ({
  layer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: w(5) },
  text: { fontSize: sp(16), color: AppColors.white },
}));
