/*
 * Draws the favourites of one kind as a waterfall of cards inside a refreshable list, with the
 * removal bar below it. The view model that arrives as a prop holds the records, the ticks and the
 * refresh controller; the page itself keeps just an emitter for scroll events. A deletion starts
 * in the bar, goes through `remove()` here and is carried out by the view model, which then
 * reloads the list.
 */
import { ScrollView } from 'react-native';

import { Emitter } from '@/platform/emitter';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import type { ListVideo } from '../../entity/cases/design_video_entity';
import { caseCard, caseCardHeight } from '../../widgets/case_card/case_card_size';
import { Waterfall } from '../../widgets/waterfall';
import { FavoriteItem } from './favorite_item';
import type { FavoritesTypedPageViewModel } from './favorites_typed_page_view_model';
import { RemovalBar } from './removal_bar';

/** One tab of the favourites. */
export class FavoritesTypedPage extends BaseState<{ model: FavoritesTypedPageViewModel }> {
  /**
   * Fires on each scroll event of the ScrollView. The waterfall does not scroll by itself, so it
   * has to learn of the movement of its parent this way.
   */
  private readonly scroll = new Emitter();

  override get isPageObserver() {
    return false;
  }

  /**
   * A field, so that the function stays the same over renders. An inline arrow would hand the
   * waterfall a new `renderItem` each time.
   */
  private readonly buildItem = (item: ListVideo) => <FavoriteItem model={this.props.model} item={item} />;

  private async remove() {
    // The overlay goes up before the view model starts and comes down once its call has resolved.
    this.showLoading();
    await this.props.model.cancelFavorites();
    this.hideLoading();
  }

  override render() {
    return (
      <LoadedView
        model={this.props.model}
        emptyText="您还没收藏任何内容哦~"
        builder={model => (
          <>
            <SmartRefresher
              controller={model.refreshController}
              onRefresh={() => model.refresh()}
              onLoading={() => model.loadMore()}
              style={styles.area}
            >
              <ScrollView
                testID="favorites"
                showsVerticalScrollIndicator={false}
                onScroll={() => this.scroll.emit()}
              >
                <Waterfall
                  items={model.list}
                  keyOf={(it, index) => it.getId || `at ${index}`}
                  heightOf={caseCardHeight}
                  renderItem={this.buildItem}
                  // Redraws all cards only after a refresh, which replaces the first record.
                  extraData={model.list[0]}
                  columnWidth={caseCard.width}
                  gap={w(8)}
                  scroll={this.scroll}
                  style={styles.grid}
                />
              </ScrollView>
            </SmartRefresher>
            <RemovalBar model={model} onRemove={() => void this.remove()} />
          </>
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({
  area: { backgroundColor: AppColors.greyF7 },
  grid: { marginTop: w(12), marginHorizontal: w(12) },
}));
