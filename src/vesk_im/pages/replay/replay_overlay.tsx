import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { RoomVideoMediaVO } from '../../entity/live/roll_live_entity';
import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';
import { BarButton } from '../live/bar/bar_button';
import { PubLiveLikeWidget } from '../live/bar/pub_live_like_widget';
import { IconButton, LiveIMAvatarWidget } from '../live/live_parts';
import type { LiveReplayVm } from './live_replay_vm';

interface Props {
  video: RoomVideoMediaVO;
  model: LiveReplayVm;
  onBack: () => void;
  onShop: () => void;
}

/** The controls over a replay: the anchor, the exit, the shop and the likes. */
export function ReplayOverlay({ video: { anchor }, model, onBack, onShop }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const hostId = anchor?.id ?? null;
  const onPressUserDetailsPage = () =>
    hostId !== null && imContext.onUserAvatarClick?.(hostId, { canSendMessage: false });
  return (
    <>
      <LinearGradient colors={['#00000073', '#00000000']} style={[styles.shade, { height: top + w(96) }]} />
      <Pressable
        accessibilityRole="button"
        style={[styles.host, { top: top + w(5) }]}
        onPress={onPressUserDetailsPage}
      >
        <View>
          <LiveIMAvatarWidget userFaceUrl={anchor?.avatar} size={w(32)} />
          <View style={styles.crown}>
            <ImIcon name={R.libAssetsLiveIcLiveHostLogo} size={13} />
          </View>
        </View>
        <Text numberOfLines={1} style={styles.name}>
          {anchor?.name ?? ''}
        </Text>
      </Pressable>
      <IconButton
        label="退出回放"
        icon={R.libAssetsLiveIcLiveReplayClose}
        size={32}
        style={[styles.close, { top: top + w(12) }]}
        onPress={onBack}
      />
      <View accessibilityLabel="回放" style={[styles.logo, { bottom: bottom + w(67) }]}>
        <ImIcon name={R.libAssetsLiveIcLiveReplayLogo} size={32} height={18} />
      </View>
      <View style={[styles.buttons, { bottom: bottom + w(58) }]}>
        <BarButton
          label="购物袋"
          icon={R.libAssetsImIcLiveShopBag}
          badge={String(model.storeNumber)}
          onPress={onShop}
        />
        <LiveReplayLikeWidget model={model} />
      </View>
    </>
  );
}

function LiveReplayLikeWidget({ model }: Pick<Props, 'model'>) {
  const likeNum = useSelector(model, it => it.likeNum);
  // The badge with the count grows to the left, and would cover the shop's button from seven digits on.
  const marginLeft = Math.max(0, String(likeNum).length - 6) * sp(6.5);
  return (
    <View style={{ marginLeft }}>
      <PubLiveLikeWidget likeNum={likeNum} isExact callBackLikeNum={() => model.onLikeAction()} />
    </View>
  );
}

/** For a rotated video, whose left edge is below the status bar. */
export const RotatedBackButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton
    label="返回"
    icon={R.libAssetsLiveIcVideoPlayBack}
    size={32}
    style={[styles.back, { left: useSafeAreaInsets().top + w(6) }]}
    onPress={onPress}
  />
);

const styles = scaledStyles(() => ({
  // Keeps the white controls readable on a bright picture.
  shade: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
  host: { position: 'absolute', left: w(21), width: w(50), alignItems: 'center' },
  crown: { position: 'absolute', right: -w(3), bottom: 0 },
  name: {
    maxWidth: w(50),
    fontSize: sp(10),
    lineHeight: sp(15),
    color: AppColors.white,
  },
  close: { position: 'absolute', right: 0 },
  logo: { position: 'absolute', left: w(12), pointerEvents: 'none' },
  buttons: { position: 'absolute', right: w(12), flexDirection: 'row', gap: w(8) },
  back: { position: 'absolute', top: w(8), borderRadius: w(8), backgroundColor: '#0000004D' },
}));
