import { notBuilt } from '@/vesk_base/router/not_built';

/** One camera of the user's device list. */
export interface DeviceDetailArg {
  id: number;
  index: number;
  equipmentId: number;
  equipmentName: string;
  onNameChanged?: (name: string) => void;
  equipmentStatus: number;
  equipmentDeviceType: number;
  equipmentBatteryStatus: number;
  /** The state of the service that the camera belongs to. */
  status: number;
  estateId: number;
  serialNo: string;
  deviceSerial: string;
  liveUrl: string;
  liveAccessToken: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/myDevice': Plain;
    '/deviceDetail': { arg: DeviceDetailArg };
    '/decorationLiveMoreActionPage': { arg: DeviceDetailArg };
    '/decorationLiveEditDeviceNamePage': { arg: DeviceDetailArg };
    '/decoration/photoAlbumPage': { arg: { serveRecordId: string } };
    '/decoration/photoAlBumDetails': { arg: { serveRecordId: string; dateInfo: string } };
  }
}

export const camerasRoutes = [
  notBuilt('/myDevice', '我的设备'),
  notBuilt('/deviceDetail', '设备详情'),
  notBuilt('/decorationLiveMoreActionPage', '更多'),
  notBuilt('/decorationLiveEditDeviceNamePage', '设备名称'),
  notBuilt('/decoration/photoAlbumPage', '相册'),
  notBuilt('/decoration/photoAlBumDetails', '相册详情'),
];
