import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { ListVideo } from '../../entity/cases/design_video_entity';
import { AppTheme } from '../../res/theme/app_theme';
import { openCase } from '../../utils/open_case';
import { HomeCaseListWidget } from '../../widgets/case_card/home_case_list_widget';
import { CircleCheckbox } from './circle_checkbox';
import { type FavoritesTypedPageViewModel, FROM_PAGE } from './favorites_typed_page_view_model';

interface Props {
  model: FavoritesTypedPageViewModel;
  item: ListVideo;
}

export function FavoriteItem({ model, item }: Props) {
  // In manage mode, `ManageLayer` covers the card, but a keyboard or screen reader can still press it.
  const onTap = () => {
    if (model.parentVm.isSelecting) model.changeSelectedStatus(item.id);
    else if (item.published)
      openCase(item, { fromPage: FROM_PAGE, feed: { list: model.openable, source: model } });
  };
  return (
    <>
      <HomeCaseListWidget
        video={item}
        showLikeCount={false}
        showCollect={false}
        showCommentCount={false}
        bordered={false}
        onTap={onTap}
      />
      <ManageLayer model={model} item={item} />
    </>
  );
}

/** Darkens a card in manage mode, and always when its case has been removed from the platform. */
function ManageLayer({ model, item }: Props) {
  const isSelecting = useSelector(model.parentVm, it => it.isSelecting);
  const isSelected = useSelector(model, it => it.checkSelected(item.id));
  const notice = !item.published && <Text style={[AppTheme.white13, styles.notice]}>该内容已下架</Text>;
  if (!isSelecting) return notice && <View style={styles.layer}>{notice}</View>;
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={item.name ?? '案例'}
      aria-checked={isSelected}
      style={styles.layer}
      onPress={() => model.changeSelectedStatus(item.id)}
    >
      <View style={styles.box}>
        <CircleCheckbox value={isSelected} />
      </View>
      {notice}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  layer: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    padding: w(8),
    borderRadius: w(8),
    backgroundColor: '#000000B3',
  },
  box: { position: 'absolute', top: w(8), left: w(8) },
  notice: { textAlign: 'center' },
}));
