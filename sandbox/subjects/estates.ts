/*
 * Shows users the houses that they own or share, and tells whether a region is served. Both house
 * routes read through `seenBy`, so a house of strangers looks like one that does not exist.
 */
import { fail } from '../call';
import { type Estate, estateSeed } from '../seed/estates';
import type { World } from '../world';

/** The cities with staff of the platform, by the first digits of their regions. */
const SERVED = ['3301', '3101'];

/** The users' houses. */
export default function estates({ api, openApi, store }: World) {
  const all = store.open('estates', estateSeed);

  // The ids of the relatives stay out of the answer; `relegationType` is 1 for the owner and 2 for
  // a relative.
  const seenBy = (userId: number) =>
    all
      .filter(it => it.braskId === userId || it.relatives.includes(userId))
      .map(({ relatives: _, ...estate }: Estate) => ({
        ...estate,
        relegationType: estate.braskId === userId ? 1 : 2,
      }));

  api.get('estate/queryEstates', call => {
    // Shared houses are included unless the caller declines them.
    const isOwnOnly = !call.bool('isNeedRelative', true);
    return seenBy(call.user.id).filter(it => !isOwnOnly || it.relegationType === 1);
  });
  api.get(
    'estate/queryEstateDetail/:estateId',
    call => seenBy(call.user.id).find(it => it.id === call.int('estateId')) ?? fail(404, '房屋不存在'),
  );

  openApi.get('employee/:type/:regionId', call => ({
    isServe: SERVED.some(it => call.text('regionId').startsWith(it)),
  }));
}
