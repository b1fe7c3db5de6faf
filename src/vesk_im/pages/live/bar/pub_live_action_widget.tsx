/*
 * Switches the bottom of a live room between a row of buttons and the text field, according to the
 * chat's keyboard state. A tap on the text box sets that state, and the field clears it when it
 * loses the focus. The connection state picks the buttons at two places in the row. The parts read
 * what they need through selectors and hand taps to the chat, the co-stream flow or the counters.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';
import type { PubLiveMsgActionVm } from '../chat/pub_live_msg_action_vm';
import type { CoStreamFlow } from '../co_stream/co_stream_flow';
import { useMoreMenu } from '../co_stream/more_popup_window_widget';
import type { LiveRoom } from '../room/live_room';
import type { PubLiveVm } from '../room/pub_live_vm';
import { BarButton } from './bar_button';
import { LiveTextInput } from './live_text_input';
import { PubLiveLikeWidget } from './pub_live_like_widget';

/**
 * White at about 30% opacity (4D is 77 of 255), for the labels of what the user may not do.
 */
const FAINT = '#FFFFFF4D';

interface Props {
  room: LiveRoom;
  flow: CoStreamFlow;
  onShop: () => void;
}

/** The bar at the bottom of a room: its buttons, or the text field. */
export function PubLiveActionWidget({ room, flow, onShop }: Props) {
  const { vm, chat } = room;
  const isTyping = useSelector(chat, it => it.keyboardState);
  const isConnecting = useSelector(vm, it => it.isConnecting);
  const products = useSelector(vm.counters, it => it.storeNumber);
  const { bottom } = useSafeAreaInsets();
  // Has to stay below the hooks, which React must see in the same order on each render. The field
  // is mounted anew each time, so it takes the focus again, while the typed text survives in
  // `chat`.
  if (isTyping) return <LiveTextInput chat={chat} />;
  // While connected, hanging up replaces applying, and the menu replaces the like button. The
  // comparison with 0 yields a boolean; a bare count of 0 would be rendered as a text outside of a
  // `Text`, which React Native rejects.
  return (
    <View style={[styles.bar, { marginBottom: bottom }]}>
      <TextBox chat={chat} />
      {isConnecting ? <HangUpButton flow={flow} /> : <ApplyButton room={vm} flow={flow} />}
      {products > 0 && (
        <BarButton
          label="购物袋"
          icon={R.libAssetsLiveLiveStoreNormal}
          badge={String(products)}
          onPress={onShop}
        />
      )}
      {isConnecting ? <MoreButton room={room} /> : <LikeButton room={vm} />}
    </View>
  );
}

/**
 * Only looks like an input: a tap sets the keyboard state, and the bar then mounts the real field.
 * While the user is muted, the hint changes and no longer reacts.
 */
function TextBox({ chat }: { chat: PubLiveMsgActionVm }) {
  const isMuted = useSelector(chat.pubLiveVm, it => it.isForbidden);
  return (
    <View style={[styles.box, styles.textBox]}>
      <Pressable
        accessibilityRole="button"
        disabled={isMuted}
        style={styles.hint}
        onPress={() => chat.setKeyboardState(true)}
      >
        <Text numberOfLines={1} style={[styles.label, { color: isMuted ? FAINT : '#FFFFFF99' }]}>
          {isMuted ? '您已被禁言' : '聊点什么吧~'}
        </Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="发送图片"
        style={styles.picture}
        onPress={() => void chat.sendImgMsg()}
      >
        <ImIcon name={R.libAssetsLiveIcLiveImg} size={16} />
      </Pressable>
    </View>
  );
}

/**
 * Waiting is tested before the permission, so a user who is already in the queue keeps the way to
 * it even if `operating` turns false meanwhile.
 */
function ApplyButton({ room, flow }: { room: PubLiveVm; flow: CoStreamFlow }) {
  const isWaiting = useSelector(room, it => it.isSelfApplicationMetting);
  const mayApply = useSelector(room, it => it.operating);
  if (isWaiting)
    return (
      <WideButton
        label="等待连麦"
        icon={R.libAssetsLiveLiveMettingWait}
        color="#FF3341"
        onPress={() => flow.showQueue()}
      />
    );
  // No `onPress`, which makes `WideButton` disable itself.
  if (!mayApply) return <WideButton label="已被禁言" icon={R.libAssetsLiveLiveMettingMute} color={FAINT} />;
  return (
    <WideButton
      label="申请连麦"
      icon={R.libAssetsLiveLiveMettingApplication}
      onPress={() => void flow.apply()}
    />
  );
}

const HangUpButton = ({ flow }: { flow: CoStreamFlow }) => (
  <WideButton
    label="下麦"
    icon={R.libAssetsLiveLiveMettingHangup}
    gradient={['#FF5266', '#E30F2D']}
    onPress={() => void flow.userHangUp()}
  />
);

interface WideButtonProps {
  label: string;
  icon: string;
  /**
   * Colours the label only; the icon is drawn as it is.
   */
  color?: string;
  gradient?: [string, string];
  /**
   * Left out for a button that only shows a state.
   */
  onPress?: () => void;
}

/**
 * The gradient comes first and fills the box, so it lies behind icon and label. The box clips it
 * to the rounded corners.
 */
const WideButton = ({ label, icon, color = AppColors.white, gradient, onPress }: WideButtonProps) => (
  <Pressable
    accessibilityRole="button"
    disabled={!onPress}
    style={[styles.box, styles.wide]}
    onPress={onPress}
  >
    {gradient && (
      <LinearGradient
        colors={gradient}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={StyleSheet.absoluteFill}
      />
    )}
    <ImIcon name={icon} size={26} />
    <Text style={[styles.label, { color }]}>{label}</Text>
  </Pressable>
);

/**
 * A component of its own, so that the menu's hook runs only while the button is shown. `anchor`
 * has to reach the button's view, since the menu is given that ref.
 */
function MoreButton({ room }: { room: LiveRoom }) {
  const anchor = useRef<View>(null);
  const showPopWindow = useMoreMenu(anchor, room.screen);
  return <BarButton ref={anchor} label="更多" icon={R.libAssetsLiveLiveMoreNormal} onPress={showPopWindow} />;
}

const LikeButton = ({ room: { counters } }: { room: PubLiveVm }) => (
  <PubLiveLikeWidget
    likeNum={useSelector(counters, it => it.likeNum)}
    callBackLikeNum={() => counters.like()}
  />
);

/**
 * `label` has no colour, so each user of it must add one. `textBox` stretches its children, which
 * makes the full height of the box react to taps.
 */
const styles = scaledStyles(() => ({
  bar: {
    height: w(48),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(8),
    marginLeft: w(12),
    marginRight: w(15),
  },
  box: {
    height: w(37),
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    borderRadius: w(14),
    backgroundColor: '#0000003D',
  },
  textBox: { flex: 1, alignItems: 'stretch' },
  hint: { flex: 1, justifyContent: 'center', paddingLeft: w(12) },
  picture: { justifyContent: 'center', paddingHorizontal: w(10), opacity: 0.5 },
  wide: { gap: w(4), paddingLeft: w(6), paddingRight: w(10) },
  label: { fontSize: sp(13) },
}));
