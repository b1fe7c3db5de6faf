import { ask } from '@/vesk_base/api/ask';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { AddEstateApi, type EstateFacts, MyHouseApi, type ReformPlan } from './estate_apis';

/** What was to be added last, until its page knows what has become of it. */
let unanswered: string | null = null;

/** For the page that goes on with its new house: whoever saves the same again wants another one. */
export function noteHouseTaken() {
  unanswered = null;
}

/** The house that is on its way to the server, from whichever page. */
let making: Promise<number | null> | null = null;

/** For those who wait for a new house: its page may have been left before it was there. Null when none is made. */
export const houseOnItsWay = async () => making;

export function makeHouse(params: EstateFacts & ReformPlan): Promise<number | null> {
  const house = make(params).finally(() => making === house && (making = null));
  return (making = house);
}

/**
 * Adds a house that is not there yet. Nobody can remove one: who saves the same again, since the answer got lost or came too late
 * for the page, has the one that was made. Answers its id, or null when the user has been told why there is none.
 */
async function make(params: EstateFacts & ReformPlan): Promise<number | null> {
  const wish = JSON.stringify(params);
  if (wish === unanswered) {
    const { success, result } = await ask(new MyHouseApi(), { isNeedRelative: false });
    if (!success) return null;
    const made = result?.find(it => isSame(it, params));
    if (made) return made.id;
  }
  const { success, result } = await ask(new AddEstateApi(), params);
  // Also after a refusal: a server that is too busy to wait for the one behind it says no, and the house is there.
  unanswered = wish;
  return success ? result : null;
}

const isSame = (house: EstateEntity, { cityId, housingEstate, address, insideArea }: EstateFacts) =>
  house.cityId === cityId &&
  house.housingEstate === housingEstate &&
  (house.address ?? '') === address &&
  house.insideArea === Number(insideArea);
