import { useEffect, useState } from 'react';
import { Platform, Pressable, ScrollView, type ScrollViewProps, StyleSheet, Text, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { listGesture } from '@/vesk_base/widgets/list_gesture';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { ExpandedViewport } from '../../../widgets/expanded_viewport';
import { ImIcon } from '../../../widgets/im_icon';
import { AnimateFloatWidget } from './animate_float_widget';
import { FadeMask } from './fade_mask';
import { LiveChatRow } from './live_chat_row';
import type { PubLiveMsgActionVm } from './pub_live_msg_action_vm';

interface Props {
  chat: PubLiveMsgActionVm;
}

/** The room's notice, the banners about buyers, and the chat. */
export const PubLiveMsgActionWidget = ({ chat }: Props) => (
  <View style={styles.area}>
    <LiveIMNotificationWidget text={useSelector(chat.pubLiveVm, it => it.notification)} />
    <AnimateFloatWidget />
    <View style={styles.list}>
      <View style={StyleSheet.absoluteFill}>
        <ChatList chat={chat} />
      </View>
    </View>
    <NewMessages chat={chat} />
  </View>
);

/** Keeps a quick swipe over the chat from scrolling the feed on Android. Browsers do not need it. */
function Rows(props: ScrollViewProps) {
  const [scrolling] = useState(() => listGesture().disallowInterruption(true));
  return (
    <GestureDetector gesture={scrolling}>
      <ScrollView {...props} />
    </GestureDetector>
  );
}

function ChatList({ chat }: Props) {
  useSelector(chat, it => it.updateListViewFlag);
  useEffect(() => chat.onListShown(), [chat]);
  return (
    <FadeMask>
      <ExpandedViewport
        {...chat.listViewController.props}
        testID="live chat"
        renderScrollComponent={Platform.OS === 'web' ? undefined : props => <Rows {...props} />}
        inverted
        data={chat.shownList}
        keyExtractor={it => it.key}
        renderItem={({ item }) => <LiveChatRow row={item} chat={chat} />}
        initialNumToRender={7}
        windowSize={3}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.rows}
      />
    </FadeMask>
  );
}

function NewMessages({ chat }: Props) {
  const count = useSelector(chat, it => it.newMsgNotifitionNum);
  if (!count) return null;
  return (
    <Pressable accessibilityRole="button" style={styles.pill} onPress={() => chat.onScrollBottom()}>
      <ImIcon name={R.libAssetsLiveIcLiveMoreMsg} size={14} />
      <Text style={[styles.count, { color: imContext.primaryColor }]}>{`${count}条新消息`}</Text>
    </Pressable>
  );
}

function LiveIMNotificationWidget({ text }: { text: string }) {
  if (!text) return null;
  return (
    <View style={styles.notice}>
      <View style={styles.horn}>
        {ImageUtil.loadAssetImage(R.libAssetsLiveLiveNoticeIcHorn, {
          width: w(14),
          height: w(14),
          color: AppColors.white,
          package: 'vesk_im',
        })}
      </View>
      <Text style={styles.noticeText}>{text}</Text>
    </View>
  );
}

const styles = scaledStyles(() => ({
  area: {
    minHeight: w(226),
    marginLeft: w(12),
    marginRight: w(3),
    marginBottom: w(6),
    pointerEvents: 'box-none',
  },
  // A long notice extends upwards, and leaves the chat its minimum height.
  list: { flexGrow: 1, minHeight: w(136), marginTop: w(16) },
  // Keeps a few rows at the bottom of the inverted list, where the mask does not fade them.
  rows: { justifyContent: 'flex-start' },
  pill: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    height: w(24),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(2),
    paddingHorizontal: w(10),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  count: { fontSize: sp(12) },
  notice: {
    alignSelf: 'flex-start',
    maxWidth: w(270),
    flexDirection: 'row',
    gap: w(4),
    marginBottom: w(4),
    paddingHorizontal: w(8),
    paddingVertical: w(4),
    borderRadius: w(7),
    backgroundColor: '#FF8E70',
  },
  horn: { height: sp(18), justifyContent: 'center' },
  noticeText: {
    flexShrink: 1,
    fontSize: sp(12),
    lineHeight: sp(18),
    fontWeight: 'bold',
    color: AppColors.white,
  },
}));
