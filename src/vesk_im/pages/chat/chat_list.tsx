import { memo, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type ListRenderItem, Platform, Pressable, Text, View } from 'react-native';

import { appLife } from '@/platform/app/app_life';
import { useAppLife } from '@/platform/app/use_app_life';
import { listenToTaps } from '@/platform/input/any_tap';
import { inWindow, scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { useRoute } from '@/vesk_base/widgets/scope';
import type { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

import type { ChatMessageEntity } from '../../entity/chat/chat_message_entity';
import { useToday } from '../../utils/use_today';
import { ExpandedViewport } from '../../widgets/expanded_viewport';
import { PlaceKeeper } from '../../widgets/place_keeper';
import { useChat } from './chat_scope';
import { ChatRow } from './item/chat_row';
import { keyOf } from './model/local_echo';

/** Distance to the oldest message, in pixels, at which the next page is loaded. */
const LOAD_DISTANCE = 150;
/** New messages scroll the list only if the user is near its bottom. */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 40 };

/** Milliseconds after the last new message within which the list has to be back at its bottom. */
const FOLLOW_TIME = 1000;
const SCROLL_TIME = 200;

/** Milliseconds until Android has attached the list again, while the page above slides out. */
const RETURN_TIME = 350;

/**
 * Whether the list renders new messages. On Android not while another page or app covers it: the system detaches a
 * covered page, and a list that renders before it is attached again loses its scroll position.
 */
function useIsFollowing() {
  const route = useRoute();
  const isCovered = useSelector(VeskApplication.routeObserver, it => it.isCovered(route));
  const [isOff, setOff] = useState(false);
  useEffect(() => {
    if (Platform.OS !== 'android') return;
    const timer = setTimeout(() => setOff(isCovered), isCovered ? 0 : RETURN_TIME);
    return () => clearTimeout(timer);
  }, [isCovered]);
  const isAway = useAppLife(() => appLife.state === 'paused');
  return Platform.OS !== 'android' || !(isCovered || isOff || isAway);
}

export function scrollToNewest(scroll: ScrollWatcher) {
  if (scroll.offset > 0) void scroll.animateTo(0, SCROLL_TIME);
}

/**
 * Scrolls to the bottom if two messages have arrived in quick succession. Phones stop scrolling to the first one when
 * the second arrives, and then count the list as scrolled up (MaintainVisibleScrollPositionHelper.kt,
 * RCTScrollViewComponentView.mm). Returns the properties of the list, including those of `scroll`.
 */
function useNewestInSight(scroll: ScrollWatcher, newest: ChatMessageEntity | undefined) {
  const deadline = useRef(0);
  // A layout effect, because it has to run before the system reports that it scrolls to the new message.
  useLayoutEffect(() => {
    const isAtBottom = !scroll.isHeld && scroll.offset <= KEEP_PLACE.autoscrollToTopThreshold;
    const isReturning = scroll.isAnimating || Date.now() < deadline.current;
    if ((isAtBottom || isReturning) && Platform.OS !== 'web') deadline.current = Date.now() + FOLLOW_TIME;
  }, [scroll, newest]);
  useEffect(
    () =>
      scroll.ended.listen(() => {
        if (Date.now() < deadline.current) scrollToNewest(scroll);
      }),
    [scroll],
  );
  return {
    ...scroll.props,
    onScrollBeginDrag() {
      deadline.current = 0;
      scroll.props.onScrollBeginDrag();
    },
  };
}

/** The messages of a chat, the newest at the bottom. */
export const ChatList = ({ scroll }: { scroll: ScrollWatcher }) => (
  <Messages scroll={scroll} isFollowing={useIsFollowing()} today={useToday()} />
);

interface MessagesProps {
  scroll: ScrollWatcher;
  isFollowing: boolean;
  today: string;
}

/**
 * A covered list on Android gets all new messages on return. If it rendered them before, it would stay blank:
 * `VirtualizedList` would wait for a scroll event (`pendingScrollUpdateCount`) that Android does not send.
 */
const Messages = memo(MessageRows, (_, { isFollowing }) => !isFollowing);

function MessageRows({ scroll, today }: MessagesProps) {
  const { model, bottomBar } = useChat();
  const { list } = model;
  const [taps] = useState(() => listenToTaps(() => bottomBar.closeKeyboard()));
  const scrollProps = useNewestInSight(scroll, list[0]);
  const renderItem = useCallback<ListRenderItem<ChatMessageEntity>>(
    ({ item, index }) => (
      <ChatRow
        entry={item}
        time={model.getMessageShowDateTime(index, list)}
        status={item.messageEntity.status}
        node={item.messageEntity.node}
      />
    ),
    [model, list],
  );
  return (
    <View style={styles.place} {...taps}>
      <PlaceKeeper rows={list}>
        <ExpandedViewport
          {...scrollProps}
          inverted
          role="list"
          aria-label="聊天记录"
          data={list}
          extraData={inWindow(`${model.refreshCount} ${today}`)}
          keyExtractor={keyOf}
          renderItem={renderItem}
          contentContainerStyle={styles.content}
          ListFooterComponent={HistoryFooter}
          onEndReached={() => void (model.hasLoaded && model.loadOlder())}
          onEndReachedThreshold={LOAD_DISTANCE / screen.height}
          initialNumToRender={12}
          maxToRenderPerBatch={3}
          updateCellsBatchingPeriod={16}
          windowSize={5}
          maintainVisibleContentPosition={KEEP_PLACE}
          // The list itself handles touches outside messages: if a parent view did, iOS would not scroll the list.
          keyboardShouldPersistTaps="handled"
        />
      </PlaceKeeper>
    </View>
  );
}

/** Shown above the oldest message while there may be older ones. */
function HistoryFooter() {
  const { model } = useChat();
  const status = useSelector(model.refreshController, it => it.loadStatus);
  if (status === 'noMore') return null;
  return (
    <View style={styles.footer}>
      {status === 'loading' && <Spinner size={20} color={AppColors.grey66} />}
      {status === 'failed' && (
        <Pressable accessibilityRole="button" hitSlop={16} onPress={() => void model.loadOlder()}>
          <Text style={styles.failure}>加载历史消息失败，点击重试</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  place: { flex: 1 },
  // The list is inverted, so this is the space below the newest message.
  content: { paddingTop: w(24) },
  footer: { height: w(60), alignItems: 'center', justifyContent: 'center' },
  failure: { color: AppColors.grey66, fontSize: sp(13) },
}));
