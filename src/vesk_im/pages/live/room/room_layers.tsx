import { memo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, useScale, w } from '@/platform/screen';
import { Pager, type PagerHandle } from '@/vesk_base/widgets/pager/pager';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { PubLiveActionWidget } from '../bar/pub_live_action_widget';
import { PubLiveMsgActionWidget } from '../chat/pub_live_msg_action_widget';
import type { CoStreamFlow } from '../co_stream/co_stream_flow';
import { PublicLiveContentView } from '../co_stream/public_live_content_view';
import { IconButton, LiveBackground } from '../live_parts';
import type { LiveRoom } from './live_room';
import { PubLiveAppBarWidget } from './pub_live_app_bar_widget';
import { PubLiveClearSreenWidget } from './pub_live_clear_sreen_widget';
import { PubLivePlayerLoadWidget } from './pub_live_player_load_widget';
import { ScreenPage } from './pub_live_vm';

interface Props {
  room: LiveRoom;
  flow: CoStreamFlow;
  onFinish: () => void;
  onShop: () => void;
}

/**
 * The layers of a room, from back to front. Each part selects its own values, so a swipe renders none of them again.
 */
export const RoomLayers = memo(function RoomLayers(props: Props) {
  useScale();
  const { vm, screen } = props.room;
  const swiper = useRef<PagerHandle>(null);
  const isConnecting = useSelector(vm, it => it.isConnecting);
  const isFullScreen = useSelector(vm, it => it.isNeedFullScreen);
  const page = useSelector(vm, it => it.scrPagIdx);
  const hasSeenGuide = useSelector(vm, it => it.isFirstEnterLive);
  const isLoading = useSelector(vm, it => it.isShowLoadWidget);
  const { bottom } = useSafeAreaInsets();

  return (
    <View style={styles.page}>
      <LiveBackground />
      <PublicLiveContentView screen={screen} />
      {isConnecting ? (
        !isFullScreen && <Controls {...props} />
      ) : (
        <Pager
          ref={swiper}
          count={2}
          keepAround={1}
          initialPage={page}
          onPageChanged={scrPagIdx => vm.set({ scrPagIdx })}
          renderPage={index => index === ScreenPage.controls && <Controls {...props} />}
        />
      )}
      {!hasSeenGuide && <PubLiveClearSreenWidget onTap={() => vm.setFirstEnterLiveStatue()} />}
      {page === ScreenPage.cleared && !isConnecting && (
        <IconButton
          label="退出清屏"
          icon={R.libAssetsLiveIcLiveQingpingGet}
          size={36}
          style={[styles.restore, { bottom: bottom + w(10) }]}
          onPress={() => swiper.current?.animateToPage(ScreenPage.controls)}
        />
      )}
      {isLoading && !isConnecting && <PubLivePlayerLoadWidget />}
    </View>
  );
});

const Controls = memo(function Controls({ room, flow, onFinish, onShop }: Props) {
  useScale();
  return (
    <View style={[StyleSheet.absoluteFill, styles.controls, { paddingTop: useSafeAreaInsets().top + w(12) }]}>
      <PubLiveAppBarWidget room={room.vm} onBack={onFinish} />
      <View style={styles.bottom}>
        <PubLiveMsgActionWidget chat={room.chat} />
        <PubLiveActionWidget room={room} flow={flow} onShop={onShop} />
      </View>
    </View>
  );
});

const styles = scaledStyles(() => ({
  page: { flex: 1 },
  controls: { pointerEvents: 'box-none' },
  bottom: { position: 'absolute', left: 0, right: 0, bottom: 0, gap: w(6), pointerEvents: 'box-none' },
  restore: { position: 'absolute', right: w(10) },
}));
