import { int, real, text } from '@/vesk_base/entity/record';

/** The fields that all records of a house have in common. */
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
  /** The residential compound, which serves as the house's name. */
  housingEstate: text,
  housingEstateId: int,
  /** In square metres. */
  insideArea: real,
  kitchenNum: int,
  provinceId: int,
  provinceName: text,
  roomNum: int,
};
