import { useEffect, useState } from 'react';
import { Animated, Platform, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';

const ROW_HEIGHT = 56;
const GAP = 8;

export enum ActionType {
  AddImageActionType = 'ActionType.AddImageActionType',
  RenameRoomActionType = 'ActionType.RenameRoomActionType',
  DeleteRoomActionType = 'ActionType.DeleteRoomActionType',
  DeletePhotoActionType = 'ActionType.DeletePhotoActionType',
}

const ROWS = [
  { action: ActionType.AddImageActionType, title: '添加照片', icon: R.assetsImagesDigitalHomeIcAddPhoto },
  {
    action: ActionType.RenameRoomActionType,
    title: '重命名房间',
    icon: R.assetsImagesDigitalHomeIcRenameRoom,
  },
  { action: ActionType.DeleteRoomActionType, title: '删除房间', icon: R.assetsImagesDigitalHomeIcDeleteRoom },
  {
    action: ActionType.DeletePhotoActionType,
    title: '删除照片',
    icon: R.assetsImagesDigitalHomeIcDeletePhoto,
  },
];

/** The action sheet of a room, shown in a drawer. */
export function DigitalOperationRoomWidget({
  hasPhotos,
  close,
}: {
  hasPhotos: boolean;
  close: (action?: ActionType) => void;
}) {
  const { bottom } = useSafeAreaInsets();
  const rows = ROWS.filter(it => hasPhotos || it.action !== ActionType.DeletePhotoActionType);
  const translateY = useSlideUp(2 * (w((rows.length + 1) * ROW_HEIGHT + GAP) + bottom));
  return (
    <Animated.View style={[styles.panel, { paddingBottom: bottom, transform: [{ translateY }] }]}>
      {rows.map(({ action, title, icon }) => (
        <ItemTapWidget key={action} onTap={() => close(action)}>
          <View style={styles.row}>
            <Icon name={icon} size={24} />
            <Text style={AppTheme.black1116}>{title}</Text>
          </View>
        </ItemTapWidget>
      ))}
      <ItemTapWidget onTap={() => close()}>
        <View style={styles.gap} />
        <View style={[styles.row, styles.cancel]}>
          <Text style={AppTheme.black1116Med}>取消</Text>
        </View>
      </ItemTapWidget>
    </Animated.View>
  );
}

/** Slides the panel up faster than the drawer around it. */
function useSlideUp(distance: number) {
  const [offset] = useState(() => new Animated.Value(distance));
  useEffect(() => {
    const slide = Animated.timing(offset, {
      toValue: 0,
      duration: 200,
      useNativeDriver: Platform.OS !== 'web',
    });
    slide.start();
    return () => slide.stop();
  }, [offset]);
  return offset;
}

const styles = scaledStyles(() => ({
  panel: {
    width: w(375),
    overflow: 'hidden',
    borderTopLeftRadius: w(12),
    borderTopRightRadius: w(12),
    backgroundColor: AppColors.white,
  },
  row: {
    height: w(ROW_HEIGHT),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(12),
    paddingHorizontal: w(20),
    borderBottomWidth: 0.5,
    borderBottomColor: '#F2F2F2',
  },
  gap: { height: w(GAP), backgroundColor: AppColors.greyF7 },
  cancel: { justifyContent: 'center', borderBottomWidth: 0 },
}));
