/*
 * Uses a gradient's opacity as the mask: the four evenly spaced colours hide the content at the
 * top edge, show about 90% a third of the way down, and all of it from two thirds on.
 */
import MaskedView from '@react-native-masked-view/masked-view';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';

/** Fades its content out towards the top. */
export const FadeMask = ({ children }: { children: ReactElement }) => (
  <MaskedView
    style={styles.whole}
    maskElement={
      <LinearGradient
        colors={['#FFFFFF00', '#FFFFFFE6', AppColors.white, AppColors.white]}
        style={styles.whole}
      />
    }
  >
    {children}
  </MaskedView>
);

const styles = StyleSheet.create({ whole: { flex: 1 } });
