/*
 * Draws a one-to-one video call: one member's picture over the whole screen, a shade, and above
 * them either a small picture that swaps the two or, until the call connects, the other person's
 * details. The props give the phase of the call, while the members and the chosen layout come from
 * the shared `IMRtcManager`. Pictures are native views from `RtcFlowViewManager`, which starts the
 * camera or the remote video once a view has its id.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LogUtil } from '@/platform/log_util';
import { scaledStyles, w } from '@/platform/screen';

import { ConnectType, RoleType, type RtcMemberEntity } from '../../entity/calls/call_entities';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import {
  CallAvatar,
  type CallContentProps,
  CallFoot,
  CallName,
  CallPerson,
  CallStatus,
  MinimiseButton,
} from './call_parts';
import { RtcFlowViewManager } from './rtc_flow_view_manager';

/** Keeps the white texts readable on a bright picture. */
const SHADE = ['#00000059', '#00000000', '#00000000', '#00000099'] as const;
const SHADE_STOPS = [0, 0.3, 0.6, 1] as const;

const streamOf = (member: RtcMemberEntity | null) =>
  member && RtcFlowViewManager.instance.createStreamView(member);

export function OTOVideoCallContentWidget(props: CallContentProps & { isEnterRoom: boolean }) {
  const { top } = useSafeAreaInsets();
  const manager = IMRtcManager.instance;
  // `swap` writes each change back to the manager, so a later mount of this widget opens with the
  // same layout.
  const [isMainView, setMainView] = useState(manager.isMainView);
  const { ownEntity, otherEntity } = manager;
  const isCaller = props.roleType === RoleType.Launch;
  const isConnected = props.connectType === ConnectType.Connecting;
  // The caller sees the own camera while waiting, but only once in the room. A callee gets no
  // picture before the call connects.
  const showsPreview = isCaller && props.connectType === ConnectType.Waiting && props.isEnterRoom;
  // Before the call connects the own picture is the large one, whatever `isMainView` says. Once
  // connected, `isMainView` false gives the other member large and the user small.
  const [large, small] = isMainView || !isConnected ? [ownEntity, otherEntity] : [otherEntity, ownEntity];
  const Info = isCaller ? CallerInfo : CalleeInfo;

  function swap() {
    LogUtil.v('点击切换视图');
    // The inner assignment passes the new value on, so the manager and the state cannot differ
    // after a tap.
    setMainView((manager.isMainView = !isMainView));
  }

  // Later children lie on top, so the shade darkens the large picture but not the small one or the
  // buttons.
  return (
    <>
      <View style={StyleSheet.absoluteFill}>{(isConnected || showsPreview) && streamOf(large)}</View>
      <LinearGradient colors={SHADE} locations={SHADE_STOPS} style={styles.shade} />
      {isConnected ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="切换画面"
          onPress={swap}
          style={[styles.small, { top: top + w(12) }]}
        >
          {streamOf(small)}
        </Pressable>
      ) : (
        <Info {...props} />
      )}
      <MinimiseButton top={Math.max(w(52), top)} onTap={props.onMinimise} />
      <CallFoot {...props} />
    </>
  );
}

const CallerInfo = ({ otherName, otherFaceUrl }: CallContentProps) => (
  <View style={styles.caller}>
    <CallAvatar url={otherFaceUrl} />
    <View style={styles.callerWords}>
      <CallName name={otherName} />
      <CallStatus text="正在等待对方接受邀请" animationHeight={w(15)} />
    </View>
  </View>
);

const CalleeInfo = (props: CallContentProps) => (
  <CallPerson {...props} top={w(230)}>
    <CallStatus text="邀请您进行视频通话" />
  </CallPerson>
);

/**
 * `pointerEvents: 'none'` lets touches pass through the shade, which covers the whole screen.
 */
const styles = scaledStyles(() => ({
  shade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  small: { position: 'absolute', right: w(15), width: w(112), height: w(199) },
  caller: { position: 'absolute', top: w(120), left: w(16), right: w(16), flexDirection: 'row', gap: w(8) },
  callerWords: { flex: 1, justifyContent: 'center', gap: w(14) },
}));
