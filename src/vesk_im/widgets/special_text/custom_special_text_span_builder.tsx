import { memo, type ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { ExpressionUtil } from './expression_util';
import { type SpecialSpan, splitSpecialText } from './special_spans';

interface Options {
  /** The text is in the user's own bubble, where links are white. */
  isOwnMessage?: boolean;
  recognizeLinks?: boolean;
  /** The font of waiting times, such as "[45分钟未回复]". */
  specialTextStyle?: TextStyle;
  /** Needed for links: on phones, a long press on a link does not reach the views around it. */
  onLongPress?: () => void;
}

/** The colours of waiting times, by the letter in their code: low, middle, high. */
const TIMEOUT_COLORS: Record<string, string> = { L: AppColors.grey66, M: AppColors.orange, H: '#E73900' };

/** The size of an emoji relative to the font size. */
const EMOJI_SIZE = 1.3;

/** Renders texts with emoji, links and coloured waiting times. */
export class CustomSpecialTextSpanBuilder {
  constructor(private readonly options: Options = {}) {}

  /**
   * Returns the children for a `Text` that has the style `textStyle`. `onTap` is called with a tapped link.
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
      // Joins plain strings. A text with hundreds of unclosed brackets would otherwise create as many nodes.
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
          // The empty `onPress` prevents a tap from opening the row around it.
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

/** Has padding instead of a margin, because phones ignore the margins of views within a text. */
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
