import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import type { EstateFacts, ReformPlan } from '../../../api/houses/estate_apis';
import { Global } from '../../../config/global';
import type { Result } from '../../../entity/houses/region';

export const FROM_MINE = '我的页面';

const present = (values: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value != null));

export const trackFormOpened = (source: string) =>
  void VeskEventTracker.trackCustomEvent('addAdressPageView', { addHomeSource_var: source });

interface Attempt extends EstateFacts, ReformPlan {
  /** The id of the new house; null if the request has failed. */
  id: number | null;
  region: Result | null;
  buildingType: string | undefined;
  source: string | null;
}

export function trackHouseAdded({ region, ...attempt }: Attempt) {
  void VeskEventTracker.trackCustomEvent(
    'addAdressSuccess',
    present({
      homeId_var: String(attempt.id),
      homeProvince_var: region?.provinceName,
      homeCity_var: region?.cityName,
      homeDistrict_var: region?.areaName,
      buildingType_var: attempt.buildingType,
      homeArea_var: attempt.insideArea,
      ifReformPlan_var: attempt.reformPlan === 1 ? '是' : '否',
      estimateReformTime_var: attempt.reformTime,
      addHomeSource_var: attempt.source,
    }),
  );
  const user = Global.getLocalUserAccount();
  void VeskEventTracker.setLoginUserAttributes(
    present({
      username_ppl: user?.name,
      userid_ppl: user?.id?.toString(),
      gender_ppl: user?.sex === 1 ? '男' : '女',
      phone_ppl: user?.phone,
      homeProvince_ppl: region?.provinceName,
      homeCity_ppl: region?.cityName,
      homeDistrict_ppl: region?.areaName,
      homeVillage_ppl: attempt.housingEstate,
      ifhome_ppl: '是',
    }),
  );
}
