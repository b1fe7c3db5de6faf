/*
 * Draws the notices that can stand below a chat's title: a warning about payments outside the
 * platform, the state of a service, and an invitation to a running video session. They hold no
 * state. Their content comes in through props, and a tap either calls the parent or enters the
 * live room.
 */
import { Pressable, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';

import type { GetGroupCurrentLiveResEntity } from '../../../entity/chat/chat_reply_entities';
import { R } from '../../../res/r';
import { VeskIM } from '../../../vesk_im';
import { ImIcon } from '../../../widgets/im_icon';
import type { ChatArg } from '../routes';

/**
 * The text may shrink to 10/12 of its size to stay on one line. The cross is drawn 16 wide, and
 * hitSlop extends the area that reacts to a touch by 12 on each side.
 */
export const ChatAppBarC2CTips = ({ onClose }: { onClose: () => void }) => (
  <View style={[styles.bar, styles.warningBar]}>
    <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={10 / 12} style={styles.warning}>
      请避免脱离平台进行交易，避免出现钱款支付后但不服务的情况
    </Text>
    <Pressable accessibilityRole="button" aria-label="关闭提示" hitSlop={12} onPress={onClose}>
      <Svg width={w(16)} height={w(16)} viewBox="0 0 16 16">
        <Path d="M3.5 3.5l9 9m0-9l-9 9" stroke={AppColors.red3348} strokeWidth={1.4} />
      </Svg>
    </Pressable>
  </View>
);

/** Indexed by the status of the service. */
const SERVICE_LOOKS = [
  { label: '未开始', color: AppColors.grey99 },
  { label: '服务中', color: AppColors.orange },
  { label: '已完成', color: '#44CF80' },
  { label: '已取消', color: AppColors.grey99 },
  { label: '待确认', color: AppColors.orange },
];

/**
 * A status of 1 gives 服务中 in orange with the yellow icon. A status without an entry still shows
 * the name, with the grey icon and neither dot nor label.
 */
export function ChatAppBarServiceTips({ name, status }: { name: string; status: number | null }) {
  // Null becomes -1, which no element has, so it ends up undefined just like an unknown number
  // such as 7.
  const look = SERVICE_LOOKS[status ?? -1];
  // The icon follows the colour in the table, so another grey entry would get the grey icon
  // without a change here.
  const isGrey = !look || look.color === AppColors.grey99;
  const icon = isGrey
    ? R.libAssetsImIcConversationTipsServiceGray
    : R.libAssetsImIcConversationTipsServiceYellow;
  return (
    <View style={styles.bar}>
      <ImIcon name={icon} size={20} />
      <Text numberOfLines={1} style={styles.title}>
        {name}
      </Text>
      {look && <View style={[styles.dot, { backgroundColor: look.color }]} />}
      {look && <Text style={[styles.status, { color: look.color }]}>{look.label}</Text>}
    </View>
  );
}

/**
 * Makes no request before entering: room and host come from the live entity that the caller
 * passes.
 */
export function ChatAppBarVideoTips({ chat, live }: { chat: ChatArg; live: GetGroupCurrentLiveResEntity }) {
  const enter = () =>
    void VeskIM.instance.enterPrivateLive({
      groupId: chat.groupID ?? null,
      userId: chat.userID ?? null,
      hostTencentId: live.hostId,
      hostName: live.hostName,
      hostJobName: live.jobName,
      roomId: live.roomId ?? '',
      fromDialog: '0',
      goBackPath: '/im/chat',
    });
  return (
    <View style={[styles.bar, styles.videoBar]}>
      <ImAvatarWidget url={live.hostFaceUrl ?? ''} size={w(36)} />
      <Text style={styles.title}>视频服务开启中</Text>
      <GradientBgButton title="点击进入" width={w(104)} height={w(36)} fontSize={sp(14)} onTap={enter} />
    </View>
  );
}

/**
 * In a style array the later entry wins for the values it names, so the video notice is 48 high
 * instead of 44 but keeps the row layout of bar.
 */
const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(8),
    height: w(44),
    marginTop: w(1),
    paddingHorizontal: w(16),
    backgroundColor: AppColors.white,
  },
  warningBar: { justifyContent: 'center', paddingHorizontal: w(8) },
  videoBar: { gap: w(12), height: w(48) },
  // The warning's 28 characters do not fit on a line at size 12, and browsers ignore `adjustsFontSizeToFit`.
  warning: { flexShrink: 1, color: AppColors.red3348, fontSize: sp(11.4) },
  title: { flex: 1, color: AppColors.black11, fontSize: sp(14) },
  dot: { width: w(6), height: w(6), borderRadius: w(3) },
  status: { fontSize: sp(14) },
}));
