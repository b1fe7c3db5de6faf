import { FlashList } from '@shopify/flash-list';
import { View } from 'react-native';

import { inWindow, scaledStyles, w } from '@/platform/screen';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';
import type { RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';

import { openLive } from '../live/open_live';
import { LiveListItemVm } from './live_list_item_vm';
import { LiveListItemWidget } from './live_list_item_widget';

interface Props {
  type: number;
  types: number[];
}

/** One tab of the live list. */
export class LiveListItemPage extends BaseState<Props> {
  private readonly model = new LiveListItemVm(this.props.type, this.props.types);

  override get isPageObserver() {
    return false;
  }

  private readonly open = (item: RollLiveItem, place: number) =>
    void openLive({
      item,
      view: this,
      checkLiving: () => this.model.checkServerLivingStatus(item),
      feed: this.model.feedAt(place),
    });

  override render() {
    return (
      <PagedList
        model={this.model}
        reachesBottom
        footer={this.buildLoadMoreView({
          loadStyle: 'showAlways',
          noDataText: '已经到底了~',
          failedText: '加载失败，请点击重试',
        })}
        builder={model => (
          <FlashList
            data={model.list}
            extraData={inWindow(model.rowsVersion)}
            numColumns={2}
            keyExtractor={({ mediaType, media }, index) => `${mediaType} ${media?.id ?? `at ${index}`}`}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.list}
            renderItem={({ item, index }) => (
              <View style={styles.cell}>
                <LiveListItemWidget item={item} onTap={() => this.open(item, index)} />
              </View>
            )}
          />
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({
  list: { paddingHorizontal: w(8), paddingTop: w(8) },
  cell: { paddingHorizontal: w(4), paddingBottom: w(8) },
}));
