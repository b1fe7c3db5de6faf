import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';
import type { PrivateRoom } from './private_room';

const POINT = 24;

/** Aspect ratio of the shared screen while it is not in full screen. */
export const SCREEN_SHAPE = 16 / 9;

const pointImage = (tag: number | null) =>
  tag === 1
    ? R.libAssetsLiveLiveRemarkGreen
    : tag === 2
      ? R.libAssetsLiveLiveRemarkBlue
      : R.libAssetsLiveLiveRemarkRed;

/** Covers the shared screen exactly. A tap places a mark; the first time, a hint explains that. */
export function MarkingLayer({ room, isTurned = false }: { room: PrivateRoom; isTurned?: boolean }) {
  const { chat, marks, people } = room;
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const isMarking = useSelector(chat, it => it.isOpenRemark);
  useSelector(marks, it => it.refreshCount);
  // Computed, not measured: a measured height is rounded to pixels, so the ratio sent to the host would vary by phone.
  const area = { width, height: isTurned ? height : width / SCREEN_SHAPE, isTurned };
  const place = marks.placeIn(area);
  return (
    <View style={StyleSheet.absoluteFill} onLayout={event => setSize(event.nativeEvent.layout)}>
      {isMarking && (
        <View
          testID="marking layer"
          style={StyleSheet.absoluteFill}
          onStartShouldSetResponder={() => true}
          onResponderGrant={({ nativeEvent }) =>
            marks.mark(nativeEvent.locationX, nativeEvent.locationY, area, people.remarkColorTag)
          }
        />
      )}
      {place && (
        <View testID="mark" style={[styles.point, place]}>
          <ImIcon name={pointImage(people.remarkColorTag)} size={POINT} />
        </View>
      )}
      {isMarking && !isTurned && !marks.hasSeenGuide && (
        <Pressable
          accessibilityRole="button"
          style={[StyleSheet.absoluteFill, styles.guide]}
          onPress={() => marks.dismissGuide()}
        >
          <Text style={styles.hint}>点击此区域即可标记</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  point: { position: 'absolute', marginLeft: -w(POINT / 2), marginTop: -w(POINT / 2), pointerEvents: 'none' },
  guide: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: w(2),
    borderColor: AppColors.theme,
    backgroundColor: '#00000080',
  },
  hint: { fontSize: sp(15), color: AppColors.white },
}));
