import { notBuilt } from '@/vesk_base/router/not_built';

import type { EstateEntity } from '../../entity/houses/estate_entity';

export interface SelectHouseArg {
  /** The one chosen so far. */
  estateEntity: EstateEntity | null;
  fromCheckout: boolean;
}

export interface DigitalHomeDetailArg {
  estateId: number;
  isOwn: boolean;
}

export interface DigitalAddFriendArg {
  estateId: number;
}

export enum HouseType {
  add = 'HouseType.add',
  edit = 'HouseType.edit',
}

export interface AddEditHouseInfoArg {
  houseType: HouseType;
  estateEntity: EstateEntity | null;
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

export interface RenovationPlanArg {
  estateId: string;
  planType: HouseType;
  reformTime: string;
}

export interface FamilyStructureArg {
  structureType: HouseType;
  id: number;
  customerId: number;
  estateId: number;
  liveConditions: string[];
  livePositions: string[];
  memberAges: string[];
}

export interface AddRoomArg {
  estateId: number;
}

export interface DeletePhotoArg {
  room: object;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/selectHousePage': { arg: SelectHouseArg | null };
    '/digitalHomeDetailPage': { arg: DigitalHomeDetailArg };
    '/digitalAddFriendPage': { arg: DigitalAddFriendArg };
    '/addEditHouseInfoPage': { arg: AddEditHouseInfoArg };
    '/constructiuonHousePage': { arg: ConstructionAddEditHouseInfoArg; result: boolean };
    '/editRenovationPlanPage': { arg: RenovationPlanArg };
    '/familyStructure': { arg: FamilyStructureArg };
    '/addRoom': { arg: AddRoomArg; result: boolean };
    '/deletePhotoPage': { arg: DeletePhotoArg; result: boolean };
  }
}

export const housesRoutes = [
  notBuilt('/selectHousePage', '选择房产'),
  notBuilt('/digitalHomeDetailPage', '数字家'),
  notBuilt('/digitalAddFriendPage', '添加家人'),
  notBuilt('/addEditHouseInfoPage', '房屋信息'),
  notBuilt('/constructiuonHousePage', '施工房屋'),
  notBuilt('/editRenovationPlanPage', '装修计划'),
  notBuilt('/familyStructure', '家庭结构'),
  notBuilt('/addRoom', '添加房间'),
  notBuilt('/deletePhotoPage', '管理照片'),
];
