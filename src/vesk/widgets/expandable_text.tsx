import { useState } from 'react';
import { Pressable, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { R } from '../res/r';

interface Props {
  text?: string | null;
  /** The number of lines while the text is collapsed. */
  maxLines: number;
  style: TextStyle;
  /** True for a coloured toggle at the start of the row, false for a grey one in the middle. */
  themeToggle: boolean;
}

const TOGGLES = {
  theme: {
    color: AppColors.theme,
    up: R.assetsImagesMineDesignerHomeArrowthemeup,
    down: R.assetsImagesMineDesignerHomeArrowthemedown,
    justifyContent: 'flex-start',
  },
  grey: {
    color: '#B1B1B1',
    up: R.assetsImagesMineDesignerHomeArrowup,
    down: R.assetsImagesMineDesignerHomeArrowdowm,
    justifyContent: 'center',
  },
} as const;

/** A text that collapses to a few lines, with a toggle if it has more. */
export function ExpandableText({ text, maxLines, style, themeToggle }: Props) {
  const [expanded, setExpanded] = useState(false);
  const [foldedHeight, setFoldedHeight] = useState(0);
  const [wholeHeight, setWholeHeight] = useState(0);
  // Equal heights may be measured with a difference of a fraction of a pixel.
  const isTooLong = wholeHeight > foldedHeight + 1;
  const { color, up, down, justifyContent } = TOGGLES[themeToggle ? 'theme' : 'grey'];

  return (
    <View>
      {/* Not all platforms tell how many lines a text takes, so the heights of two invisible copies are compared. */}
      <View aria-hidden style={styles.unseen}>
        <Text
          style={[style, styles.copy]}
          onLayout={event => setWholeHeight(event.nativeEvent.layout.height)}
        >
          {text}
        </Text>
        <Text
          style={[style, styles.copy]}
          numberOfLines={maxLines}
          onLayout={event => setFoldedHeight(event.nativeEvent.layout.height)}
        >
          {text}
        </Text>
      </View>
      <Text style={style} numberOfLines={expanded ? undefined : maxLines}>
        {text}
      </Text>
      {isTooLong && (
        <Pressable
          accessibilityRole="button"
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={[styles.toggle, { justifyContent, marginTop: w(4) }]}
        >
          <Text style={{ color, fontSize: style.fontSize }}>{expanded ? '收起' : '展开'}</Text>
          {ImageUtil.loadAssetImage(expanded ? up : down, { width: w(12), height: w(12) })}
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // `height` keeps the copies out of the scrollable area, `visibility` out of the browser's text search.
  unseen: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 0,
    overflow: 'hidden',
    visibility: 'hidden',
  } as ViewStyle,
  copy: { position: 'absolute', left: 0, right: 0 },
  toggle: { flexDirection: 'row', alignItems: 'center' },
});
