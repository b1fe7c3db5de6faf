import { memo, useCallback, useEffect, useState } from 'react';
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

/** So many pixels before the oldest message the next page is asked for. */
const LOAD_DISTANCE = 150;
/** Who reads further back stays where she is when a message comes; who is at the bottom follows. */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 40 };

/** Milliseconds after which the system has put the list back on the screen; the page above slides out meanwhile. */
const RETURN_TIME = 350;

/**
 * Whether the list follows its messages: on Android not beneath another page, nor behind another app. There the system
 * takes a covered page off the screen, and a list that is drawn before it is back does not keep its reader's place.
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
 * For each time that new rows have pushed the others, a list waits for the system to tell of a move before it draws any
 * further ones. Android moves none that is out of sight, so there all that has come is shown in one go, on return.
 */
const Messages = memo(MessageRows, (_, { isFollowing }) => !isFollowing);

function MessageRows({ scroll, today }: MessagesProps) {
  const { model, bottomBar } = useChat();
  const { list } = model;
  const [taps] = useState(() => listenToTaps(() => bottomBar.closeKeyboard()));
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
          {...scroll.props}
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
          // The list takes the touches that no message wants: below a view that has taken one, iPhones scroll nothing.
          keyboardShouldPersistTaps="handled"
        />
      </PlaceKeeper>
    </View>
  );
}

/** Stands above the oldest message while there may be older ones. */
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
  // The list stands on its head, so this is the room below the newest message.
  content: { paddingTop: w(24) },
  footer: { height: w(60), alignItems: 'center', justifyContent: 'center' },
  failure: { color: AppColors.grey66, fontSize: sp(13) },
}));
