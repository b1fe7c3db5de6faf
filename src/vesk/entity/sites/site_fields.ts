// What the list of sites and a site's own page both get to know.
import { int, real, text } from '@/vesk_base/entity/record';

export const CAMERA_FIELDS = {
  equipmentId: int,
  lastPhoto: text,
  liveToken: text,
  liveUrl: text,
  status: int,
  thumbnail: text,
};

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
  housingEstate: text,
  housingEstateId: int,
  insideArea: real,
  kitchenNum: int,
  provinceId: int,
  provinceName: text,
  roomNum: int,
};
