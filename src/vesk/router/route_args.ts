export interface CaseDetailsArg {
  caseId: number;
}

export interface OrderDetailArg {
  orderId: number;
}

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
