import { FlatList, Text, View } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { inWindow, scaledStyles, w } from '@/platform/screen';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { PhotoAlbumListReqEntity } from '../../../entity/cameras/photo_album_entities';
import { AppTheme } from '../../../res/theme/app_theme';
import { PhotoAlbum7DaysVm } from './album_view_models';
import { dayLabel } from './day_label';
import { COLUMNS, gridInset, PhotoCell, showImage } from './photo_cell';

/** Index of the cell that opens all photos of its day. */
const MORE_INDEX = 8;

export class PhotoAlbum7DaysListPage extends BaseScaffoldState<{ serveRecordId: string }> {
  private readonly model = new PhotoAlbum7DaysVm(this.props.serveRecordId);

  private readonly onPressMorePhoto = (dateInfo: string) =>
    void NavigatorUtils.push('/decoration/photoAlBumDetails', {
      params: { serveRecordId: this.props.serveRecordId, dateInfo },
    });

  override initState() {
    this.on(NetworkReturnedEvent, () => this.model.retryFailedRefresh());
  }

  /** Reloads when the app returns to the foreground: there may be new photos, and the date may have changed. */
  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'resumed') void this.model.refreshQuietly();
  }

  override buildAppBar() {
    return <VeskAppBar title="相册" />;
  }

  override buildBody() {
    return (
      <PagedList
        model={this.model}
        isWhole
        reachesBottom
        builder={m => (
          <FlatList
            data={m.list}
            extraData={inWindow(m.refreshCount)}
            keyExtractor={(it, index) => it.dateFormat ?? `at ${index}`}
            initialNumToRender={3}
            contentContainerStyle={styles.list}
            renderItem={({ item }) => <Day day={item} onMore={this.onPressMorePhoto} />}
          />
        )}
      />
    );
  }
}

function Day({ day, onMore }: { day: PhotoAlbumListReqEntity; onMore: (dateText: string) => void }) {
  const photos = day.photos ?? [];
  const dateText = day.dateFormat ?? '';
  return (
    <View>
      <Text accessibilityRole="header" style={[AppTheme.black1116Med, styles.label]}>
        {dayLabel(dateText)}
      </Text>
      <View style={styles.grid}>
        {photos.map((photo, index) => (
          <View key={index} style={styles.column}>
            {index === MORE_INDEX ? (
              <PhotoCell
                photo={photo}
                coverText={`更多图片\n(共${day.num ?? photos.length}张)`}
                onTap={() => onMore(dateText)}
              />
            ) : (
              <PhotoCell photo={photo} onTap={() => showImage(photos, index)} />
            )}
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  list: { paddingBottom: w(12) },
  label: { marginHorizontal: w(15), marginTop: w(22.5), marginBottom: w(6.5) },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: gridInset() },
  // Slightly less than a third, because rounding could wrap the last column.
  column: { width: `${99.99 / COLUMNS}%` },
}));
