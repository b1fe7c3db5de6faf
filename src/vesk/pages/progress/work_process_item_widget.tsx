/*
 * Draws a stage as a card: a bar with its number, name and durations, then a video or a picture,
 * then a row for each item. The stage comes in as a prop, while the page's view model supplies the
 * date text and what the detail page needs. Tapping a row pushes that page with the whole list of
 * stages and two indexes, which say where the tapped item is.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { useModel } from '@/vesk_base/widgets/provider_widget';
import { VeskIM } from '@/vesk_im/vesk_im';

import type { Items, Types } from '../../entity/progress/online_watcher_progress_entity';
import { R } from '../../res/r';
import { Icon } from '../../widgets/icon';
import { BuildProgressPageVM } from './build_progress_page_vm';
import { GUEST } from './detail/bp_detail_page_vm';
import { DoneStamp, SitePicture } from './media_parts';
import { OlWatcherVideoPlayerWidget } from './ol_watcher_video_player_widget';

/** The card of one stage. */
export function WorkProcessItemWidget({ index, stage }: { index: number; stage: Types }) {
  // `openDetail` sends `model.stages` together with `index`, so `index` must be this stage's
  // position in that list. `??` puts `GUEST` in place of a missing chat group only; an empty id is
  // passed on as it is, because the detail page's arguments tell the two apart.
  const model = useModel(BuildProgressPageVM);
  const items = stage.items ?? [];
  const openDetail = (subIndex: number) =>
    void NavigatorUtils.push('/buildProgressDetailPage', {
      params: { types: model.stages, index, subIndex, imGroupId: model.pageArgs.imGroupId ?? GUEST },
    });

  // The stamp comes first, so the bar and its labels are drawn over it where they overlap. The
  // extra bottom padding is added only if there are rows.
  return (
    <View testID={`stage ${index + 1}`} style={[styles.card, items.length > 0 && styles.withRows]}>
      {stage.finish && (
        <View style={styles.stamp}>
          <DoneStamp />
        </View>
      )}
      <View style={styles.bar}>
        <View style={styles.names}>
          <Text style={styles.number}>{index + 1}</Text>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
            {stage.name}
          </Text>
        </View>
        <Durations days={stage.workTime} dates={model.getBuildDate(stage)} />
      </View>
      <StageMedia index={index} stage={stage} />
      <View style={styles.rows}>
        {items.map((item, subIndex) => (
          <ItemRow key={subIndex} item={item} onPress={() => openDetail(subIndex)} />
        ))}
      </View>
    </View>
  );
}

/** Dates with more characters than this, such as "10/2-10/9", get a smaller font, or they would not fit on the card. */
const LONG_DATES = 8;

/**
 * Null and 0 days both count as unknown. The `!!` matters for 0: without it, `days &&` would print
 * a "0" after the text for unknown.
 */
function Durations({ days, dates }: { days: number | null; dates: string }) {
  // Longer dates move both columns to the left to make room. "10/2-10/9" has 9 characters, so the
  // columns start at 196 and 248, and the font shrinks because 9 is more than `LONG_DATES`. With 4
  // characters or fewer they start at 235 and 287.
  const left = dates.length > 4 ? 196 : 235;
  return (
    <>
      <Duration label="预计工期" left={left}>
        {days || <Text style={styles.small}>未知</Text>}
        {!!days && <Text style={styles.label}>{'\u00A0\u00A0天'}</Text>}
      </Duration>
      <Duration label="实际工期" left={left + 52}>
        {dates.length > LONG_DATES ? <Text style={styles.small}>{dates}</Text> : dates}
      </Duration>
    </>
  );
}

const Duration = ({ label, left, children }: { label: string; left: number; children: ReactNode }) => (
  <View style={[styles.duration, { left: w(left) }]}>
    <Text style={styles.label}>{label}</Text>
    <Text numberOfLines={1} style={styles.value}>
      {children}
    </Text>
  </View>
);

function StageMedia({ index, stage: { video, pictureUrl } }: { index: number; stage: Types }) {
  // A video takes precedence over a picture. The key is the address without its query, so
  // "a.mp4?x=1" and "a.mp4?x=2" keep the same player mounted, while another file gets a new one.
  if (video?.fileUrl)
    return (
      <View style={styles.media}>
        <OlWatcherVideoPlayerWidget key={video.fileUrl.split('?', 1)[0]} index={index} video={video} />
      </View>
    );
  // A stage with neither video nor picture takes up no space for media.
  if (!pictureUrl) return null;
  return (
    <Pressable
      accessibilityRole="imagebutton"
      accessibilityLabel="查看照片"
      onPress={() => VeskIM.instance.enterSinglePhotoPreview(pictureUrl)}
      style={styles.media}
    >
      <SitePicture url={pictureUrl} />
    </Pressable>
  );
}

/**
 * `pictureNumber` needs the `!!`: a bare 0 would be rendered outside a `Text`, which React Native
 * does not allow.
 */
const ItemRow = ({ item, onPress }: { item: Items; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <Icon
      name={item.finish ? R.assetsImagesMineIcBuildItemCheck : R.assetsImagesMineIcBuildItemNonCheck}
      size={20}
    />
    <Text numberOfLines={2} style={styles.content}>
      {item.content}
    </Text>
    {item.violation && (
      <View accessible accessibilityRole="image" accessibilityLabel="违规">
        <Icon name={R.assetsImagesMineIcBuildWarining} size={16} />
      </View>
    )}
    {!!item.pictureNumber && (
      <View style={styles.photos}>
        <Icon name={R.assetsImagesMineIcProgressImg} size={12} />
        <Text style={styles.count}>{item.pictureNumber}</Text>
      </View>
    )}
    <Icon name={R.assetsImagesMineIcProgressMore} size={16} />
  </Pressable>
);

/**
 * The children of `bar` are all positioned absolutely and add nothing to its height, so it needs a
 * fixed one. In a row, the automatic right margin of `content` pushes the marks and the arrow to
 * the right edge.
 */
const styles = scaledStyles(() => ({
  card: { marginTop: w(16), borderRadius: w(8), backgroundColor: AppColors.white },
  withRows: { paddingBottom: w(16) },
  // Slightly outside the corner, so that it does not cover the labels.
  stamp: { position: 'absolute', top: w(-4), right: w(-6), width: w(62) },
  bar: { height: w(60) },
  names: { position: 'absolute', left: w(16), bottom: 0, width: w(170) },
  number: { color: AppColors.black, fontSize: sp(18), lineHeight: w(22), fontWeight: 'bold' },
  name: { color: AppColors.black, fontSize: sp(20), lineHeight: w(26), fontWeight: FontWeightExt.medium },
  duration: { position: 'absolute', top: w(23) },
  label: { color: AppColors.grey99, fontSize: sp(10) },
  value: { color: AppColors.black, fontSize: sp(16), lineHeight: w(22) },
  small: { fontSize: sp(13) },
  media: {
    height: w(175),
    marginTop: w(16),
    marginHorizontal: w(16),
    borderRadius: w(8),
    overflow: 'hidden',
  },
  rows: { marginTop: w(16) },
  row: { height: w(48), paddingHorizontal: w(16), flexDirection: 'row', alignItems: 'center', gap: w(6) },
  pressed: { backgroundColor: AppColors.greyF7 },
  content: { width: w(200), marginLeft: w(2), marginRight: 'auto', color: AppColors.black, fontSize: sp(15) },
  photos: { flexDirection: 'row', alignItems: 'center', gap: w(2) },
  count: { color: AppColors.grey99, fontSize: sp(12) },
}));
