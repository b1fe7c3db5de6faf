import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../../res/r';
import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { ImIcon } from '../../../widgets/im_icon';
import { bubbleBox } from './bubble_styles';
import { ItemFrame, type ItemProps } from './item_frame';
import { ImItemUnknownWidget } from './text_items';

const VOICE_CALL = 1;
const OWN_ICONS = { voice: R.libAssetsImIcWhiteCallAudio, video: R.libAssetsImIcWhiteCallVideo };
const OTHER_ICONS = { voice: R.libAssetsImIcBlackCallAudio, video: R.libAssetsImIcBlackCallVideo };

/** The outcome of a one-to-one call, for example its duration. */
export function ImItemSingleAudioVideoWidget({ entry }: ItemProps) {
  const { self, groupID } = entry.messageEntity;
  const call = CustomMessageUtil.readAs(entry.messageEntity, 'single_room_call_action');
  if (!call) return <ImItemUnknownWidget entry={entry} />;
  const isOwn = !!self;
  const icons = isOwn ? OWN_ICONS : OTHER_ICONS;
  return (
    <ItemFrame entry={entry} isGroup={groupID !== null}>
      <View style={[bubbleBox(isOwn), styles.bubble, isOwn && styles.own]}>
        <ImIcon name={call.type === VOICE_CALL ? icons.voice : icons.video} size={20} />
        <Text style={[styles.text, isOwn && styles.ownText]}>{call.describe(isOwn)}</Text>
      </View>
    </ItemFrame>
  );
}

const styles = scaledStyles(() => ({
  bubble: { flexDirection: 'row', alignItems: 'center', gap: w(12) },
  own: { flexDirection: 'row-reverse' },
  text: { flexShrink: 1, color: AppColors.black11, fontSize: sp(16), lineHeight: sp(22) },
  ownText: { color: AppColors.white },
}));
