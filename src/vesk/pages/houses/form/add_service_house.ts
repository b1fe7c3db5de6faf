import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { houseOnItsWay } from '../../../api/houses/make_house';
import { ConstructionHouseType } from '../editor_types';

/** Opens the form for a new house on the way to a service. Answers whether there is one now. */
export async function addServiceHouse(addHomeSource: string, { showServiceTip = false } = {}) {
  const params = { houseType: ConstructionHouseType.add, estateEntity: null, showServiceTip, addHomeSource };
  const isAdded = (await NavigatorUtils.push('/constructiuonHousePage', { params })) === true;
  return isAdded || (await houseOnItsWay()) !== null;
}
