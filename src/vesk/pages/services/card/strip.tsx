import type { ReactNode } from 'react';
import { Pressable, ScrollView, type StyleProp, type ViewStyle } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';

interface Props {
  /** A tap on the card. The strip handles it, because on iOS the strip does not scroll if the card takes the touch. */
  onTap?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row of a card that scrolls horizontally. */
export const Strip = ({ onTap, style, children }: Props) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.strip}
    contentContainerStyle={styles.content}
  >
    <Pressable accessible={false} tabIndex={-1} onPress={onTap} style={[styles.row, style]}>
      {children}
    </Pressable>
  </ScrollView>
);

const styles = scaledStyles(() => ({
  strip: { flexGrow: 0, marginTop: w(16) },
  content: { flexGrow: 1 },
  row: { flexGrow: 1, flexDirection: 'row', paddingHorizontal: w(16) },
}));
