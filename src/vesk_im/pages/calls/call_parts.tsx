import { type ReactNode, useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { TouchBtnWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { ConnectType } from '../../entity/calls/call_entities';
import { IMRtcTipEvent, RemoteUserEnterRoomEvent } from '../../event/rtc_events';
import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';
import { type OperationProps, OperationWidget } from './operation_widget';
import { OTOCallViewModel } from './oto_call_view_model';

// In the units of the design, to be scaled with `w()`.
const TIP_BOTTOM = 270;
const TIP_HEIGHT = 50;
const PERSON_HEIGHT = 196;

/** Props of the call page's content, for audio and video. */
export interface CallContentProps extends OperationProps {
  connectType: ConnectType;
  otherName: string | null;
  otherFaceUrl: string | null;
  onMinimise: () => void;
}

interface PersonProps extends Pick<CallContentProps, 'otherName' | 'otherFaceUrl'> {
  top: number;
  /** The status line. */
  children: ReactNode;
}

export const CallAvatar = ({ url }: { url: string | null }) => (
  <View style={styles.avatar}>
    {url ? (
      NetworkImageUtil.loadNetworkImage(url, { fit: 'cover' })
    ) : (
      <ImIcon name={R.libAssetsLiveIconDefaultHead} size={100} />
    )}
  </View>
);

/** The other person's avatar and name, at `top`, or higher on a short screen so that a tip does not cover the name. */
export function CallPerson({ otherName, otherFaceUrl, top, children }: PersonProps) {
  const insets = useSafeAreaInsets();
  const lowest = screen.height - insets.bottom - w(TIP_BOTTOM + TIP_HEIGHT + PERSON_HEIGHT);
  return (
    <View style={[styles.person, { top: Math.max(Math.min(top, lowest), insets.top) }]}>
      <CallAvatar url={otherFaceUrl} />
      <View style={styles.words}>
        <CallName name={otherName} />
        {children}
      </View>
    </View>
  );
}

export const CallName = ({ name }: { name: string | null }) => (
  <Text numberOfLines={1} style={styles.name}>
    {name ?? ''}
  </Text>
);

/** With `animationHeight`, animated dots follow the text. */
export const CallStatus = ({ text, animationHeight }: { text: string; animationHeight?: number }) => (
  <View style={styles.status}>
    <Text style={styles.statusText}>{text}</Text>
    {!!text && !!animationHeight && (
      <SvgaLoop path={R.assetsImIcRtcCallDynamic} package="vesk_im" width={w(20)} height={animationHeight} />
    )}
  </View>
);

export const MinimiseButton = ({ top, onTap }: { top: number; onTap: () => void }) => (
  <View style={[styles.minimise, { top }]}>
    <TouchBtnWidget
      accessibilityLabel="收起"
      image={R.libAssetsImIcRtcNarrow}
      package="vesk_im"
      width={w(48)}
      height={w(48)}
      onTap={onTap}
    />
  </View>
);

/** The tip, the duration of the call and the buttons. */
export function CallFoot(props: CallContentProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <View style={[styles.line, styles.untouched, { bottom: bottom + w(TIP_BOTTOM) }]}>
        <EventTip />
      </View>
      <View style={[styles.line, styles.untouched, { bottom: bottom + w(190) }]}>
        {props.connectType === ConnectType.Connecting && <CallTime />}
      </View>
      <View style={[styles.line, { bottom: bottom + w(60) }]}>
        <OperationWidget {...props} />
      </View>
    </>
  );
}

function CallTime() {
  const time = useSelector(OTOCallViewModel.instance.callTimeCounter, it => it.callTimeStr);
  return (
    <Text role="timer" style={styles.text}>
      {time}
    </Text>
  );
}

/** Shows the text of an `IMRtcTipEvent` for its `stayTime`. A newer text disappears at the same time. */
function EventTip() {
  const [tip, setTip] = useState('');
  useEffect(() => {
    const bus = VeskApplication.eventBus;
    const timers: ReturnType<typeof setTimeout>[] = [];
    const stops = [
      bus.on(RemoteUserEnterRoomEvent, () => setTip('')),
      bus.on(IMRtcTipEvent, event => {
        setTip(event.tip);
        timers.push(setTimeout(() => setTip(''), event.stayTime));
      }),
    ];
    return () => {
      for (const stop of stops) stop();
      for (const timer of timers) clearTimeout(timer);
    };
  }, []);
  return tip ? (
    <View role="alert" style={styles.tip}>
      <Text style={styles.text}>{tip}</Text>
    </View>
  ) : null;
}

const styles = scaledStyles(() => ({
  person: { position: 'absolute', left: w(16), right: w(16), alignItems: 'center', gap: w(20) },
  words: { alignSelf: 'stretch', alignItems: 'center', gap: w(24) },
  avatar: { width: w(100), height: w(100), borderRadius: w(10), overflow: 'hidden' },
  name: { maxWidth: '100%', color: AppColors.white, fontSize: sp(22), fontWeight: FontWeightExt.medium },
  status: { flexDirection: 'row', alignItems: 'center', gap: w(4) },
  statusText: { color: AppColors.white, fontSize: sp(14) },
  minimise: { position: 'absolute', left: w(16) },
  line: { position: 'absolute', left: w(16), right: w(16) },
  untouched: { alignItems: 'center', pointerEvents: 'none' },
  tip: {
    paddingHorizontal: w(10),
    paddingVertical: w(10),
    borderRadius: w(8),
    backgroundColor: AppColors.black,
  },
  text: { color: AppColors.white, fontSize: sp(16), textAlign: 'center' },
}));
