import { Fragment } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { Stages } from '../../../entity/services/service_res_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { Strip } from './strip';

/** Index of the stage in progress; `stages.length` if all are complete, -1 if none is in progress. */
export function activeStageOf(stages: Stages[]): number {
  const active = stages.findIndex(it => it.status === 1);
  return stages.every(it => it.status === 2) ? stages.length : active;
}

/** Up to three stages are centred; more of them fill the card and scroll. */
export function StageRow({ stages, onTap }: { stages: Stages[]; onTap?: () => void }) {
  const active = activeStageOf(stages);
  return (
    <Strip onTap={onTap} style={stages.length < 4 && styles.centred}>
      {stages.map((stage, index) => (
        <Fragment key={index}>
          {index > 0 && <View style={[styles.connector, index <= active && styles.passed]} />}
          <View style={styles.cell}>
            <Marker index={index} active={active} />
            <Text
              numberOfLines={1}
              style={[index <= active ? AppTheme.grey3312 : AppTheme.grey9912, styles.name]}
            >
              {stage.stageName}
            </Text>
          </View>
        </Fragment>
      ))}
    </Strip>
  );
}

function Marker({ index, active }: { index: number; active: number }) {
  if (index === active) return <Icon name={R.assetsImagesMineIcMineStageInProgress} size={20} />;
  if (index < active) return <Icon name={R.assetsImagesMineIcMineStageComplete} size={20} />;
  return (
    <View style={styles.circle}>
      <Text style={AppTheme.white12}>{index + 1}</Text>
    </View>
  );
}

const styles = scaledStyles(() => ({
  centred: { justifyContent: 'center' },
  cell: { width: w(50), height: w(50), alignItems: 'center', gap: w(8) },
  // Wider than its cell, since there is free space below the connectors.
  name: { width: w(74), maxWidth: w(74), textAlign: 'center' },
  circle: {
    width: w(20),
    height: w(20),
    borderRadius: w(10),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#D1D1D1',
  },
  connector: { width: w(50), height: w(2), marginTop: w(9), backgroundColor: '#F2F2F2' },
  passed: { backgroundColor: AppColors.theme },
}));
