import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { w } from '@/platform/screen';

import { ConnectType, RoleType } from '../../entity/calls/call_entities';
import { type CallContentProps, CallFoot, CallPerson, CallStatus, MinimiseButton } from './call_parts';

function statusOf({ connectType, roleType }: CallContentProps) {
  if (connectType === ConnectType.Connecting) return '通话中';
  if (connectType !== ConnectType.Waiting) return '';
  return roleType === RoleType.Launch ? '正在等待对方接受邀请' : '邀请您进行语音通话';
}

export function OTOAudioCallContentWidget(props: CallContentProps) {
  const { top } = useSafeAreaInsets();
  return (
    <>
      <CallPerson {...props} top={top + w(186)}>
        <CallStatus text={statusOf(props)} animationHeight={w(10)} />
      </CallPerson>
      <MinimiseButton
        top={top + w(8)}
        onTap={() => props.connectType !== ConnectType.HangUp && props.onMinimise()}
      />
      <CallFoot {...props} />
    </>
  );
}
