/*
 * Renders a header that takes its state from its props alone. The left part holds either the given
 * tabs or the fixed title, and takes all the width that the optional search button leaves, which
 * keeps that button at the right edge. The button pushes the search page and does not wait for its
 * result.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';

interface Props {
  /**
   * Without this prop, the button is left out altogether, as on the customer's own page.
   */
  showSearch?: boolean;
  /** Replaces the title. */
  tabs?: ReactNode;
}

/** The bar of the messages tab. */
export function ConversationAppBar({ showSearch = false, tabs }: Props) {
  // The safe area's top inset comes on top of the bar's scaled height, so the title stays below
  // the status bar on screens with a notch.
  return (
    <View style={{ paddingTop: useSafeAreaInsets().top }}>
      <StatusBar barStyle="dark-content" />
      <View style={styles.bar}>
        <View style={styles.start}>
          {tabs ?? (
            <Text accessibilityRole="header" style={styles.title}>
              消息
            </Text>
          )}
        </View>
        {showSearch && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="搜索"
            onPress={() => void NavigatorUtils.push('/im/conversationSearch')}
          >
            <ImIcon name={R.libAssetsImIcConversationSearch} size={40} />
          </Pressable>
        )}
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: { flexDirection: 'row', alignItems: 'flex-end', height: w(64), paddingRight: w(8) },
  start: { flex: 1 },
  title: {
    marginLeft: w(16),
    color: AppColors.black11,
    fontSize: sp(22),
    lineHeight: sp(40),
    fontWeight: FontWeightExt.medium,
  },
}));
