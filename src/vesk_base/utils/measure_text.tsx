import { useEffect, useState } from 'react';
import { type LayoutRectangle, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';

interface TextSize {
  /** Of a text that wraps, the width that it was offered. */
  width: number;
  height: number;
  /** 1 for an empty text. */
  lines: number;
}

/** Wide enough for any text that is to stand in one line. */
const UNBOUNDED = 100_000;

/** Lays a text out where nobody sees it. The answer comes with the next frame: phones cannot tell sooner. */
function measureText(text: string, style: TextStyle, maxWidth = UNBOUNDED): Promise<TextSize> {
  return new Promise(resolve => {
    const found: { whole?: LayoutRectangle; line?: LayoutRectangle } = {};
    const note = (part: typeof found) => {
      const { whole, line } = Object.assign(found, part);
      if (!whole || !line) return;
      remove();
      const lines = Math.max(Math.round(whole.height / line.height), 1) || 1;
      resolve({ width: text ? whole.width : 0, height: whole.height, lines });
    };
    const remove = overlay.insert(() => (
      <View aria-hidden style={[StyleSheet.absoluteFill, styles.unseen]}>
        <View style={[styles.sheet, { width: maxWidth }]}>
          <Text style={[styles.text, style]} onLayout={event => note({ whole: event.nativeEvent.layout })}>
            {text || '你'}
          </Text>
          <Text style={style} onLayout={event => note({ line: event.nativeEvent.layout })}>
            你
          </Text>
        </View>
      </View>
    ));
  });
}

/** The same for a view; null until the first answer. */
export function useTextSize(text: string, style: TextStyle, maxWidth?: number): TextSize | null {
  const [size, setSize] = useState<TextSize | null>(null);
  // Compared by its content, so that a style may be written in place.
  const look = JSON.stringify(style);
  useEffect(() => {
    let isWanted = true;
    void measureText(text, JSON.parse(look) as TextStyle, maxWidth).then(it => isWanted && setSize(it));
    return () => void (isWanted = false);
  }, [text, look, maxWidth]);
  return size;
}

const styles = StyleSheet.create({
  unseen: { opacity: 0, overflow: 'hidden', pointerEvents: 'none' },
  sheet: { position: 'absolute', alignItems: 'flex-start' },
  text: { maxWidth: '100%' },
});
