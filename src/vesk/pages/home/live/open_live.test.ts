import { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { RollLiveItem, RollLiveOnePageResEntity } from '@/vesk_im/entity/live/roll_live_entity';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../../../config/global';
import { openLive } from './open_live';

const enter = jest.spyOn(VeskIM.instance, 'enterRollLive').mockResolvedValue();
jest.spyOn(Global, 'isLoginUserAccount').mockReturnValue(true);

test.each([
  ['opens a live room after its check', () => {}, 1],
  [
    'does not open a live room when another page has opened during its check',
    () => void NavigatorUtils.pushRoute('room', () => null, {}),
    0,
  ],
])('%s', async (_, meanwhile, times) => {
  enter.mockClear();
  const route = new AppRoute({ name: '/root', arguments: null }, undefined);
  VeskApplication.routeObserver.pushAndClear(route);
  let hideLoading = () => {};
  const view = {
    route,
    showLoading: ({ afterDismiss }: { afterDismiss: () => void }) => (hideLoading = afterDismiss),
    hideLoading: () => hideLoading(),
  };
  await openLive({
    item: RollLiveItem.fromJson({ mediaType: 1 }),
    view: view as never,
    checkLiving: async () => (meanwhile(), true),
    feed: { index: 0, onePageData: new RollLiveOnePageResEntity(), currentType: 0, typeList: [] },
  });
  expect(enter).toHaveBeenCalledTimes(times);
});
