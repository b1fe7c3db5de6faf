import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { MDivide, RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';

import { AppTheme } from '../../../res/theme/app_theme';
import { BottomRow } from './bottom_row';
import { CameraTile } from './camera_tile';
import type { CardProps } from './card_actions';
import { StageRow } from './stage_row';
import { Strip } from './strip';

const UNDER_WAY = [1, 4, 8, 9, 10, 12, 13];

/** The card of one bought service. */
export function MyServiceListItemWidget({ serveBean: bean, actions }: CardProps) {
  const { icon, helpIcon, status, statusName, stages, imgList, equipments } = bean.entity;
  const openDetail = () => actions.serviceDetailOnTap(bean);
  return (
    // A screen reader reaches the card's controls one by one, and the card itself through its header.
    <Pressable testID="service" accessible={false} tabIndex={-1} onPress={openDetail} style={styles.card}>
      {bean.hasHelpIcon && (
        <View style={styles.helpIcon}>{NetworkImageUtil.loadImageNoHolder(helpIcon)}</View>
      )}
      <Pressable accessibilityRole="button" onPress={openDetail} style={styles.header}>
        <RoundHeaderWidget url={icon} size={w(40)} />
        <Text numberOfLines={1} style={[AppTheme.black1115Med, styles.title]}>
          {bean.getServeName}
        </Text>
        <Text
          numberOfLines={1}
          style={[
            styles.status,
            bean.isFinished && styles.finished,
            UNDER_WAY.includes(status ?? 0) && styles.underWay,
          ]}
        >
          {statusName}
        </Text>
      </Pressable>
      {bean.hasStage && <StageRow stages={stages!} onTap={openDetail} />}
      {!!imgList?.length && (
        <Strip onTap={openDetail} style={styles.tiles}>
          {imgList.map((url, index) => (
            <View key={index} style={styles.material}>
              {NetworkImageUtil.loadNetworkImage(url, ofWidth(360))}
            </View>
          ))}
        </Strip>
      )}
      {!!equipments?.length && (
        <Strip onTap={openDetail} style={styles.tiles}>
          {equipments.map((camera, index) => (
            <CameraTile
              key={camera.id ?? `at ${index}`}
              camera={camera}
              onTap={() => actions.cameraOnTap(camera, index)}
            />
          ))}
        </Strip>
      )}
      <View style={styles.divider}>
        <MDivide margin={w(16)} color="#F2F2F2" />
      </View>
      <BottomRow serveBean={bean} actions={actions} />
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  card: { borderRadius: w(10), overflow: 'hidden', backgroundColor: AppColors.white },
  helpIcon: { position: 'absolute', left: 0, bottom: 0, width: w(60), height: w(60) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(8),
    paddingTop: w(16),
    paddingHorizontal: w(16),
  },
  title: { flexShrink: 1, maxWidth: w(187) },
  status: {
    flexShrink: 0,
    maxWidth: w(120),
    marginLeft: 'auto',
    color: AppColors.grey99,
    fontSize: sp(13),
    fontWeight: FontWeightExt.medium,
  },
  finished: { color: AppColors.theme },
  underWay: { color: '#FF8E70' },
  tiles: { gap: w(8) },
  material: { width: w(80), height: w(80), borderRadius: w(4), overflow: 'hidden' },
  divider: { marginTop: w(20) },
}));
