import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';

import type { DesignAndCaseEntity } from '../../entity/topics/design_entities';
import { AppTheme } from '../../res/theme/app_theme';
import { cardStyles } from './card_styles';
import { openTopicCase } from './topic_links';
import { topicPicture } from './topic_picture';

/** A case (案例) of a topic: a home in pictures. A tap opens its page. */
export function CaseItemWidget({
  entity,
  isTopFirst = false,
}: {
  entity: DesignAndCaseEntity;
  isTopFirst?: boolean;
}) {
  const { top } = useSafeAreaInsets();
  return (
    <Pressable
      accessibilityRole="button"
      style={[cardStyles.card, !isTopFirst && styles.following]}
      onPress={() => openTopicCase(entity, top)}
    >
      <ImageListWidget urls={entity.thumbnailList ?? []} />
      <Text numberOfLines={1} style={[AppTheme.grey3316Med, cardStyles.title]}>
        {entity.name ?? '-'}
      </Text>
      {!!entity.remark && (
        <Text numberOfLines={2} style={cardStyles.remark}>
          {entity.remark}
        </Text>
      )}
      <View style={styles.band} />
    </Pressable>
  );
}

/** Shows one, three or six pictures, so that all rows are full. */
function ImageListWidget({ urls }: { urls: string[] }) {
  if (!urls.length) return null;
  if (urls.length < 3)
    return <View style={styles.pictures}>{topicPicture(urls[0], '100%', w(182), 1000)}</View>;
  const small = (index: number) => topicPicture(urls[index], w(113), w(90), 350);
  return (
    <View style={styles.pictures}>
      <View style={styles.row}>
        {topicPicture(urls[0], w(228), w(182), 800)}
        <View style={styles.column}>
          {small(1)}
          {small(2)}
        </View>
      </View>
      {urls.length >= 6 && (
        <View style={styles.row}>
          {small(3)}
          {small(4)}
          {small(5)}
        </View>
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  following: { paddingTop: w(12) },
  pictures: { gap: w(2), marginHorizontal: w(16), borderRadius: w(8), overflow: 'hidden' },
  row: { flexDirection: 'row', gap: w(2) },
  column: { gap: w(2) },
  band: { height: w(8), marginTop: w(12), backgroundColor: '#F5F6F6' },
}));
