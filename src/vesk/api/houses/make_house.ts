import { ask } from '@/vesk_base/api/ask';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { AddEstateApi, type EstateFacts, MyHouseApi, type ReformPlan } from './estate_apis';

/** The values of the last new house, as JSON, until a page has received its id. A retry first looks for that house. */
let unconfirmed: string | null = null;

/** Call this when a page has received its new house: saving the same values again then creates another house. */
export function confirmNewHouse() {
  unconfirmed = null;
}

/** The request in progress to create a house, from any page. */
let making: Promise<number | null> | null = null;

/** The id of the house that is being created, even if the page has closed since. Null if none is being created. */
export const pendingHouse = async () => making;

export function makeHouse(params: EstateFacts & ReformPlan): Promise<number | null> {
  const house = make(params).finally(() => making === house && (making = null));
  return (making = house);
}

/**
 * Creates a house. Returns its id, or null after an error, which the user has been shown. If an earlier attempt with
 * the same values has created the house, returns that one: users cannot delete a duplicate.
 */
async function make(params: EstateFacts & ReformPlan): Promise<number | null> {
  const values = JSON.stringify(params);
  if (values === unconfirmed) {
    const { success, result } = await ask(new MyHouseApi(), { isNeedRelative: false });
    if (!success) return null;
    const made = result?.find(it => isSame(it, params));
    if (made) return made.id;
  }
  const { success, result } = await ask(new AddEstateApi(), params);
  // Stored even after an error: a gateway timeout answers 5xx although the house was created.
  unconfirmed = values;
  return success ? result : null;
}

const isSame = (house: EstateEntity, { cityId, housingEstate, address, insideArea }: EstateFacts) =>
  house.cityId === cityId &&
  house.housingEstate === housingEstate &&
  (house.address ?? '') === address &&
  house.insideArea === Number(insideArea);
