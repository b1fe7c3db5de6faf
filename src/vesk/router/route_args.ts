import type { EstateEntity } from '../entity/estate_entity';
import type { DefaultProperties } from '../entity/product_sku_entity';
import type { RootViewModel } from '../view_model/root_view_model';

export interface CaseDetailsArg {
  caseId: number;
}

export interface DesignTopicTabPageArg {
  /** 1 for designs, anything else for materials. */
  type: number;
  title: string;
  /** The tab shown first. */
  index?: number;
}

export interface LiveListArg {
  /** The kind of rooms shown first; -1 for all. */
  liveType: number;
}

export interface OrderDetailArg {
  orderId: number;
}

/** What the checkout sells. Amounts are for one piece, in fen. */
export interface ShopTogetherArg {
  /** 1 to 4 are delivered to an address, 10 belongs to a house. */
  categoryTypeId: number;
  properties: DefaultProperties[];
  imageUrl: string;
  name: string;
  unitName: string;
  price: number;
  deposit: number;
  number: number;
  /** The variant. */
  productId: string;
  minimumOrderQuantity: number;
  stepLength: number;
  /** Where the product was offered. */
  origin: string;
  /** The house that was chosen before. */
  estateEntity: EstateEntity | null;
}

export interface PaySuccessArg {
  /** In yuan. */
  amount: string;
  orderId: number;
  rootViewModel: RootViewModel;
}

export interface SelectHouseArg {
  /** The one chosen so far. */
  estateEntity: EstateEntity | null;
  fromCheckout: boolean;
}

export enum ConstructionHouseType {
  add = 'ConstructionHouseType.add',
  edit = 'ConstructionHouseType.edit',
}

/** The page closes with true when a house has been added. */
export interface ConstructionAddEditHouseInfoArg {
  houseType: ConstructionHouseType;
  /** The house to edit. */
  estateEntity: EstateEntity | null;
  showServiceTip: boolean;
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
