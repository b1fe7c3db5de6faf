import { useEffect, useState } from 'react';
import { Pressable, ScrollView } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

import { Appear } from '../appear';
import type { SmartImVM } from '../smart_im_vm';
import { ChatItem } from './chat_item';

/** In milliseconds: how long to wait for the layout of a new step, and how long scrolling to it takes. */
const LAYOUT = 32;
const SCROLL = 100;

const showEnd = (watcher: ScrollWatcher) => void watcher.animateTo(() => watcher.maxOffset, SCROLL);

/** The conversation. It scrolls to its end after each step, and whenever the content or the list changes its height. */
export function ChatList({ model }: { model: SmartImVM }) {
  const [watcher] = useState(() => new ScrollWatcher());
  const { scrollRequests } = model;
  useEffect(() => () => watcher.dispose(), [watcher]);
  useEffect(() => {
    const timer = setTimeout(() => showEnd(watcher), LAYOUT);
    return () => clearTimeout(timer);
  }, [watcher, scrollRequests]);

  return (
    <ScrollView
      {...watcher.props}
      onLayout={event => {
        watcher.props.onLayout(event);
        showEnd(watcher);
      }}
      onContentSizeChange={(width, height) => {
        watcher.props.onContentSizeChange(width, height);
        showEnd(watcher);
      }}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.fill}
    >
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={[styles.fill, styles.steps]}
        onPress={() => model.setTypingNeed(false)}
      >
        {model.chatList.map(step => (
          <Appear key={step.conversationType}>
            <ChatItem model={model} step={step} />
          </Appear>
        ))}
      </Pressable>
    </ScrollView>
  );
}

const styles = scaledStyles(() => ({
  fill: { flexGrow: 1 },
  steps: { paddingHorizontal: w(16), cursor: 'auto' },
}));
