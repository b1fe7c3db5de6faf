import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';
import { LiveTextInput } from '../live/bar/live_text_input';
import type { PrivateLiveVm } from './private_live_vm';

/** The button bar at the bottom of a private room. While the user types, a text field replaces it. */
export function PrivateChatKeyboardWidget({ chat }: { chat: PrivateLiveVm }) {
  useSelector(chat, it => it.refreshCount);
  const isEditing = useSelector(chat, it => it.isEditing);
  const { bottom } = useSafeAreaInsets();
  const { isOpenAuido, isOpenRemark, isOpenVideo } = chat;
  const sendPicture = async () => (await chat.checkStoragePermission()) && chat.sendImImgOfSelectImg();
  if (isEditing) return <LiveTextInput chat={chat} fontSize={sp(14)} />;
  return (
    <View style={[styles.bar, { marginBottom: bottom }]}>
      <Pressable accessibilityRole="button" style={styles.pill} onPress={() => chat.setKeyboardState(true)}>
        <View style={styles.pen}>
          <ImIcon name={R.libAssetsLiveLiveIcMsg} size={32} />
        </View>
        <Text numberOfLines={1} style={styles.hint}>
          聊点什么吧
        </Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="发送图片"
        style={styles.button}
        onPress={sendPicture}
      >
        <ImIcon name={R.libAssetsLiveIcLiveImg} size={16} />
      </Pressable>
      {chat.isCanRemark && (
        <Switch
          label={isOpenRemark ? '关闭标记' : '开启标记'}
          icon={isOpenRemark ? R.libAssetsLiveLiveMarkingCancel : R.libAssetsLiveLiveMarking}
          onPress={() => chat.set({ isOpenRemark: !isOpenRemark })}
        />
      )}
      <Switch
        label={isOpenAuido ? '关闭麦克风' : '开启麦克风'}
        icon={isOpenAuido ? R.libAssetsLiveLiveAudioOnNormal : R.libAssetsLiveLiveAudioOffNormal}
        onPress={() => chat.toggle('isOpenAuido')}
      />
      <Switch
        label={isOpenVideo ? '关闭摄像头' : '开启摄像头'}
        icon={isOpenVideo ? R.libAssetsLiveLiveVideoOnNormal : R.libAssetsLiveLiveVideoOffNormal}
        onPress={() => chat.toggle('isOpenVideo')}
      />
      <Switch
        label="切换摄像头"
        icon={isOpenVideo ? R.libAssetsLiveLiveCameraOnNormal : R.libAssetsLiveLiveCameraOffNormal}
        onPress={() => chat.toggle('isFrontCamera')}
      />
    </View>
  );
}

const Switch = ({ label, icon, onPress }: { label: string; icon: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={w(5)}
    style={styles.button}
    onPress={onPress}
  >
    <ImIcon name={icon} size={32} />
  </Pressable>
);

const SHADE = '#0000004D';

const styles = scaledStyles(() => ({
  bar: { height: w(56), flexDirection: 'row', alignItems: 'center', gap: w(10), padding: w(10) },
  pill: {
    flex: 1,
    height: w(36),
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: w(4),
    borderRadius: w(18),
    backgroundColor: SHADE,
  },
  pen: { opacity: 0.6 },
  hint: { flexShrink: 1, fontSize: sp(13), color: '#FFFFFF99' },
  button: {
    width: w(32),
    height: w(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(16),
    backgroundColor: SHADE,
  },
}));
