import { useEffect, useMemo, useRef } from 'react';
import {
  type AccessibilityProps,
  type GestureResponderEvent,
  Platform,
  Pressable,
  Text,
  View,
} from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../../im_context';
import { openLink } from '../../../utils/open_link';
import { CustomSpecialTextSpanBuilder } from '../../../widgets/special_text/custom_special_text_span_builder';
import { splitSpecialText } from '../../../widgets/special_text/special_spans';
import { useLetterBoxes } from '../../../widgets/special_text/use_letter_boxes';
import { useChat } from '../chat_scope';
import { bubbleBox } from './bubble_styles';
import type { ItemProps } from './item_frame';

/** Maximum milliseconds between the two taps of a double tap. */
const DOUBLE_TAP = 300;
/** Texts of up to this many characters are centred. */
const SHORT = 3;
const LINE_HEIGHT = 22;
const MOST_LINES = 300;

/** Limits the blank lines and the length of a text, so that one message cannot flood the chat. */
function shorten(text: string) {
  const lines = text.replace(/\n(?:[^\S\n]*\n){3,}/g, '\n\n\n').split('\n');
  return lines.length > MOST_LINES ? `${lines.slice(0, MOST_LINES).join('\n')}…` : lines.join('\n');
}

/** The screen reader of iOS cannot reach links inside the bubble, so this offers them as actions of the bubble. */
function linkActions(
  text: string,
): Pick<AccessibilityProps, 'accessibilityActions' | 'onAccessibilityAction'> {
  const links = splitSpecialText(text, { recognizeLinks: true }).filter(
    it => it.kind === 'link' && it.content,
  );
  return {
    accessibilityActions: links.map(({ source }) => ({ name: source, label: `打开${source}` })),
    onAccessibilityAction: ({ nativeEvent }) => openLink(nativeEvent.actionName),
  };
}

/** A text with emoji and links. A long press or a double tap selects it and opens its menu. */
export function TextBubble({ entry, text: whole }: ItemProps & { text: string }) {
  const text = useMemo(() => shorten(whole), [whole]);
  const { popMenu } = useChat();
  const place = useRef<View>(null);
  const { textProps, measure } = useLetterBoxes();
  const lastTap = useRef(0);
  const isSelected = useSelector(popMenu.selected, it => it.value === entry);
  useEffect(() => () => popMenu.menuDismiss(entry), [popMenu, entry]);

  const select = () =>
    place.current &&
    popMenu.selectTextAndShowToolbar(entry, {
      text,
      whole,
      place: place.current,
      lineHeight: w(LINE_HEIGHT),
      boxes: measure(place.current),
    });
  const onPress = ({ timeStamp }: GestureResponderEvent) => {
    if (timeStamp - lastTap.current < DOUBLE_TAP) select();
    lastTap.current = timeStamp;
  };
  // In browsers, the end of a long press also clicks the link under the finger: ignore that click.
  const onLink = (link: string) => popMenu.selected.value !== entry && openLink(link);

  const actions = useMemo(() => linkActions(text), [text]);
  const isOwn = !!entry.messageEntity.self;
  const style = [styles.text, isOwn && styles.ownText, text.length <= SHORT && styles.short];
  const spans = { text, isOwn, onLink, onLongPress: select };
  return (
    <Pressable
      {...(Platform.OS === 'ios' && actions)}
      style={[bubbleBox(isOwn), styles.bubble]}
      onPress={onPress}
      onLongPress={select}
    >
      <View ref={place} collapsable={false}>
        <Text {...textProps} style={style}>
          {isSelected ? <SelectedSpans {...spans} /> : <Spans {...spans} />}
        </Text>
      </View>
    </Pressable>
  );
}

interface SpansProps {
  text: string;
  isOwn: boolean;
  onLink: (link: string) => void;
  onLongPress: () => void;
}

const Spans = ({ text, isOwn, onLink, onLongPress }: SpansProps) =>
  new CustomSpecialTextSpanBuilder({
    isOwnMessage: isOwn,
    recognizeLinks: true,
    specialTextStyle: styles.special,
    onLongPress,
  }).build(text, styles.text, onLink);

function SelectedSpans({ text, ...props }: SpansProps) {
  const [start, end] = useSelector(useChat().popMenu.range, it => it.value);
  return (
    <>
      <Spans {...props} text={text.slice(0, start)} />
      <Text style={props.isOwn ? styles.ownSelection : styles.selection}>
        <Spans {...props} text={text.slice(start, end)} />
      </Text>
      <Spans {...props} text={text.slice(end)} />
    </>
  );
}

const styles = scaledStyles(() => ({
  bubble: { cursor: 'auto' },
  text: { color: AppColors.black11, fontSize: sp(16), lineHeight: sp(LINE_HEIGHT), userSelect: 'none' },
  ownText: { color: AppColors.white },
  short: { textAlign: 'center' },
  special: { color: imContext.primaryColor, fontSize: sp(16) },
  selection: { backgroundColor: `${imContext.primaryColor}4D` },
  ownSelection: { backgroundColor: '#FFFFFF4D' },
}));
