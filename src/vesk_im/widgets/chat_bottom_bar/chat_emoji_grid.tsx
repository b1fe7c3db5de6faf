import { memo } from 'react';
import { Platform, Pressable, View } from 'react-native';

import { scaledStyles, screen, sp, useScale, w } from '@/platform/screen';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';

import { R } from '../../res/r';
import { ImIcon } from '../im_icon';
import { ExpressionUtil } from '../special_text/expression_util';
import type { ChatBottomBarUtil } from './chat_bottom_bar_util';

const COLUMNS = 7;

/** The emoji panel. The emoji leave two places free at the end of the fifth row, where the buttons are. */
export const ChatEmojiGrid = memo(function ChatEmojiGrid({ util }: { util: ChatBottomBarUtil }) {
  useScale();
  return (
    <View style={styles.grid}>
      {[...ExpressionUtil.expandExpression.keys()].map(name => (
        <Pressable
          key={name}
          accessibilityRole="button"
          aria-label={name}
          style={styles.cell}
          onPress={() => void util.insertText(`[${name}]`, false)}
        >
          {ExpressionUtil.expressionIcon(name, w(28), w(28))}
        </Pressable>
      ))}
      <View style={styles.buttons}>
        <Pressable accessibilityRole="button" aria-label="退格" onPress={() => util.manualDelete()}>
          <ImIcon name={R.libAssetsImIcMessagesDeletedNormal} size={46} />
        </Pressable>
        {Platform.OS === 'ios' && (
          <GradientBgButton
            title="发送"
            width={w(40)}
            height={w(26)}
            fontSize={sp(12)}
            onTap={() => util.sendText()}
          />
        )}
      </View>
    </View>
  );
});

const styles = scaledStyles(() => {
  const cell = (screen.width - w(20)) / COLUMNS;
  return {
    grid: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignContent: 'flex-start',
      height: w(266),
      paddingTop: w(1),
      paddingLeft: w(10),
    },
    cell: { width: cell, height: cell, alignItems: 'center', justifyContent: 'center' },
    buttons: { position: 'absolute', right: w(12), bottom: w(8), flexDirection: 'row', alignItems: 'center' },
  };
});
