import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { pendingHouse } from '../../../api/houses/make_house';
import { ConstructionHouseType } from '../editor_types';

/** Asks for a new house before a service is ordered. Resolves to whether one was added, even if the user left early. */
export async function addServiceHouse(addHomeSource: string, { showServiceTip = false } = {}) {
  const params = { houseType: ConstructionHouseType.add, estateEntity: null, showServiceTip, addHomeSource };
  const isAdded = (await NavigatorUtils.push('/constructiuonHousePage', { params })) === true;
  return isAdded || (await pendingHouse()) !== null;
}
