import { route } from '@/vesk_base/router/vesk_router';

import { type EstateEntity, OWN_HOUSE } from '../../entity/houses/estate_entity';
import type { DigitalHomeRoomEntity } from '../../entity/houses/room_entity';
import { DigitalHomeDetailPage } from './dashboard/digital_home_detail_page';
import { familyStructureArgOf, renovationPlanArgOf } from './dashboard/editor_args';
import { ConstructionHouseType, HouseType, RenovationPlanType, StructureType } from './editor_types';
import { firstHouse, firstHouseId, firstRoom } from './examples';
import { CreateEditFamilyStructurePage } from './family/create_edit_family_structure_page';
import { AddEditHouseInfoPage } from './form/add_edit_house_info_page';
import { ConstructionAddEditHousePage } from './form/construction_add_edit_house_page';
import { EditRenovationPlanPage } from './plan/edit_renovation_plan_page';
import { DigitalAddFriendPage } from './relatives/digital_add_friend_page';
import { AddRoomPage } from './rooms/add_room_page';
import { DeletePhotoPage } from './rooms/delete_photo_page';
import { SelectHousePage } from './select/select_house_page';

export interface SelectHouseArg {
  /** The house that is chosen now; null if there is none. */
  estateEntity: EstateEntity | null;
  fromCheckout: boolean;
}

export interface DigitalHomeDetailArg {
  estateId: number;
  /** True for the user's own house, false for that of a relative. */
  isOwner: boolean;
}

export interface DigitalAddFriendArg {
  estateId: number;
}

export interface AddEditHouseInfoArg {
  houseType: HouseType;
  /** The house to edit; null for a new one. */
  estateEntity: EstateEntity | null;
}

export interface ConstructionAddEditHouseInfoArg {
  houseType: ConstructionHouseType;
  /** The house to edit; null for a new one. */
  estateEntity: EstateEntity | null;
  showServiceTip: boolean;
  /** Name of the previous page, for analytics. */
  addHomeSource: string;
}

export interface RenovationPlanArg {
  estateId: string;
  /** `edit` if the house has a plan already. */
  planType: RenovationPlanType;
  /** The date of the renovation as "yyyy-MM-dd", or empty. */
  reformTime: string;
}

export interface FamilyStructureArg {
  structureType: StructureType;
  estateId: number;
  /** False if the page is the second step of adding a house, true if it was opened by itself. */
  standalone: boolean;
  /** Id of the family structure to edit; 0 if the house has none. */
  id?: number;
  /** Names of the options that are selected already. */
  liveConditions?: string[];
  livePositions?: string[];
  memberAges?: string[];
}

export interface AddRoomArg {
  estateId: number;
  /** Names of the house's existing rooms; null if they are not loaded. */
  roomNames: (string | null)[] | null;
}

export interface DeletePhotoArg {
  room: DigitalHomeRoomEntity;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/selectHousePage': { arg: SelectHouseArg | null; result: EstateEntity };
    '/digitalHomeDetailPage': { arg: DigitalHomeDetailArg };
    '/digitalAddFriendPage': { arg: DigitalAddFriendArg };
    '/addEditHouseInfoPage': { arg: AddEditHouseInfoArg; result: true };
    /** Returns true for a new house, an empty object for an edited one. */
    '/constructiuonHousePage': { arg: ConstructionAddEditHouseInfoArg; result: true | object };
    '/editRenovationPlanPage': { arg: RenovationPlanArg; result: true };
    /** Returns false if the user cancels the second step of adding a house, which closes the first one too. */
    '/familyStructure': { arg: FamilyStructureArg; result: boolean };
    '/addRoom': { arg: AddRoomArg; result: true };
    '/deletePhotoPage': { arg: DeletePhotoArg; result: boolean };
  }
}

export const housesRoutes = [
  route('/selectHousePage', arg => <SelectHousePage arg={arg} />),
  route('/digitalHomeDetailPage', arg => <DigitalHomeDetailPage arg={arg} />, {
    example: async () => {
      const { id, relegationType } = await firstHouse();
      return { estateId: id ?? 0, isOwner: relegationType === OWN_HOUSE };
    },
  }),
  route('/digitalAddFriendPage', arg => <DigitalAddFriendPage arg={arg} />, {
    example: async () => ({ estateId: await firstHouseId() }),
  }),
  route('/addEditHouseInfoPage', arg => <AddEditHouseInfoPage arg={arg} />, {
    example: () => ({ houseType: HouseType.add, estateEntity: null }),
  }),
  route('/constructiuonHousePage', arg => <ConstructionAddEditHousePage arg={arg} />, {
    example: () => ({
      houseType: ConstructionHouseType.add,
      estateEntity: null,
      showServiceTip: true,
      addHomeSource: '确认订单页面',
    }),
  }),
  route('/editRenovationPlanPage', arg => <EditRenovationPlanPage arg={arg} />, {
    example: async () => renovationPlanArgOf(await firstHouse()),
  }),
  route('/familyStructure', arg => <CreateEditFamilyStructurePage arg={arg} />, {
    example: async () => familyStructureArgOf(await firstHouse()),
  }),
  route('/addRoom', arg => <AddRoomPage arg={arg} />, {
    example: async () => ({ estateId: await firstHouseId(), roomNames: null }),
  }),
  route('/deletePhotoPage', arg => <DeletePhotoPage arg={arg} />, {
    example: async () => ({ room: await firstRoom() }),
  }),
];
