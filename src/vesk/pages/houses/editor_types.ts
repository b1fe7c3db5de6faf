/** Each of these enums tells an editor whether to create a record or to edit an existing one. */
export enum HouseType {
  add = 'HouseType.add',
  edit = 'HouseType.edit',
}

export enum ConstructionHouseType {
  add = 'ConstructionHouseType.add',
  edit = 'ConstructionHouseType.edit',
}

export enum RenovationPlanType {
  add = 'RenovationPlanType.add',
  edit = 'RenovationPlanType.edit',
}

export enum StructureType {
  add = 'StructureType.add',
  edit = 'StructureType.edit',
}
