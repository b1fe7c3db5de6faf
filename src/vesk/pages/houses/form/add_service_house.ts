import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { pendingHouse } from '../../../api/houses/make_house';
import { ConstructionHouseType } from '../editor_types';

/**
 * Opens the form for a new house before a service is ordered. Resolves to true if a house was added, even if the user
 * has left the form before the reply.
 */
export async function addServiceHouse(addHomeSource: string, { showServiceTip = false } = {}) {
  const params = { houseType: ConstructionHouseType.add, estateEntity: null, showServiceTip, addHomeSource };
  const isAdded = (await NavigatorUtils.push('/constructiuonHousePage', { params })) === true;
  return isAdded || (await pendingHouse()) !== null;
}
