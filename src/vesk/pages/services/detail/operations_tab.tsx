import { useState } from 'react';
import { FlatList, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import type { ServiceRecordResEntity } from '../../../entity/services/service_record_entities';
import { AppTheme } from '../../../res/theme/app_theme';
import { ServiceRecordViewModel } from './record_view_models';

/** The timeline of the staff's work on a service. */
export function OperationsTab({ recordId }: { recordId: number }) {
  const [model] = useState(() => new ServiceRecordViewModel(recordId));
  return (
    <LoadedView
      model={model}
      builder={m => (
        <FlatList
          data={m.list}
          style={styles.page}
          contentContainerStyle={styles.list}
          renderItem={({ item }) => <ServiceRecordItemWidget entity={item} />}
        />
      )}
    />
  );
}

const ServiceRecordItemWidget = ({ entity }: { entity: ServiceRecordResEntity }) => (
  <View style={styles.entry}>
    <View style={styles.line} />
    <View style={styles.dot} />
    <Text style={[AppTheme.grey3313, styles.time]}>{entity.operateTimeFormat}</Text>
    <View style={styles.box}>
      <Text style={[AppTheme.black1113, styles.text]}>
        {`【${entity.operatorName ?? ''}】 `}
        <Text style={styles.description}>{entity.description}</Text>
      </Text>
    </View>
  </View>
);

const styles = scaledStyles(() => ({
  page: { backgroundColor: AppColors.white },
  list: { paddingHorizontal: w(16), paddingTop: w(16), paddingBottom: w(34) },
  entry: { gap: w(8), paddingLeft: w(22), paddingBottom: w(20) },
  line: {
    position: 'absolute',
    left: w(4),
    top: 0,
    bottom: 0,
    width: w(1),
    backgroundColor: AppColors.greyEE,
  },
  dot: {
    position: 'absolute',
    left: 0,
    top: w(4.5),
    width: w(9),
    height: w(9),
    borderRadius: w(4.5),
    backgroundColor: AppColors.theme,
  },
  time: { lineHeight: w(18) },
  box: { padding: w(12), borderRadius: w(6), backgroundColor: AppColors.greyF7 },
  text: { lineHeight: w(20) },
  description: { color: AppColors.grey66 },
}));
