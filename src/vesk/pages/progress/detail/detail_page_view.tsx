import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import {
  DefaultPageStatusFactory,
  DefaultStatusPageEmpty,
} from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';

import { ScrolledList } from '../scrolled_list';
import { DetailPageItemView } from './detail_page_item_view';
import { DetailPageViewVM } from './detail_page_view_vm';

interface Props {
  id: number | null;
  title: string;
  takeItemToReveal: () => number | null;
}

/** A stage whose report fails to load shows as empty, so the empty view offers a retry. */
class StageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return <DefaultStatusPageEmpty onRetry={this.onRetry} />;
  }
}

/** One stage in the pager, with the cards of its check items. */
export class DetailPageView extends BaseState<Props> {
  private readonly vm = new DetailPageViewVM(this.props.id, this.props.takeItemToReveal);

  override get isPageObserver() {
    return false;
  }

  /** Never re-renders: the pager does so while it moves, but nothing in a stage changes. */
  override shouldComponentUpdate() {
    return false;
  }

  override render() {
    return (
      <LoadedView
        model={this.vm}
        StatusFactory={StageStatusFactory}
        builder={({ items, scrollController }) => (
          <View style={styles.page}>
            {/* Visible only while the pager moves; otherwise hidden behind the bar, which shows the same text. */}
            <Text aria-hidden numberOfLines={1} style={styles.title}>
              {this.props.title}
            </Text>
            <ScrolledList
              isInPager
              testID="items"
              scroller={scrollController}
              contentContainerStyle={styles.items}
            >
              {items.map((item, index) => (
                <DetailPageItemView key={index} index={index} item={item} />
              ))}
            </ScrolledList>
          </View>
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.greyF7 },
  title: {
    flexShrink: 0,
    height: w(25),
    marginHorizontal: w(16),
    color: AppColors.black,
    fontSize: sp(18),
    lineHeight: w(25),
    fontWeight: FontWeightExt.medium,
  },
  items: { paddingHorizontal: w(16), paddingBottom: w(20) },
}));
