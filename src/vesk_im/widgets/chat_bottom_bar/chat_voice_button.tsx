import { useEffect } from 'react';
import { Text, View } from 'react-native';

import { holdable } from '@/platform/input/holdable';
import { scaledStyles, sp, w } from '@/platform/screen';
import { overlay } from '@/platform/view/overlay_host';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { ChatRecordState } from '../../config/vesk_im_config';
import { R } from '../../res/r';
import { DateUtils } from '../../utils/date_utils';
import { ImIcon, ImIconFrames } from '../im_icon';
import type { VoiceRecording } from './voice_recording';

/** After so many seconds, the button says that the recording will soon be sent automatically. */
const LATE = 50;

const VOLUMES = [
  R.libAssetsImVoiceVolume1,
  R.libAssetsImVoiceVolume2,
  R.libAssetsImVoiceVolume3,
  R.libAssetsImVoiceVolume4,
  R.libAssetsImVoiceVolume5,
  R.libAssetsImVoiceVolume6,
  R.libAssetsImVoiceVolume7,
];

const WARNINGS: Partial<Record<ChatRecordState, { icon: string; hint: string }>> = {
  [ChatRecordState.waitCancel]: { icon: R.libAssetsImIcRecordWithdraw, hint: '松开手指，取消发送' },
  [ChatRecordState.shortDuration]: { icon: R.libAssetsImIcRecordWarning, hint: '时长小于1秒' },
};

function titleOf({ recordState, recordSeconds }: VoiceRecording) {
  if (recordState === ChatRecordState.normal) return '按住说话';
  if (recordState === ChatRecordState.waitCancel) return '松开取消';
  return recordSeconds >= LATE ? '语音超过60s将自动发送' : '松开发送';
}

/** Records a voice message while the user holds it. Moving the finger away cancels. */
export function ChatVoiceButton({ recording }: { recording: VoiceRecording }) {
  const title = useSelector(recording, titleOf);
  const isBusy = useSelector(recording, it => it.recordState !== ChatRecordState.normal);
  useEffect(() => {
    if (isBusy) return overlay.insert(() => <RecordingOverlay recording={recording} />);
  }, [isBusy, recording]);
  useEffect(() => () => recording.cancel(), [recording]);

  return (
    <View
      accessible
      accessibilityRole="button"
      style={[styles.button, isBusy && styles.held, holdable.style]}
      {...holdable.props}
      onResponderGrant={({ nativeEvent }) => void recording.press(nativeEvent.pageY)}
      onResponderMove={({ nativeEvent }) => recording.move(nativeEvent.pageY)}
      onResponderRelease={() => recording.release()}
      onResponderTerminate={() => recording.release()}
    >
      <Text style={styles.title}>{title}</Text>
    </View>
  );
}

function RecordingOverlay({ recording }: { recording: VoiceRecording }) {
  const warning = WARNINGS[useSelector(recording, it => it.recordState)];
  const volume = useSelector(recording, it => it.volume);
  const seconds = useSelector(recording, it => it.recordSeconds);
  return (
    <View style={styles.screen}>
      <View role="status" style={[styles.box, warning && styles.warningBox]}>
        {warning ? (
          <ImIcon name={warning.icon} size={52} />
        ) : (
          <>
            <ImIconFrames names={VOLUMES} shown={volume} size={68} />
            <Text style={styles.text}>{DateUtils.seconds2HMS(seconds)}</Text>
          </>
        )}
        <Text style={[styles.text, styles.hint]}>{warning?.hint ?? '手指上滑，取消发送'}</Text>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  button: {
    height: w(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(38),
    backgroundColor: AppColors.greyF7,
  },
  held: { backgroundColor: '#D1D1D1' },
  title: { color: AppColors.grey33, fontSize: sp(16), pointerEvents: 'none' },
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  box: {
    alignItems: 'center',
    gap: w(4),
    width: w(160),
    height: w(160),
    marginBottom: w(30),
    paddingTop: w(24),
    borderRadius: w(8),
    backgroundColor: '#00000099',
  },
  warningBox: { paddingTop: w(40) },
  text: { color: AppColors.white, fontSize: sp(14) },
  hint: { position: 'absolute', bottom: w(16) },
}));
