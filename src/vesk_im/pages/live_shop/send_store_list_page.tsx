import type { ReactNode } from 'react';
import { FlatList, Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { inWindow, scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DrawerContainer } from '@/vesk_base/widgets/dialogs/drawer_container';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import { VeskIMApplication } from '../../vesk_im_application';
import type { PubLiveVm } from '../live/room/pub_live_vm';
import { SendStoreItemWidget } from './send_store_item_widget';
import { SendStorePageStatusFactory } from './send_store_page_status_factory';
import { LiveReplaySendStoreVM, SendStoreVM, type ShopVM } from './send_store_vm';

const SLIDE_TIME = 200;
/** The largest share of the screen's height. Otherwise the first products would be above an unfolded phone's screen. */
const MOST = 0.9;

/** The drawer with a shop's products, to be opened with `floatWidget`. A tap on anything but a control closes it. */
abstract class ShopPage<Arg> extends BaseState<{ arg: Arg }> {
  protected abstract readonly model: ShopVM;

  override dispose() {
    VeskIMApplication.instance.setNoHideDragLive = false;
    super.dispose();
  }

  override render() {
    const footer = this.buildLoadMoreView({
      loadStyle: 'showAlways',
      idleText: '上拉加载',
      canLoadingText: '上拉加载',
      loadingText: '加载中...',
      noDataText: '已经到底了~',
      failedText: '加载失败，请点击重试',
    });
    return (
      <DrawerContainer duration={SLIDE_TIME}>
        <Pressable accessible={false} tabIndex={-1} style={styles.sheet} onPress={() => this.close()}>
          <LoadedView
            model={this.model}
            StatusFactory={SendStorePageStatusFactory}
            builder={vm => <ShopList vm={vm} footer={footer} />}
          />
        </Pressable>
      </DrawerContainer>
    );
  }
}

/** The shop of a live room. */
export class SendStoreListPage extends ShopPage<{ pubLiveVm: PubLiveVm }> {
  protected readonly model = new SendStoreVM(Number(this.props.arg.pubLiveVm.roomId));
}

/** The shop of the replay `relationId`. */
export class LiveReplaySendStoreListPage extends ShopPage<{ roomId: number; relationId: number }> {
  protected readonly model = new LiveReplaySendStoreVM(this.props.arg.roomId, this.props.arg.relationId);
}

function ShopList({ vm, footer }: { vm: ShopVM; footer: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const height = Math.min(w(vm.listHeight) + bottom, screen.height * MOST);
  return (
    <View testID="shop" style={[styles.list, { height, paddingBottom: bottom }]}>
      <SmartRefresher controller={vm.refreshController} onLoading={() => vm.loadMore()} footer={footer}>
        <FlatList
          windowSize={5}
          data={vm.list}
          extraData={inWindow(vm.refreshCount)}
          keyExtractor={(_, index) => String(index)}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingTop: w(vm.list[0]?.isBanner ? 16 : 4) }}
          renderItem={({ index }) => <SendStoreItemWidget vm={vm} index={index} />}
        />
      </SmartRefresher>
    </View>
  );
}

const styles = scaledStyles(() => ({
  sheet: {
    alignSelf: 'stretch',
    overflow: 'hidden',
    borderTopLeftRadius: w(16),
    borderTopRightRadius: w(16),
    cursor: 'auto',
  },
  list: { backgroundColor: AppColors.white },
}));
