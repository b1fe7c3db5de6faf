import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import type { WorkerTypeEntity } from '../../../entity/assistant/worker_type_entities';
import { showWorkerTypeSheet } from '../answers/work_content_sheet';
import { Appear } from '../appear';
import type { SmartImEntity } from '../smart_im_entity';
import type { SmartImVM } from '../smart_im_vm';
import { countLines, HelperContainer } from './helper_container';
import { EditLink, HostContainer } from './host_container';

/** The worker type that the assistant recommends for a construction item, and the user's own choice if there is one. */
export function Recommendation({ model, step }: { model: SmartImVM; step: SmartImEntity }) {
  const { workContent } = step;
  const editTap = model.intentionCreated ? undefined : () => showWorkerTypeSheet(model);
  return (
    <>
      <HelperContainer height={110}>
        <View style={styles.recommendation}>
          <TypeIcon url={model.recommendIcon} />
          <Text numberOfLines={2} style={[styles.title, styles.fill]}>
            {model.recommendText}
          </Text>
        </View>
        {editTap && !workContent && <EditLink onTap={editTap} />}
      </HelperContainer>
      {workContent && (
        <Appear>
          <ModifyCard type={model.workerTypeOf(step)} itemIds={workContent.itemIds} editTap={editTap} />
        </Appear>
      )}
    </>
  );
}

interface ModifyCardProps {
  type?: WorkerTypeEntity;
  itemIds: readonly number[];
  editTap?: () => void;
}

/** The worker type and the items that the user has chosen instead. */
function ModifyCard({ type, itemIds, editTap }: ModifyCardProps) {
  const items = (type?.items ?? [])
    .filter(({ id }) => id !== null && itemIds.includes(id))
    .map(it => it.name)
    .join('、');
  const lines = Math.min(countLines(items, 12, 172) + 1, 3);
  return (
    <HostContainer editTap={editTap} style={[styles.modified, { minHeight: w(66 + 16 * lines) }]}>
      <View style={[styles.card, { minHeight: w(36 + 18 * lines) }]}>
        <View style={styles.cardIcon}>
          <TypeIcon url={type?.icon} />
        </View>
        <Text numberOfLines={1} style={styles.title}>
          您选择了 {type?.workerTypeName}
        </Text>
        <Text numberOfLines={3} style={styles.items}>
          施工项: <Text style={styles.names}>{items}</Text>
        </Text>
      </View>
    </HostContainer>
  );
}

const TypeIcon = ({ url }: { url?: string | null }) => (
  <View style={styles.icon}>{NetworkImageUtil.loadNetworkImage(url)}</View>
);

const styles = scaledStyles(() => ({
  fill: { flex: 1 },
  recommendation: {
    width: w(248),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(10),
    paddingHorizontal: w(12),
    paddingVertical: w(8),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
  },
  icon: { width: w(36), height: w(36), overflow: 'hidden', borderRadius: w(4) },
  title: { color: AppColors.black, fontSize: sp(14), lineHeight: sp(20) },
  modified: { marginBottom: w(24) },
  card: {
    width: w(248),
    paddingTop: w(10),
    paddingLeft: w(56),
    paddingRight: w(20),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
  },
  cardIcon: { position: 'absolute', left: w(12), top: w(12) },
  items: { color: AppColors.black, fontSize: sp(12), lineHeight: sp(18) },
  names: { color: AppColors.grey99 },
}));
