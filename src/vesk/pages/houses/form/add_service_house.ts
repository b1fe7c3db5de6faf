import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { ConstructionHouseType } from '../editor_types';

/** Opens the form for a new house on the way to a service. Answers whether there is one now. */
export async function addServiceHouse(addHomeSource: string, { showServiceTip = false } = {}) {
  const params = { houseType: ConstructionHouseType.add, estateEntity: null, showServiceTip, addHomeSource };
  return (await NavigatorUtils.push('/constructiuonHousePage', { params })) === true;
}
