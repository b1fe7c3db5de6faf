import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';

import { ConnectType, RoleType } from '../../entity/calls/call_entities';
import {
  CallAvatar,
  type CallContentProps,
  CallFoot,
  CallName,
  CallStatus,
  MinimiseButton,
} from './call_parts';

function statusOf({ connectType, roleType }: CallContentProps) {
  if (connectType === ConnectType.Connecting) return '通话中';
  if (connectType !== ConnectType.Waiting) return '';
  return roleType === RoleType.Launch ? '正在等待对方接受邀请' : '邀请您进行语音通话';
}

export function OTOAudioCallContentWidget(props: CallContentProps) {
  const { top } = useSafeAreaInsets();
  return (
    <>
      <MinimiseButton
        top={top + w(8)}
        onTap={() => props.connectType !== ConnectType.HangUp && props.onMinimise()}
      />
      <View style={[styles.other, { top: top + w(186) }]}>
        <CallAvatar url={props.otherFaceUrl} />
        <View style={styles.words}>
          <CallName name={props.otherName} />
          <CallStatus text={statusOf(props)} animationHeight={w(10)} />
        </View>
      </View>
      <CallFoot {...props} />
    </>
  );
}

const styles = scaledStyles(() => ({
  other: { position: 'absolute', left: w(16), right: w(16), alignItems: 'center', gap: w(20) },
  words: { alignSelf: 'stretch', alignItems: 'center', gap: w(24) },
}));
