import { ask } from '@/vesk_base/api/ask';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { AddEstateApi, type EstateFacts, MyHouseApi, type ReformPlan } from './estate_apis';

/** What was to be added when the last answer got lost. */
let unanswered: string | null = null;

/**
 * Adds a house that is not there yet. Nobody can remove one: who saves the same again, since the answer got lost, has the one
 * that was made. Answers its id, or null when the user has been told why there is none.
 */
export async function makeHouse(params: EstateFacts & ReformPlan): Promise<number | null> {
  const wish = JSON.stringify(params);
  if (wish === unanswered) {
    const { success, result } = await ask(new MyHouseApi(), { isNeedRelative: false });
    if (!success) return null;
    const made = result?.find(it => isSame(it, params));
    if (made) return made.id;
  }
  const { success, result, isRefused } = await ask(new AddEstateApi(), params);
  unanswered = success || isRefused ? null : wish;
  return success ? result : null;
}

const isSame = (house: EstateEntity, { cityId, housingEstate, address, insideArea }: EstateFacts) =>
  house.cityId === cityId &&
  house.housingEstate === housingEstate &&
  (house.address ?? '') === address &&
  house.insideArea === Number(insideArea);
