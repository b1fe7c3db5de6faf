import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { imContext } from '../../im_context';
import { SpecialTextField } from '../special_text/special_text_field';
import type { ChatBottomBarUtil } from './chat_bottom_bar_util';

/** The input bar's text field. Stays mounted while hidden, since it gets the focus before it becomes visible again. */
export function ChatTextBox({ util, isHidden }: { util: ChatBottomBarUtil; isHidden: boolean }) {
  const [isTall, setTall] = useState(false);
  useEffect(() => {
    if (isHidden) util.textController.unfocus();
    else util.functionNotifier.updateSend();
  }, [isHidden, util]);

  return (
    <View
      aria-hidden={isHidden}
      style={[styles.box, isTall && styles.tall, isHidden && styles.hidden]}
      onLayout={({ nativeEvent }) => setTall(nativeEvent.layout.height > w(40))}
      onStartShouldSetResponderCapture={() => {
        util.functionNotifier.onTextFiledTap();
        return false;
      }}
    >
      <SpecialTextField
        controller={util.textController}
        placeholder="聊点什么吧"
        cursorColor={imContext.primaryColor}
        style={styles.text}
        onSubmit={() => util.sendText()}
      />
    </View>
  );
}

const styles = scaledStyles(() => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: w(38),
    paddingVertical: w(6),
    paddingLeft: w(12),
    paddingRight: w(4),
    borderRadius: w(38),
    backgroundColor: '#F5F5F5',
  },
  tall: { borderRadius: w(8) },
  hidden: { position: 'absolute', left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  text: { color: AppColors.black11, fontSize: sp(16) },
}));
