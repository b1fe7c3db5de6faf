import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { TouchBtnWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { CallType, RoleType } from '../../entity/calls/call_entities';
import { R } from '../../res/r';

export enum OperationType {
  Mute = 'OperationType.Mute',
  /** The red button: cancels, refuses or hangs up. */
  Reject = 'OperationType.Reject',
  Accept = 'OperationType.Accept',
  Horn = 'OperationType.Horn',
  Camera = 'OperationType.Camera',
}

export interface ItemEntity {
  operationType: OperationType;
  title: string;
  isEnable: boolean;
  isSelect: boolean;
  unableIcon: string;
  normalIcon: string;
  selectIcon: string;
}

export interface OperationProps {
  callType: CallType;
  roleType: RoleType;
  /** True once both users have been connected, also after the end: the buttons must not change on the closing page. */
  hasConnected: boolean;
  isOpenMute: boolean;
  isOpenHorn: boolean;
  /** Called only for enabled buttons. `isSelect` is the new state that the user wants, not the current one. */
  onTap: (item: ItemEntity) => void;
}

const plain = (operationType: OperationType, title: string, icon: string): ItemEntity => ({
  operationType,
  title,
  isEnable: true,
  isSelect: false,
  unableIcon: icon,
  normalIcon: icon,
  selectIcon: icon,
});

function itemsOf({ callType, roleType, hasConnected, isOpenMute, isOpenHorn }: OperationProps): ItemEntity[] {
  const isVideo = callType === CallType.VideoType;
  if (roleType === RoleType.Answer && !hasConnected)
    return [
      plain(OperationType.Reject, '挂断', R.libAssetsImIcRtcReject),
      plain(OperationType.Accept, '接听', isVideo ? R.libAssetsImIcRtcVideoAccept : R.libAssetsImIcRtcAccept),
    ];
  const cancel = plain(OperationType.Reject, '取消', R.libAssetsImIcRtcReject);
  const mute = {
    ...plain(OperationType.Mute, '静音', R.libAssetsImIcRtcMuteClose),
    isEnable: hasConnected,
    isSelect: isOpenMute,
    unableIcon: R.libAssetsImIcRtcMuteUnable,
    selectIcon: R.libAssetsImIcRtcMuteOpen,
  };
  const camera = plain(OperationType.Camera, '镜头', R.libAssetsImIcRtcFrontCamera);
  if (isVideo) return hasConnected ? [mute, cancel, camera] : [cancel, mute];
  const horn = {
    ...plain(OperationType.Horn, '免提', R.libAssetsImIcRtcHornClose),
    isEnable: hasConnected,
    isSelect: isOpenHorn,
    unableIcon: R.libAssetsImIcRtcHornUnable,
    selectIcon: R.libAssetsImIcRtcHornOpen,
  };
  return [mute, cancel, horn];
}

function iconOf({ isEnable, isSelect, unableIcon, normalIcon, selectIcon }: ItemEntity) {
  if (!isEnable) return unableIcon;
  return isSelect ? selectIcon : normalIcon;
}

/** The round buttons at the foot of a call's page. */
export const OperationWidget = (props: OperationProps) => (
  <View style={styles.row}>
    {itemsOf(props).map(item => (
      <TouchBtnWidget
        key={item.title}
        accessibilityLabel={item.title}
        image={iconOf(item)}
        package="vesk_im"
        width={w(72)}
        height={w(72)}
        opacity={item.isEnable ? 0.3 : 0}
        onTap={() => item.isEnable && props.onTap({ ...item, isSelect: !item.isSelect })}
      >
        <Text style={styles.title}>{item.title}</Text>
      </TouchBtnWidget>
    ))}
  </View>
);

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', justifyContent: 'space-evenly' },
  title: { marginTop: w(12), color: AppColors.white, fontSize: sp(12) },
}));
