/** A camera that a customer has ordered. The customer has to bind it before it shows a picture. */
export interface Device {
  id: number;
  customerId: number;
  estateId: number;
  /** The id of the construction that the camera watches; null if the house has none. */
  serviceId: number | null;
  name: string | null;
  /** 0 not bound yet, 15 bound, 16 no longer bound. */
  status: number;
  /** The serial number of the camera in `cameraSeed`; null before it is bound. */
  serialNo: string | null;
  /** 1 for a camera that can pan and tilt, otherwise 2. */
  equipmentDeviceType: number;
  /** The charge in percent, or -1 without a battery. */
  equipmentBatteryStatus: number;
  /** The voice messages that users have played on the camera's speaker, oldest first. */
  voices: { audioUrl: string; time: number }[];
}

/** The cameras nearby that the web page for binding offers, until they are bound. */
export const NEW_CAMERAS = ['A2005', 'A2006'];

export const device = (
  id: number,
  name: string | null,
  status: number,
  serialNo: string | null,
  more: Partial<Device> = {},
): Device => ({
  id,
  customerId: 1001,
  estateId: 701,
  serviceId: 5001,
  name,
  status,
  serialNo,
  equipmentDeviceType: 2,
  equipmentBatteryStatus: -1,
  voices: [],
  ...more,
});

/** Anna has cameras in all states; Ben has none. */
export const deviceSeed = (): Device[] => [
  device(601, '客厅', 15, 'A2001', { equipmentDeviceType: 1, equipmentBatteryStatus: 85 }),
  device(602, '厨房', 15, 'A2002'),
  device(603, '主卧', 0, null, { equipmentDeviceType: 1, equipmentBatteryStatus: 100 }),
  device(604, '卫生间', 15, 'A2003', { equipmentBatteryStatus: 0 }),
  device(605, '阳台', 16, 'A2004'),
  device(606, null, 0, null, { estateId: 702, serviceId: 5013 }),
];
