import { FlashList } from '@shopify/flash-list';
import { Pressable, Text, View } from 'react-native';

import { inWindow, scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { yuan } from '@/vesk_base/utils/money';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { settings } from '../../config/settings';
import type { DesignInfo } from '../../entity/home/design_info';
import { AppTheme } from '../../res/theme/app_theme';
import { openProductPage } from '../../utils/open_product_page';
import { CustomMaterialVM } from './custom_material_vm';

/** Width divided by height. */
const CELL_RATIO = 0.73;

const openProduct = ({ id }: DesignInfo) =>
  openProductPage(id ?? '', { categoryId: settings.productCategoryId });

/** Custom-made products, in two columns. */
export class CustomMaterialPage extends BaseScaffoldState {
  private readonly model = new CustomMaterialVM();

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title="定制设计商品" />;
  }

  override buildBody() {
    return (
      <PagedList
        model={this.model}
        reachesBottom
        footer={this.buildLoadMoreView({ loadStyle: 'showAlways' })}
        builder={m => (
          <FlashList
            data={m.list}
            extraData={inWindow(m.rowsVersion)}
            numColumns={2}
            keyExtractor={(it, index) => String(it.id ?? `at ${index}`)}
            showsVerticalScrollIndicator={false}
            renderItem={({ item }) => <CustomMaterialItem info={item} onTap={() => openProduct(item)} />}
          />
        )}
      />
    );
  }
}

const CustomMaterialItem = ({ info, onTap }: { info: DesignInfo; onTap: () => void }) => (
  <View style={styles.cell}>
    <Pressable accessibilityRole="link" style={styles.card} onPress={onTap}>
      <View style={styles.picture}>
        {NetworkImageUtil.loadNetworkImage(info.imageUrl, {
          width: w(160),
          height: w(160),
          fit: 'cover',
          ...ofWidth(600),
        })}
      </View>
      <Text numberOfLines={2} style={styles.name}>
        {info.name}
      </Text>
      {info.price !== null && (
        <Text style={AppTheme.red334811Med}>
          ￥<Text style={AppTheme.red334816Med}>{yuan(info.price)}</Text>
          {`/${info.unitName ?? ''}`}
        </Text>
      )}
    </Pressable>
  </View>
);

const styles = scaledStyles(() => ({
  cell: { height: screen.width / 2 / CELL_RATIO, padding: w(4) },
  card: {
    flex: 1,
    paddingTop: w(10),
    paddingHorizontal: w(10),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  picture: { overflow: 'hidden', borderRadius: w(8) },
  name: { ...AppTheme.black1114, lineHeight: w(20), marginTop: w(6), marginBottom: w(5) },
}));
