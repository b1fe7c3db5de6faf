/*
 * Draws a vertical timeline of stages, each with a mark on the line, a tappable heading and a box
 * of smaller steps. The index of the ongoing stage is worked out once for the list and decides,
 * together with each stage's finish flag, which mark is shown. The component keeps no state: a tap
 * leads to another page, and everything drawn follows from the props.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { DateUtil } from '@/vesk_base/utils/date_util';

import {
  type Items,
  ongoingStageIndex,
  type Types,
} from '../../entity/progress/online_watcher_progress_entity';
import { R } from '../../res/r';
import { Icon } from '../../widgets/icon';

interface Props {
  recordId: number | null;
  types: Types[];
  boxColor: string;
}

/**
 * The month is not padded and the year is left out, so 24 October 2026 reads 10.24.
 */
const formatDate = (time: number) => DateUtil.formatDateMs(time, { format: 'M.dd' });

/** The timeline of a site's stages. A tap on a stage opens the progress page at that stage. */
export function BuildingTimeLineWidget({ recordId, types, boxColor }: Props) {
  const ongoing = ongoingStageIndex(types);
  // Without a recordId there is no page to open, so a tap does nothing. A null stageId is still
  // passed on.
  const goToProgressPage = (stageId: number | null) => {
    if (recordId !== null) void NavigatorUtils.push('/buildProgressPage', { params: { recordId, stageId } });
  };

  return (
    <View style={styles.area}>
      {types.map((stage, index) => {
        // Both dates are forced to booleans below, so a missing one makes dates false instead of
        // 0. React Native would fail on a bare 0 rendered outside a Text.
        const { startDate, finishDate, finish } = stage;
        // The server sends 0 as the date of a start or an end that is still to come.
        const dates = !!startDate && !!finishDate && `${formatDate(startDate)}～${formatDate(finishDate)}`;
        // Keeps the mark level with the middle of the heading. With dates the text is 19 + 4 + 13
        // = 36 high below a padding of 7, so its middle is at 25 and a mark of 16 has to start at
        // about 17.
        const iconTop = w(dates ? 17.5 : 11.5);
        // The line starts at the first mark and ends at the last one: the first stage begins it at
        // iconTop, the last gives it the height iconTop, and those between span their full height.
        // A single stage is both first and last and gets height 0, so no line shows.
        const isLast = index === types.length - 1;
        return (
          <View key={index}>
            <View
              style={[
                styles.line,
                { top: index ? 0 : iconTop },
                isLast ? { height: index ? iconTop : 0 } : styles.toEnd,
              ]}
            />
            <View style={[styles.mark, { top: iconTop }]}>
              <Icon name={markOf(stage, index === ongoing)} size={16} />
            </View>
            <Pressable
              accessibilityRole="button"
              onPress={() => goToProgressPage(stage.id)}
              style={styles.head}
            >
              <View style={styles.names}>
                <Text style={styles.name}>{stage.name}</Text>
                {dates && <Text style={styles.dates}>{dates}</Text>}
              </View>
              {finish && (
                <View style={styles.done}>
                  <Text style={styles.doneText}>已完成</Text>
                </View>
              )}
              <Icon name={R.assetsImagesBuildingSiteBuildingProcessCheckIcon} size={24} />
            </Pressable>
            <ItemBox items={stage.items ?? []} backgroundColor={boxColor} />
          </View>
        );
      })}
    </View>
  );
}

/**
 * The ongoing check comes first, so it wins over finish. A stage that is neither ongoing nor
 * finished gets the unfinished mark.
 */
function markOf({ finish }: Types, isOngoing: boolean) {
  if (isOngoing) return R.assetsImagesBuildingSiteBuildingProcessOngoingIcon;
  return finish
    ? R.assetsImagesBuildingSiteBuildingProcessDoneIcon
    : R.assetsImagesBuildingSiteBuildingProcessUnfinishedIcon;
}

/**
 * Each row draws its own piece of the line from top to bottom, and the pieces join up because the
 * spacing between rows is padding inside the row. The mark is painted in the box's colour to hide
 * the line behind it. The last row goes without the item style, so no spacing follows it.
 */
const ItemBox = ({ items, backgroundColor }: { items: Items[]; backgroundColor: string }) => (
  <View style={[styles.box, { backgroundColor }]}>
    {items.map(({ content, finish }, index) => (
      <View key={index} style={index < items.length - 1 && styles.item}>
        <View style={[styles.itemLine, styles.toEnd]} />
        <View style={[styles.itemMark, { backgroundColor }]}>
          <Icon
            name={
              finish
                ? R.assetsImagesBuildingSiteBuildingSubProcessFinished
                : R.assetsImagesBuildingSiteBuildingSubProcessUnfinished
            }
            size={12}
          />
        </View>
        <Text style={styles.content}>{content}</Text>
      </View>
    ))}
  </View>
);

/**
 * The offsets depend on each other: the line's left of 8 is half the mark's size of 16, and the
 * indents of 26 and 24 keep headings and boxes clear of the marks. The white background of a mark
 * covers the line that passes beneath it.
 */
const styles = scaledStyles(() => ({
  area: { paddingHorizontal: w(16), backgroundColor: AppColors.white },
  line: { position: 'absolute', left: w(8), width: 0.5, backgroundColor: '#DDDDDD' },
  toEnd: { bottom: 0 },
  mark: { position: 'absolute', backgroundColor: AppColors.white },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: w(26),
    paddingTop: w(7),
    paddingBottom: w(10),
  },
  names: { flex: 1, gap: w(4), marginRight: w(8) },
  name: { color: AppColors.black11, fontSize: sp(15), lineHeight: w(19), fontWeight: FontWeightExt.medium },
  dates: { color: AppColors.grey99, fontSize: sp(11), lineHeight: w(13) },
  done: {
    paddingHorizontal: w(8),
    paddingVertical: w(2),
    borderWidth: 0.5,
    borderRadius: w(3),
    borderColor: '#35C4C466',
  },
  doneText: { color: '#16B7B7', fontSize: sp(11) },
  box: { marginLeft: w(24), marginBottom: w(20), padding: w(12), paddingRight: w(16), borderRadius: w(8) },
  item: { minHeight: w(44), paddingBottom: w(12) },
  itemLine: { position: 'absolute', top: 0, left: w(6), width: 0.5, backgroundColor: '#DDDDDD' },
  itemMark: { position: 'absolute', top: w(-1.5), paddingVertical: w(3) },
  content: { marginLeft: w(20), color: AppColors.grey66, fontSize: sp(13), lineHeight: w(16) },
}));
