/*
 * Lays out a check item from top to bottom: stamp, title, violation, number of workers,
 * description and media. Apart from the title, a part is left out if its field is missing, false,
 * zero or empty. The index does not affect the layout; it names the card for tests, counted from
 * 1, and goes to the media widget counted from 0.
 */
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import type { Items } from '../../../entity/progress/ol_watcher_progress_detail_entity';
import { R } from '../../../res/r';
import { DoneStamp } from '../media_parts';
import { BpDetailAliMediaWidget } from './bp_detail_ali_media_widget';
import { BuildDescriptionWidget } from './build_description_widget';

/** The card of one check item: a piece of work that the staff inspect, such as the slots for cables in a wall. */
export function DetailPageItemView({ index, item }: { index: number; item: Items }) {
  // Numbers and strings are turned into booleans with `!!` before `&&`. Without that, a 0 or an
  // empty string would itself become a child of a `View`, and React Native accepts text only
  // within `Text`.
  const { content, violation, violationDescription, peopleNumber, description, mediaList, finish } = item;
  // The badge for the workers has a minimum width of 68 for up to 9 people and 88 from 10 on. The
  // box around the description is rendered even without a text, so its margins of 8 and 24 still
  // separate the parts.
  return (
    <View testID={`item ${index + 1}`} style={styles.card}>
      {finish && <DoneStamp />}
      <Text accessibilityRole="header" style={[styles.title, finish && styles.besideStamp]}>
        {content}
      </Text>
      {violation && (
        <View style={styles.violation}>
          {ImageUtil.loadAssetImage(R.assetsImagesMineIcBuildWarining, { width: w(15), height: w(15) })}
          <Text style={styles.violationText}>{violationDescription}</Text>
        </View>
      )}
      {!!peopleNumber && (
        <View style={[styles.people, { minWidth: w(peopleNumber < 10 ? 68 : 88) }]}>
          <Text style={styles.peopleText}>{`工人：${peopleNumber}人`}</Text>
        </View>
      )}
      <View style={styles.description}>
        {!!description && <BuildDescriptionWidget descriptionText={description} />}
      </View>
      {!!mediaList?.length && <BpDetailAliMediaWidget mediaItems={mediaList} itemIndex={index} />}
    </View>
  );
}

/**
 * The stamp lies over the card's corner and takes no space in the layout, so a finished card needs
 * a wider title margin: 46 plus the card's padding of 16 is 62, the width of the stamp.
 */
const styles = scaledStyles(() => ({
  card: {
    marginTop: w(16),
    paddingTop: w(16),
    paddingHorizontal: w(16),
    paddingBottom: w(10),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
  },
  title: {
    marginRight: w(16),
    marginBottom: w(4),
    color: AppColors.black,
    fontSize: sp(18),
    lineHeight: w(18 * 1.8),
    fontWeight: FontWeightExt.medium,
  },
  besideStamp: { marginRight: w(46) },
  violation: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    flexDirection: 'row',
    gap: w(6),
    marginTop: w(2),
    paddingVertical: w(5),
    paddingHorizontal: w(11),
    borderRadius: w(4),
    backgroundColor: '#FFF5F5',
  },
  violationText: { flexShrink: 1, color: AppColors.red3347, fontSize: sp(12), lineHeight: w(16) },
  people: {
    alignSelf: 'flex-start',
    height: w(20),
    marginTop: w(8),
    borderRadius: w(2),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#34C4C41A',
  },
  peopleText: { color: '#34C4C4', fontSize: sp(12) },
  description: { marginTop: w(8), marginBottom: w(24) },
}));
