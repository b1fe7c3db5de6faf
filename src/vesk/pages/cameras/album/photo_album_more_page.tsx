import { FlashList } from '@shopify/flash-list';

import { inWindow, scaledStyles } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { PhotoAlbumMoreVM } from './album_view_models';
import { COLUMNS, gridInset, PhotoCell, showImage } from './photo_cell';

/** All photos of one day. */
export class PhotoAlbumMorePage extends BaseScaffoldState<{ serveRecordId: string; dateInfo: string }> {
  private readonly model = new PhotoAlbumMoreVM(this.props.serveRecordId, this.props.dateInfo);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title={this.props.dateInfo} />;
  }

  override buildBody() {
    return (
      <PagedList
        model={this.model}
        reachesBottom
        builder={m => (
          <FlashList
            data={m.list}
            extraData={inWindow(m.rowsVersion)}
            numColumns={COLUMNS}
            contentContainerStyle={styles.grid}
            renderItem={({ item, index }) => (
              <PhotoCell photo={item} onTap={() => showImage(m.list, index)} />
            )}
          />
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({ grid: { padding: gridInset() } }));
