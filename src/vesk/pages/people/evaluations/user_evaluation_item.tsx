import { Pressable, Text, View } from 'react-native';

import { r, scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil, ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { useRoute } from '@/vesk_base/widgets/scope';
import { MDivide } from '@/vesk_base/widgets/small_widgets';
import { VeskIM } from '@/vesk_im/vesk_im';

import type { Evaluations } from '../../../entity/people/designer_home_entities';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { whenSignedIn } from '../../../utils/when_signed_in';
import { ExpandableText } from '../../../widgets/expandable_text';
import { openEvaluatedGoods } from './open_evaluated_goods';

const COLUMNS = 3;
/** Heights of the grid with one, two and three rows. Further pictures show only in the full-screen viewer. */
const GRID_HEIGHTS = [110, 230, 340];

export function UserEvaluationItem({ evaluation }: { evaluation: Evaluations }) {
  const route = useRoute();
  const { userNickName, createTimeFormat, rank, content, imgList, goodsImg, goodsName, skuId } = evaluation;
  const { isWorking, tap } = usePress(() => whenSignedIn(() => openEvaluatedGoods(skuId, route)));
  return (
    <View style={styles.item}>
      <View style={styles.heading}>
        <Text numberOfLines={1} style={[AppTheme.black1114Med, styles.name]}>
          {userNickName}
        </Text>
        <Text style={AppTheme.grey9912}>{createTimeFormat}</Text>
      </View>
      <Stars rank={rank ?? 0} />
      <ExpandableText text={content ?? ''} maxLines={6} style={AppTheme.grey6614Height16} themeToggle />
      <View style={styles.pictures}>{!!imgList?.length && <Pictures imgList={imgList} />}</View>
      <Pressable accessibilityRole="button" {...working(isWorking)} style={styles.goods} onPress={tap}>
        <View style={styles.goodsPicture}>
          {NetworkImageUtil.loadNetworkImage(goodsImg, ofWidth(120))}
          {isWorking && <BusySpinner size={w(16)} color={AppColors.white} dims />}
        </View>
        <Text numberOfLines={1} style={[AppTheme.grey6612, styles.goodsName]}>
          {goodsName}
        </Text>
      </Pressable>
      <MDivide color="#EDEDED" />
    </View>
  );
}

/** Five stars, filled up to `rank`. With a rank of 0, the first star is not drawn at all. */
const Stars = ({ rank }: { rank: number }) => (
  <View
    accessible
    accessibilityRole="image"
    accessibilityLabel={`${Math.min(rank, 5)}星`}
    style={styles.stars}
  >
    {[1, 2, 3, 4, 5].map(star => (
      <View key={star}>
        {(star > 1 || rank >= 1) &&
          ImageUtil.loadAssetImage(
            rank >= star
              ? R.assetsImagesWorkerForemanWorkerDetailsStar
              : R.assetsImagesWorkerForemanWorkerDetailsEmptyStar,
            { width: w(16), height: w(16) },
          )}
      </View>
    ))}
  </View>
);

function Pictures({ imgList }: { imgList: string[] }) {
  const rows = Math.min(Math.ceil(imgList.length / COLUMNS), GRID_HEIGHTS.length);
  const cell = (index: number) =>
    index >= imgList.length ? (
      <View key={index} style={styles.cell} />
    ) : (
      <Pressable
        key={index}
        accessibilityRole="button"
        accessibilityLabel={`查看第${index + 1}张图片`}
        style={styles.cell}
        onPress={() => VeskIM.instance.enterPhotoPreview({ imgList, index })}
      >
        {NetworkImageUtil.loadNetworkImage(imgList[index], {
          useOriginImg: false,
          scaleType: ScaleType.scaleByWidth,
          targetWidth: 120,
        })}
      </Pressable>
    );
  return (
    <View style={[styles.grid, { height: w(GRID_HEIGHTS[rows - 1]!) }]}>
      {Array.from({ length: rows }, (_, row) => (
        <View key={row} style={styles.row}>
          {Array.from({ length: COLUMNS }, (_, column) => cell(row * COLUMNS + column))}
        </View>
      ))}
    </View>
  );
}

const styles = scaledStyles(() => ({
  item: { paddingBottom: w(8) },
  heading: { flexDirection: 'row', alignItems: 'flex-start', gap: w(12) },
  name: { flex: 1 },
  stars: { flexDirection: 'row', gap: w(2), marginTop: w(8), marginBottom: w(3) },
  pictures: { marginTop: w(8), marginBottom: w(5) },
  grid: { gap: w(10) },
  row: { flexDirection: 'row', gap: w(10) },
  cell: { flex: 1, aspectRatio: 1, borderRadius: r(4), overflow: 'hidden' },
  goods: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(9),
    marginBottom: w(16),
    padding: w(3),
    paddingRight: w(9),
    borderRadius: w(3),
    backgroundColor: '#F5F6F6',
  },
  goodsPicture: { width: w(24), height: w(24), borderRadius: 2, overflow: 'hidden' },
  goodsName: { maxWidth: w(160) },
}));
