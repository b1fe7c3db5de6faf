/** The service that a customer has bought with a camera. */
export interface Device {
  id: number;
  customerId: number;
  estateId: number;
  /** The construction that it watches, if its house has one. */
  serviceId: number | null;
  name: string | null;
  /** 0 waits to be bound, 15 bound, 16 unbound. */
  status: number;
  /** One of `cameraSeed`, while it is bound. */
  serialNo: string | null;
  /** 1 pans and tilts. */
  equipmentDeviceType: number;
  /** -1 without a battery. */
  equipmentBatteryStatus: number;
  /** What has been said through it, oldest first. */
  voices: { audioUrl: string; time: number }[];
}

/** The cameras that the page for binding finds, until a service has them. */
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

/** Anna has one of each kind; Ben has none. */
export const deviceSeed = (): Device[] => [
  device(601, '客厅', 15, 'A2001', { equipmentDeviceType: 1, equipmentBatteryStatus: 85 }),
  device(602, '厨房', 15, 'A2002'),
  device(603, '主卧', 0, null, { equipmentDeviceType: 1, equipmentBatteryStatus: 100 }),
  device(604, '卫生间', 15, 'A2003', { equipmentBatteryStatus: 0 }),
  device(605, '阳台', 16, 'A2004'),
  device(606, null, 0, null, { estateId: 702, serviceId: 5013 }),
];
