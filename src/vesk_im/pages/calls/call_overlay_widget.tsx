import { useEffect } from 'react';
import { Pressable, Text, View } from 'react-native';

import { keepAwake } from '@/platform/device/keep_awake';
import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { safeArea } from '@/platform/view/safe_area';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { usePress } from '@/vesk_base/widgets/buttons/use_press';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { CallType, ConnectType } from '../../entity/calls/call_entities';
import { R } from '../../res/r';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { enterAnswerPage, enterLaunchPage } from './call_entries';
import { callWindow } from './call_window';
import { OTOCallViewModel } from './oto_call_view_model';
import { RtcFlowViewManager } from './rtc_flow_view_manager';

const GREEN = '#44CF80';
const RED = '#FF3B30';

/** The floating window of a call whose page is closed. A tap reopens the page. */
export function CallOverlayWidget({ callType }: { callType: CallType }) {
  const state = useSelector(OTOCallViewModel.instance, it => it.connectType);
  const top = safeArea.top + w(150);
  useEffect(() => keepAwake(), []);
  const isVideo = callType === CallType.VideoType;
  const [width, height] = isVideo ? [w(95), w(134)] : [w(80), w(80)];
  useEffect(
    () => callWindow.setBox({ x: screen.width - width, y: top, width, height }),
    [width, height, top],
  );
  const { tap } = usePress(() => returnToCall(callType));

  const other = IMRtcManager.instance.otherEntity;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="返回通话"
      onPress={tap}
      style={[styles.window, { top, width, height }]}
    >
      <View style={styles.panel}>
        {isVideo && other && state === ConnectType.Connecting ? (
          RtcFlowViewManager.instance.createStreamView(other)
        ) : (
          <Status {...lookOf(state, isVideo)} />
        )}
      </View>
    </Pressable>
  );
}

/** Reopens the call's page, which then closes the floating window. If the page fails to open, the window stays. */
async function returnToCall(callType: CallType) {
  const { roomId, otherEntity } = IMRtcManager.instance;
  const { hasEnded, isCaller } = OTOCallViewModel.instance;
  if (hasEnded || roomId === null || !otherEntity) return;
  const { userId: otherId, name: otherName, faceUrl: otherFaceUrl } = otherEntity;
  const enter = isCaller ? enterLaunchPage : enterAnswerPage;
  await enter(callType, { roomId, otherId, otherName, otherFaceUrl });
}

function lookOf(state: ConnectType | null, isVideo: boolean) {
  if (state !== ConnectType.Waiting && state !== ConnectType.Connecting) {
    const icon = isVideo ? R.libAssetsImIcRtcOverlayVideoHangup : R.libAssetsImIcRtcOverlayAudioHangup;
    return { icon, title: '已挂断', color: RED };
  }
  if (isVideo) return { icon: R.libAssetsImIcRtcOverlayVideoWait, title: '等待接听', color: GREEN };
  const title = state === ConnectType.Waiting ? '等待中' : '通话中';
  return { icon: R.libAssetsImIcRtcOverlayAudioWait, title, color: GREEN };
}

const Status = ({ icon, title, color }: ReturnType<typeof lookOf>) => (
  <>
    {ImageUtil.loadAssetImage(icon, { width: w(32), height: w(32), package: 'vesk_im' })}
    <Text style={[styles.title, { color }]}>{title}</Text>
  </>
);

const styles = scaledStyles(() => ({
  window: {
    position: 'absolute',
    right: 0,
    padding: w(6),
    borderTopLeftRadius: w(12),
    borderBottomLeftRadius: w(12),
    backgroundColor: AppColors.white,
    boxShadow: [{ offsetX: 0, offsetY: 2, blurRadius: 10, color: '#00000026' }],
  },
  panel: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: w(8),
    borderWidth: 1,
    borderColor: AppColors.greyEE,
  },
  title: { marginTop: w(2), fontSize: sp(12) },
}));
