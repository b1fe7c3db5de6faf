/*
 * Sends banners across the strip from right to left, one at a time. The view model owns the queue
 * and decides which banner is current; the component here only animates that one. Both sides use
 * `FLOAT_TIME`, so the model's timer moves on to the next banner about when the animation ends.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, Text, View } from 'react-native';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';
import { AnimateFloatWidgetViewModel, FLOAT_TIME, type FloatEntity } from './animate_float_widget_view_model';

const ACROSS = { start: { x: 0, y: 0.5 }, end: { x: 1, y: 0.5 } };

/** The strip above the chat through which the banners about buyers pass. */
export function AnimateFloatWidget() {
  // The initialiser keeps one model across renders; a new one would start with an empty queue.
  const [model] = useState(() => new AnimateFloatWidgetViewModel());
  // The message id as key mounts a new `Banner` for each message. Without it the next one would
  // inherit a progress of 1 and stay where the last one left.
  return (
    <View style={styles.slot}>
      <ProviderWidget
        model={model}
        onModelReady={m => m.initData()}
        builder={m => m.current && <Banner key={m.curAnimMsgId} {...m.current} />}
      />
    </View>
  );
}

/** Enters fast, lingers, and leaves fast. */
function Banner({ customerNickName, operationName }: FloatEntity) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The curve is steep at both ends and almost flat between; by its symmetry, half the time
    // gives a progress of 0.5.
    const animation = Animated.timing(progress, {
      toValue: 1,
      duration: FLOAT_TIME,
      easing: Easing.bezier(0.05, 0.95, 0.95, 0.05),
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start();
    return () => animation.stop();
  }, [progress]);

  const width = screen.width - w(15);
  // With a width of 360 the banner goes from 360 to -342 and is at 9 halfway, so it lingers close
  // to the left edge, where it can be read.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [width, -0.95 * width] });
  return (
    <Animated.View style={{ transform: [{ translateX }] }}>
      <LinearGradient {...ACROSS} colors={['#8F5CFF', '#8F5CFFCC', '#8F5CFF00']} style={styles.banner}>
        <LinearGradient
          {...ACROSS}
          colors={[AppColors.white70, '#FFFFFF00']}
          style={[styles.edge, styles.top]}
        />
        <LinearGradient
          {...ACROSS}
          colors={[AppColors.white70, '#FFFFFF00']}
          style={[styles.edge, styles.bottom]}
        />
        <ImIcon name={R.libAssetsLiveIcLiveFloatProduct} size={16} />
        <Text style={[styles.text, styles.name]}>{customerNickName}</Text>
        <Text numberOfLines={1} style={[styles.text, styles.action]}>
          {operationName}
        </Text>
      </LinearGradient>
    </Animated.View>
  );
}

/**
 * `slot` keeps its height without a banner, so the chat below does not jump, and it lets touches
 * through.
 */
const styles = scaledStyles(() => ({
  slot: { height: w(26), alignItems: 'flex-start', pointerEvents: 'none' },
  banner: {
    height: w(26),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(4),
    paddingLeft: w(6),
    paddingRight: w(32),
    borderRadius: w(6),
    overflow: 'hidden',
  },
  edge: { position: 'absolute', left: 0, right: 0, height: w(0.5) },
  top: { top: 0 },
  bottom: { bottom: 0 },
  text: { fontSize: sp(13), color: AppColors.white },
  name: { fontWeight: FontWeightExt.medium },
  action: { maxWidth: w(200) },
}));
