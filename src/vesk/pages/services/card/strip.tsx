import type { ReactNode } from 'react';
import { Pressable, ScrollView, type StyleProp, type ViewStyle } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';

interface Props {
  /** The card's own tap. iOS does not scroll a list whose touch has gone to a view around it. */
  onTap?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row of a card that scrolls sideways. */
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
