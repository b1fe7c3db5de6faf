import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';

import type { DesignAndCaseEntity } from '../../../entity/topics/design_entities';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { cardStyles } from '../card_styles';
import { topicPicture } from '../topic_picture';

/** A topic in the list of its channel. */
export const DesignItemWidget = ({
  entity,
  toDesignDetail,
}: {
  entity: DesignAndCaseEntity;
  toDesignDetail: () => void;
}) => (
  <Pressable accessibilityRole="button" style={[cardStyles.card, styles.card]} onPress={toDesignDetail}>
    <View style={styles.cover}>{topicPicture(entity.getImageUrl(), '100%', w(193), 1000)}</View>
    <View style={styles.marks}>
      {entity.isShowVideoIcon() && <Icon name={R.assetsImagesDesignIcDesignTopicVideo} size={22} />}
      {entity.isShowPanoIcon() && <Icon name={R.assetsImagesDesignIcDesignTopicImgs} size={22} />}
    </View>
    <Text numberOfLines={1} style={[AppTheme.black1116BoldPingFangSC, cardStyles.title]}>
      {entity.name ?? '-'}
    </Text>
    {!!entity.remark && (
      <Text numberOfLines={2} style={cardStyles.remark}>
        {entity.remark}
      </Text>
    )}
  </Pressable>
);

const styles = scaledStyles(() => ({
  card: { marginHorizontal: w(16), marginBottom: w(12), paddingBottom: w(16) },
  cover: { borderTopLeftRadius: w(8), borderTopRightRadius: w(8), overflow: 'hidden' },
  marks: { position: 'absolute', top: w(16), right: w(16), flexDirection: 'row', gap: w(8) },
}));
