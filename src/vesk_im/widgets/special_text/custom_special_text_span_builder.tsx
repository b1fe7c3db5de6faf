import { memo, type ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { ExpressionUtil } from './expression_util';
import { type SpecialSpan, splitSpecialText } from './special_spans';

interface Options {
  /** The text stands in the user's own bubble, whose links are white. */
  isOwnMessage?: boolean;
  recognizeLinks?: boolean;
  /** The font of the marks that tell how long somebody waits for an answer. */
  specialTextStyle?: TextStyle;
  /** On phones a link takes the whole touch, so a view around it would not hear of a long press. */
  onLongPress?: () => void;
}

/** By the letter in the mark: low, middle and high. */
const TIMEOUT_COLORS: Record<string, string> = { L: AppColors.grey66, M: AppColors.orange, H: '#E73900' };

/** Of an emoji to the letters around it. */
const EMOJI_SIZE = 1.3;

/** Draws texts with emoji as pictures, links and marks. */
export class CustomSpecialTextSpanBuilder {
  constructor(private readonly options: Options = {}) {}

  /**
   * The pieces of a text, to stand inside of a `Text` with this very style. `onTap` gets the link that was
   * tapped.
   */
  build(
    text: string | null | undefined,
    textStyle?: StyleProp<TextStyle>,
    onTap?: (link: string) => void,
  ): ReactNode {
    if (!text) return null;
    const { fontSize = sp(16) } = StyleSheet.flatten(textStyle) ?? {};
    const nodes: ReactNode[] = [];
    for (const span of splitSpecialText(text, this.options)) {
      const node = this.draw(span, nodes.length, fontSize, onTap);
      // Hundreds of brackets that are never closed are still one piece to the screen.
      if (typeof node === 'string' && typeof nodes.at(-1) === 'string') nodes.push(`${nodes.pop()}${node}`);
      else nodes.push(node);
    }
    return nodes;
  }

  private draw(
    { kind, source, content }: SpecialSpan,
    key: number,
    fontSize: number,
    onTap?: (link: string) => void,
  ) {
    const { isOwnMessage, specialTextStyle, onLongPress } = this.options;
    switch (kind) {
      case 'emoji':
        return <Emoji key={key} name={content} size={EMOJI_SIZE * fontSize} />;
      case 'link':
        return (
          <Text
            key={key}
            accessibilityRole={content ? 'link' : undefined}
            style={{
              fontSize: sp(16),
              color: isOwnMessage ? AppColors.white : AppColors.grey33,
              textDecorationLine: content ? 'underline' : 'none',
            }}
            onPress={content && onTap ? () => onTap(source) : undefined}
            onLongPress={onLongPress}
          >
            {source}
          </Text>
        );
      case 'timeout':
        return (
          // A tap on it must not count for the row it stands in.
          <Text
            key={key}
            style={[specialTextStyle, { color: TIMEOUT_COLORS[source[3]!] }]}
            onPress={() => {}}
            onLongPress={onLongPress}
          >
            {content}
          </Text>
        );
      default:
        return source;
    }
  }
}

/** Its margins are part of the box: phones leave out those of views inside of texts. */
const Emoji = memo(function Emoji({ name, size }: { name: string; size: number }) {
  return (
    <View
      style={[
        styles.emoji,
        { width: size + w(2), height: size + w(3), paddingHorizontal: w(1), paddingTop: w(2) },
      ]}
    >
      <Image
        source={ExpressionUtil.expressionProvider(name)}
        accessibilityLabel={`[${name}]`}
        style={{ width: size, height: size }}
      />
    </View>
  );
});

const styles = StyleSheet.create({ emoji: { verticalAlign: 'bottom' } as ViewStyle });
