/*
 * Draws a bar with two buttons of equal width above the bottom safe area. The first opens the
 * worker's offer as a web page from here, while the second leaves the whole action to the caller.
 * The bottom inset is added to the bar's own padding, so an inset of 34 gives w(8) + 34.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../../../config/html_route';
import { AppTheme } from '../../../res/theme/app_theme';
import { BUTTON_GRADIENT } from './designer_goods_item';

/**
 * `void` discards the promise: the press handler does not wait for the web page, and its result is
 * ignored.
 */
const openOffer = (workerId: number) =>
  void VeskWebView.enter({
    url: HtmlRoute.getWorkerOfferH5Page(workerId),
    appBar: false,
    statusBar: false,
    isDarkTheme: true,
  });

/** The buttons on the page of a worker whom the construction assistant has matched. */
export const WorkerBottomBar = ({ workerId, onChat }: { workerId: number; onChat: () => void }) => (
  <View style={[styles.bar, { paddingBottom: w(8) + useSafeAreaInsets().bottom }]}>
    <Pressable
      accessibilityRole="button"
      style={[styles.button, styles.outlined]}
      onPress={() => openOffer(workerId)}
    >
      <Text style={AppTheme.theme15Med}>查看工人报价</Text>
    </Pressable>
    <Pressable accessibilityRole="button" style={styles.button} onPress={onChat}>
      <LinearGradient {...BUTTON_GRADIENT} style={StyleSheet.absoluteFill} />
      <Text style={[AppTheme.theme15Med, styles.onFilled]}>发起会话</Text>
    </Pressable>
  </View>
);

/**
 * `overflow` clips the gradient, which fills the button, to the rounded corners. The margins of
 * the two buttons add up to w(16) between them, and with the bar's padding they leave w(24) at
 * each side.
 */
const styles = scaledStyles(() => ({
  bar: { flexDirection: 'row', paddingHorizontal: w(16), paddingTop: w(8), backgroundColor: AppColors.white },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    height: w(44),
    marginHorizontal: w(8),
    borderRadius: w(6),
    overflow: 'hidden',
  },
  outlined: { borderWidth: 1, borderColor: AppColors.theme },
  onFilled: { color: AppColors.white },
}));
