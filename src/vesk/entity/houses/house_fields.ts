import { int, real, text } from '@/vesk_base/entity/record';

/** What every record of a house holds, wherever it comes from. */
export const HOUSE_FIELDS = {
  area: text,
  areaId: int,
  areaName: text,
  bathroomNum: int,
  buildingArea: real,
  cityId: int,
  cityName: text,
  companyId: int,
  decorationSituation: int,
  decorationSituationName: text,
  hallNum: int,
  houseStructure: int,
  houseStructureName: text,
  houseType: int,
  /** The residential compound, by whose name the house goes. */
  housingEstate: text,
  housingEstateId: int,
  /** In square metres. */
  insideArea: real,
  kitchenNum: int,
  provinceId: int,
  provinceName: text,
  roomNum: int,
};
