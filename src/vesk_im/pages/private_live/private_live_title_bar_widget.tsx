import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { PrivateLiveMemberBean } from '../../entity/live/private_live_entities';
import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';
import { IconButton, LiveIMAvatarWidget } from '../live/live_parts';

interface Props {
  cancelBack: () => void;
  hostName: string | null;
  hostJobName: string;
  hostHeaderImg: string | null;
  members: readonly PrivateLiveMemberBean[];
}

/** Shows the host, the other members and the exit button. Avatars that do not fit are cut off. */
export const PrivateLiveTitleBarWidget = ({
  cancelBack,
  hostName,
  hostJobName,
  hostHeaderImg,
  members,
}: Props) => (
  <View style={styles.bar}>
    <View style={styles.host}>
      <LiveIMAvatarWidget userFaceUrl={hostHeaderImg} size={w(28)} />
      {!!hostJobName && (
        <Text numberOfLines={1} style={styles.text}>
          {hostJobName}
        </Text>
      )}
      <Text numberOfLines={1} style={styles.text}>
        {hostName ?? ''}
      </Text>
    </View>
    <View style={styles.members}>
      {members.map(({ userId, headImg, isSetMute }) => (
        <View key={userId} testID={`member ${userId}`}>
          <LiveIMAvatarWidget userFaceUrl={headImg} size={w(28)} />
          {isSetMute && (
            <View accessibilityLabel="已静音" style={styles.badge}>
              <ImIcon name={R.libAssetsLivePrivateLiveTitilebarIsMicOff} size={12} />
            </View>
          )}
        </View>
      ))}
    </View>
    <IconButton label="退出视频服务" icon={R.libAssetsLiveIcLiveClosed} size={32} onPress={cancelBack} />
  </View>
);

const styles = scaledStyles(() => ({
  bar: { height: w(32), flexDirection: 'row', alignItems: 'center', gap: w(10) },
  host: {
    maxWidth: w(200),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(4),
    padding: w(2),
    paddingRight: w(10),
    borderRadius: w(16),
    backgroundColor: '#0000004D',
  },
  text: { flexShrink: 1, fontSize: sp(11), color: AppColors.white },
  members: { flex: 1, flexDirection: 'row', gap: w(8), overflow: 'hidden' },
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    overflow: 'hidden',
    borderRadius: w(6),
    backgroundColor: AppColors.white,
  },
}));
