/*
 * Tests the models behind the site list and the site page, along with the texts that describe a
 * house. Requests go to a sandbox, where spoil() replaces the answer of a path to simulate
 * failures or special data. Analytics and toasts are replaced by spies, so the tests can count
 * what would have been sent or shown.
 */
import { connectivity } from '@/platform/device/connectivity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { withSandbox } from '../../../../sandbox/testing';
import { EstateVO as ListedEstate } from '../../entity/sites/build_site_list_entity';
import { BuildingSiteDataEntity, EstateVO } from '../../entity/sites/building_site_data_entity';
import { BuildingSiteDetailVM } from './building_site_detail_vm';
import { BuildingSiteListVM } from './building_site_list_vm';

const sandbox = withSandbox();
const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent').mockImplementation();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

beforeEach(async () => {
  // Clears the recorded calls but keeps the empty implementations, so counts start at zero and the
  // spies stay silent.
  jest.clearAllMocks();
  await sandbox.signIn('anna');
});
// Runs even if the test with fake timers fails, so that later tests don't wait on a clock that
// stands still.
afterEach(() => jest.useRealTimers());

describe('the list of building sites', () => {
  const SHANGHAI = { latitude: 31.25, longitude: 121.6 };
  const ids = (model: BuildingSiteListVM) => model.list.map(it => it.id);

  test('is sorted by distance, whether the location or the sites arrive first, and stays after a failed refresh', async () => {
    const early = new BuildingSiteListVM();
    early.setCurrentPlace(SHANGHAI);
    await early.initData();

    // This model loads first and shows the server's order until the place arrives. Its refresh
    // then fails with 503, which must leave the sorted rows alone and show a single toast.
    const late = new BuildingSiteListVM();
    await late.initData();
    expect(ids(late)).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
    late.setCurrentPlace(SHANGHAI);
    await sandbox.spoil({ path: '/app/constructLive/list', status: 503 });
    await late.refresh();

    for (const model of [early, late]) expect(ids(model)).toEqual([8, 4, 5, 2, 1, 6, 7, 3]);
    expect(refusal).toHaveBeenCalledTimes(1);
  });

  test('accepts integer coordinates, and puts sites without complete coordinates last', async () => {
    // Site 1 has no estate and site 2 no longitude, so both count as infinitely far and keep their
    // order behind site 3.
    const data = [
      { id: 1 },
      { id: 2, estateVO: { latitude: 31 } },
      { id: 3, estateVO: { latitude: 40, longitude: 116 } },
    ];
    await sandbox.spoil({
      path: '/app/constructLive/list',
      status: 200,
      body: JSON.stringify({ code: 1, data }),
    });
    const model = new BuildingSiteListVM();
    model.setCurrentPlace(SHANGHAI);
    await model.initData();
    expect(ids(model)).toEqual([3, 1, 2]);
  });
});

// Each row holds the fields, the text in the list and the text on the page. The two differ: with
// one hall the list says only 3室, while the page says 3室1厅. An empty areaName drops out, and a
// whole area gets a decimal, so 90 reads 90.0.
test.each([
  [
    { areaName: 'D', roomNum: 3, hallNum: 2, insideArea: 89.5 },
    'P C D | 3室2厅 | 89.5㎡',
    'X · 3室2厅 · 89.5㎡',
  ],
  [{ areaName: '', roomNum: 3, hallNum: 1, insideArea: 90 }, 'P C | 3室 | 90.0㎡', 'X · 3室1厅 · 90.0㎡'],
  [{ roomNum: 1, hallNum: 2, insideArea: 0 }, 'P C | ', 'X · 1室2厅 · 0.0㎡'],
  [{ roomNum: 0, hallNum: 0 }, 'P C | ', 'X · ㎡'],
])('describes the house %j as "%s" in the list and as "%s" on its page', (fields, listed, detailed) => {
  const json = { provinceName: 'P', cityName: 'C', area: 'X', ...fields };
  expect(ListedEstate.fromJson(json).getLiveInfo()).toBe(listed);
  expect(EstateVO.fromJson(json).addressLine).toBe(detailed);
});

describe('a site', () => {
  // The current stage is the one after the last finished stage, not the first unfinished one: in
  // the second row c is finished, so d is current although b is not done. If all are finished the
  // last one counts, if none is the first, and without stages the name is empty.
  test.each([
    [[true, true, false, false], 'c'],
    [[true, false, true, null], 'd'],
    [[true, true], 'b'],
    [[false, false], 'a'],
    [[], ''],
  ])('whose stages are finished as in %j is at the stage "%s"', (finished, name) => {
    const model = new BuildingSiteDetailVM(1, '');
    const types = finished.map((finish, index) => ({ finish, name: 'abcd'[index] }));
    // Setting the entity directly avoids a request, as the name depends only on the stages.
    model.entity = BuildingSiteDataEntity.fromJson({ projectReport: { types } });
    expect(model.currentStageName).toBe(name);
  });

  // Site 1 is live and has no recordings, site 2 has three recordings, and 99 does not exist. In
  // the suffix %7C is an encoded vertical bar; for the missing site the part after the 6 stays
  // empty.
  test.each([
    [1, true, 0, '6%7C1024%7C%7C'],
    [2, false, 3, '6%7C1025%7C%7C'],
    [99, false, 0, '6%7C%7C%7C'],
  ])('number %i loads, or fails without a toast if it is missing', async (id, isLive, videoCount, origin) => {
    const model = new BuildingSiteDetailVM(id, '');
    await model.getDetailData();
    expect([model.error, model.isLive, model.videos.length, model.bookingSuffix]).toEqual([
      id === 99,
      isLive,
      videoCount,
      `&originType=${origin}`,
    ]);
    expect(refusal).not.toHaveBeenCalled();
  });

  test('one timer reports to analytics how long the user stays, and stops when the page closes', () => {
    jest.useFakeTimers();
    const model = new BuildingSiteDetailVM(7, '');
    model.enter();
    // Starting again replaces the running interval, so the second start must not double the
    // reports.
    model.presence.start();
    // At 3.5 seconds one report has been sent, at 3. If the timer survived dispose(), the 9
    // seconds that follow would add three more, at 6, 9 and 12.
    jest.advanceTimersByTime(3500);
    model.dispose();
    jest.advanceTimersByTime(9000);
    expect(track.mock.calls).toEqual([
      ['constructionSiteDetails', { constructionId_var: '7' }],
      ['constructionSiteDetailsTime', { duration_var: '3', constructionId_var: '7' }],
    ]);
  });

  test('shows a toast when the configuration with the booking page fails to load', async () => {
    await sandbox.spoil({ path: '/app/common/open/config', status: 503 });
    expect(await new BuildingSiteDetailVM(1, '').getCommonConfig()).toBeNull();
    expect(refusal).toHaveBeenCalledTimes(1);
  });

  test('warns of mobile data once, even if the phone loses the Wi-Fi only later', async () => {
    const current = jest.spyOn(connectivity, 'current').mockResolvedValue('wifi');
    const model = new BuildingSiteDetailVM(1, '');
    // A check on Wi-Fi must not use up the single warning.
    await model.checkMobileNet();
    expect(toast).not.toHaveBeenCalled();
    current.mockResolvedValue('mobile');
    // The two checks overlap, so this also covers a second call that starts before the first has
    // its answer.
    await Promise.all([model.checkMobileNet(), model.checkMobileNet()]);
    // clearAllMocks() would keep the mocked connection for later tests, so it is restored by hand.
    current.mockRestore();
    expect(toast.mock.calls).toEqual([['当前为非Wifi环境，请注意流量消耗']]);
  });
});
