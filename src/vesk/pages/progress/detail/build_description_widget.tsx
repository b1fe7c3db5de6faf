/*
 * Measures the description at the width at which it is drawn and derives from the line count
 * whether the row can be folded. A row that fits is disabled and has no arrow; otherwise a press
 * anywhere on it flips the state that sets both the line limit and the direction of the arrow.
 */
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useTextSize } from '@/vesk_base/utils/measure_text';

const FOLDED_LINES = 2;
const TEXT_WIDTH = 295;

/** A description; one of more than two lines is folded until it is tapped. */
export function BuildDescriptionWidget({ descriptionText }: { descriptionText: string }) {
  const [isExpanded, setExpanded] = useState(false);
  // Has to use the style and width of the `Text` below, or the count would not match the lines on
  // screen. Until there is a measurement the count is 0.
  const lineCount = useTextSize(descriptionText, styles.text, w(TEXT_WIDTH))?.lines ?? 0;
  // Two lines still fit, so the arrow appears from three on.
  const isFoldable = lineCount > FOLDED_LINES;

  return (
    <Pressable
      {...(isFoldable && { accessibilityRole: 'button', 'aria-expanded': isExpanded })}
      disabled={!isFoldable}
      onPress={() => setExpanded(!isExpanded)}
      style={styles.box}
    >
      <Text numberOfLines={isExpanded ? undefined : FOLDED_LINES} style={styles.text}>
        {descriptionText}
      </Text>
      {isFoldable && (
        <View style={styles.arrow}>
          <Svg width={w(8)} height={w(8)} viewBox="0 0 8 8">
            <Path
              d={isExpanded ? 'M0.5 6L4 2L7.5 6' : 'M0.5 2L4 6L7.5 2'}
              fill="none"
              stroke={AppColors.grey99}
            />
          </Svg>
        </View>
      )}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  box: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
  text: { width: w(TEXT_WIDTH), color: AppColors.grey99, fontSize: sp(14), lineHeight: w(18) },
  arrow: { marginBottom: w(5) },
}));
