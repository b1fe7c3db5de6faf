import { useEffect, useState } from 'react';
import { type LayoutRectangle, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';

interface TextSize {
  /** For a text that wraps, the available width. */
  width: number;
  height: number;
  /** 1 for an empty text. */
  lines: number;
}

/** A width at which no text wraps. */
const UNBOUNDED = 100_000;

/** Measures a text by rendering it invisibly, which takes a frame: React Native has no direct way to measure text. */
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

/** The size of a text, for use in a component; null until it has been measured. */
export function useTextSize(text: string, style: TextStyle, maxWidth?: number): TextSize | null {
  const [size, setSize] = useState<TextSize | null>(null);
  // As a string, or an inline style object would start the effect again at each render.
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
