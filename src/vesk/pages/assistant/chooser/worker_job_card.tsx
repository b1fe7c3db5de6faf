import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../../../config/html_route';
import type { WorkerJobInfo } from '../../../entity/assistant/worker_type_entities';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { TapArea } from '../buttons';

const WARM = { card: '#FFFCF8', circle: '#FFE6E6' };
const COOL = { card: '#F8FAFF', circle: '#F0E5FF' };

const openDetails = ({ workerType }: WorkerJobInfo) =>
  void VeskWebView.enter({
    url: HtmlRoute.getWorkerTypeDetailPage(workerType ?? ''),
    appBar: false,
    statusBar: true,
  });

export function WorkerJobCard({
  job,
  index,
  onPick,
}: {
  job: WorkerJobInfo;
  index: number;
  onPick: () => void;
}) {
  // A chequered pattern in two columns.
  const colors = [0, 3].includes(index % 4) ? WARM : COOL;
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        style={[styles.card, { backgroundColor: colors.card }]}
        onPress={onPick}
      >
        <View style={[styles.circle, { backgroundColor: colors.circle }]} />
        <View style={styles.header}>
          <View style={styles.picture}>
            {NetworkImageUtil.loadNetworkImage(job.workerTypeImg, { fit: 'fill' })}
          </View>
          <Text numberOfLines={1} style={styles.name}>
            {job.workerTypeName}
          </Text>
        </View>
        <Text numberOfLines={2} style={styles.presentation}>
          {job.presentation}
        </Text>
      </Pressable>
      <TapArea
        accessibilityLabel={`${job.workerTypeName ?? ''}详情`}
        style={styles.details}
        onTap={() => openDetails(job)}
      >
        <Icon name={R.assetsImagesMineIcMineHelp} size={16} color={AppColors.greyBB} />
      </TapArea>
    </View>
  );
}

const styles = scaledStyles(() => ({
  card: {
    width: w(154),
    aspectRatio: 1.5728,
    gap: w(10),
    paddingTop: w(18),
    paddingHorizontal: w(12),
    borderRadius: w(8),
  },
  circle: { position: 'absolute', left: w(6), top: w(26), width: w(18), height: w(18), borderRadius: w(9) },
  header: { height: w(20), flexDirection: 'row', alignItems: 'center', gap: w(6), marginRight: w(18) },
  picture: { width: w(20), height: w(20), overflow: 'hidden', borderRadius: w(4) },
  name: { flex: 1, color: AppColors.black11, fontSize: sp(15), fontWeight: FontWeightExt.medium },
  presentation: { color: AppColors.grey99, fontSize: sp(12), lineHeight: sp(17) },
  details: {
    position: 'absolute',
    right: 0,
    top: w(10),
    width: w(36),
    height: w(36),
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
