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

/** What lies over a replay: its anchor, the way out, its shop and its likes. */
export function ReplayOverlay({ video: { anchor }, model, onBack, onShop }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const hostId = anchor?.id ?? null;
  const onPressUserDetailsPage = () =>
    hostId !== null && imContext.onUserAvatarClick?.(hostId, { canSendMessage: false });
  return (
    <>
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
      <View style={[styles.logo, { bottom: bottom + w(67) }]}>
        <ImIcon name={R.libAssetsLiveIcLiveReplayLogo} size={9} />
        <Text style={styles.logoText}>回放</Text>
      </View>
      <View style={[styles.buttons, { bottom: bottom + w(58) }]}>
        <BarButton
          label="购物袋"
          icon={R.libAssetsLiveLiveStoreNormal}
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
  return <PubLiveLikeWidget likeNum={likeNum} isExact callBackLikeNum={() => model.onLikeAction()} />;
}

/** For a video that lies on its side, where the status bar is at the left. */
export const RotatedBackButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton
    label="返回"
    icon={R.libAssetsLiveIcVideoPlayBack}
    size={20}
    style={[styles.back, { left: useSafeAreaInsets().top + w(6) }]}
    onPress={onPress}
  />
);

const styles = scaledStyles(() => ({
  host: { position: 'absolute', left: w(21), width: w(50), alignItems: 'center' },
  crown: { position: 'absolute', right: -w(3), bottom: 0 },
  name: {
    maxWidth: w(50),
    fontSize: sp(10),
    lineHeight: sp(15),
    color: AppColors.white,
    // White alone is lost on a bright picture.
    textShadowColor: '#000000CC',
    textShadowRadius: 3,
  },
  close: { position: 'absolute', right: 0 },
  logo: {
    position: 'absolute',
    left: w(12),
    width: w(32),
    height: w(18),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: w(1),
    borderRadius: w(4),
    backgroundColor: AppColors.theme,
    pointerEvents: 'none',
  },
  logoText: { fontSize: sp(9), color: AppColors.white },
  buttons: { position: 'absolute', right: w(12), flexDirection: 'row', gap: w(8) },
  back: { position: 'absolute', top: w(8), padding: w(6), borderRadius: w(8), backgroundColor: '#0000004D' },
}));
