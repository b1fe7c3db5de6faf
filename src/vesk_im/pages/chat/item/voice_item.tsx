import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { ImIcon, ImIconFrames } from '../../../widgets/im_icon';
import { useChat } from '../chat_scope';
import { generateOwnerPopMenuList } from '../menu/message_pop_menu_tap_util';
import { mediaOf } from '../model/message_media';
import { bubbleBox } from './bubble_styles';
import { ItemFrame, type ItemProps } from './item_frame';

const FRAME_INTERVAL = 200;
const MY_FRAMES = [R.libAssetsImIcMessagePlay3, R.libAssetsImIcMessagePlay2, R.libAssetsImIcMessagePlay1];
const OTHER_FRAMES = [
  R.libAssetsImIcMessageOtherPlay3,
  R.libAssetsImIcMessageOtherPlay2,
  R.libAssetsImIcMessageOtherPlay1,
];

/** The width of a voice message's bubble, in units of the design frame. It stops growing at 40 seconds. */
export function calculateBubbleWidth(seconds: number) {
  if (seconds <= 1) return 136;
  return seconds <= 10 ? 136 + 4 * seconds : 176 + 2.4 * (Math.min(seconds, 40) - 10);
}

export function ImItemAudioWidget({ entry }: ItemProps) {
  const { voices } = useChat().model;
  const isPlaying = useSelector(voices, () => entry.isVoicePlaying);
  const seconds = mediaOf(entry.messageEntity).seconds ?? 0;
  const isOwn = !!entry.messageEntity.self;
  const frames = isOwn ? MY_FRAMES : OTHER_FRAMES;
  return (
    <ItemFrame
      entry={entry}
      menuTypes={generateOwnerPopMenuList}
      label={`语音消息，${seconds}秒${isPlaying ? '，播放中' : ''}`}
      onPress={() => void voices.toggle(entry)}
    >
      <View
        style={[
          bubbleBox(isOwn),
          styles.bubble,
          isOwn && styles.own,
          { width: w(calculateBubbleWidth(seconds)) },
        ]}
      >
        {isPlaying ? <VoiceAnimation frames={frames} /> : <ImIcon name={frames[0]!} size={16} />}
        <Text style={[styles.seconds, isOwn && styles.ownSeconds]}>{`${seconds}"`}</Text>
      </View>
    </ItemFrame>
  );
}

function VoiceAnimation({ frames }: { frames: string[] }) {
  const [step, setStep] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setStep(it => it + 1), FRAME_INTERVAL);
    return () => clearInterval(timer);
  }, []);
  return <ImIconFrames names={frames} shown={step % frames.length} size={16} />;
}

const styles = scaledStyles(() => ({
  bubble: { flexDirection: 'row', alignItems: 'center', gap: w(8), maxWidth: '100%', paddingVertical: w(10) },
  own: { flexDirection: 'row-reverse' },
  seconds: { color: AppColors.grey33, fontSize: sp(16), lineHeight: sp(20) },
  ownSeconds: { color: AppColors.white },
}));
