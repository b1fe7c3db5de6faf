/*
 * Lists the services of one house that have the requested super type. The house comes from
 * `houses.toSee`, the services from a store list whose seed is empty.
 */
import type { ServiceResEntity } from '@/vesk/entity/services/service_res_entity';
import type { Json } from '@/vesk_base/entity/record';

import { Houses } from '../houses';
import type { World } from '../world';

interface Service extends Json<ServiceResEntity> {
  /** 1 design, 2 construction, 3 material. */
  superType: number;
}

/** The services that have been bought for the houses. */
export default function serviceLists({ api, store }: World) {
  const houses = new Houses(store);
  const all = store.open('services', (): Service[] => []);

  api.get('home/queryServeRecords', call => {
    // The filter uses the id of the house that `toSee` returns, not the raw parameter.
    const { id } = houses.toSee(call, call.int('estateId'));
    return all.filter(it => it.estateId === id && it.superType === call.int('superType'));
  });
}
