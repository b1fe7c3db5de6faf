import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';

import type { Workers } from '../../../entity/assistant/intention_entities';
import { FilledButton, TapArea } from '../buttons';
import { workerTexts } from './worker_texts';

interface Props {
  worker: Workers;
  onTap: () => void;
  onContact: () => unknown;
}

export function WorkerCard({ worker, onTap, onContact }: Props) {
  const { title, details, skills, tags } = workerTexts(worker);
  return (
    <View>
      <TapArea style={styles.card} onTap={onTap}>
        <RoundHeaderWidget url={worker.avatar} size={w(50)} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <Text numberOfLines={1} style={styles.details}>
            {details}
          </Text>
          <Text numberOfLines={1} style={styles.skills}>
            {skills}
          </Text>
          <View style={styles.tags}>
            {tags.map(tag => (
              <View key={tag} style={styles.tag}>
                <Text style={styles.tagText}>{tag}</Text>
              </View>
            ))}
          </View>
        </View>
      </TapArea>
      <FilledButton title="立即咨询" fontSize={12} style={styles.contact} onTap={onContact} />
    </View>
  );
}

const styles = scaledStyles(() => ({
  card: {
    height: w(132),
    flexDirection: 'row',
    gap: w(16),
    marginHorizontal: w(14),
    paddingTop: w(20),
    borderBottomWidth: w(1),
    borderBottomColor: '#F2F2F2',
  },
  texts: { flex: 1 },
  title: {
    height: w(24),
    maxWidth: w(178),
    color: AppColors.black,
    fontSize: sp(15),
    fontWeight: FontWeightExt.medium,
  },
  details: { height: w(20), color: AppColors.grey33, fontSize: sp(12) },
  skills: { height: w(30), maxWidth: w(200), color: AppColors.grey99, fontSize: sp(12) },
  tags: { flexDirection: 'row', gap: w(8) },
  tag: {
    width: w(56),
    height: w(18),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(3),
    backgroundColor: '#EBF8F8',
  },
  tagText: { color: AppColors.theme, fontSize: sp(11) },
  contact: { position: 'absolute', right: w(14), top: w(20), width: w(68), height: w(28) },
}));
