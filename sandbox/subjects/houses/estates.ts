/*
 * Lets users list, add and change houses, including renovation plans and details of the household.
 * Access to a single house goes through `Houses`, with `toSee` for reading and `toChange` for
 * writing. Input is turned into fields by `factsOf` and `planOf`, which fail before anything is
 * stored. Answers are shaped by `shown`, which depends on who asks.
 */
import { Houses, listIn, nextId } from '../../books/houses';
import { type Call, fail } from '../../call';
import { now } from '../../clock';
import { type Estate, FAMILY_OPTIONS } from '../../seed/houses/estates';
import type { World } from '../../world';

/** The cities in which the platform has staff, by the first digits of their region ids. */
const SERVED = ['3301', '3101'];
/**
 * The position matters: `houseStructure` counts from 1, so 1 is the first name and 5 the last.
 * Zero or 6 finds nothing and is refused.
 */
const STRUCTURES = ['平层', '错层', '跃层', '复式', '别墅'];

/** The users' houses. */
export default function estates({ api, openApi, store }: World) {
  const houses = new Houses(store);

  // Sends the number of people instead of their ids; the owner is counted too, so two relatives
  // give 3.
  const shown = ({ relatives, relations: _, ...estate }: Estate, { user }: Call) => ({
    ...estate,
    relativeNum: relatives.length + 1,
    relegationType: estate.braskId === user.id ? 1 : 2,
  });

  api.get('estate/queryEstates', call => {
    const isOwnOnly = !call.bool('isNeedRelative', true);
    return houses
      .seenBy(call.user.id)
      .map(it => shown(it, call))
      .filter(it => !isOwnOnly || it.relegationType === 1);
  });
  api.get('estate/queryEstateDetail/:estateId', call =>
    shown(houses.toSee(call, call.int('estateId')), call),
  );

  api.post('estate/addEstate', call => {
    const id = nextId(houses.all);
    const fresh = { id, braskId: call.user.id, relatives: [], isLocked: false, createTime: now() };
    // Both parts are evaluated before the push, so invalid input leaves no half-filled house
    // behind.
    houses.all.push({ ...fresh, ...factsOf(call), ...planOf(call) });
    return id;
  });
  api.put('estate/updateEstate', call => {
    const estate = houses.toChange(call, call.int('id'));
    // The lock only matters to a caller who sends `checkLocked`; without it the change goes
    // through.
    if (estate.isLocked && call.bool('checkLocked', false)) fail(409, '房屋已经锁定');
    // Each part changes only if its key was sent. A part left out yields false, which
    // `Object.assign` ignores, and a failure in either part leaves the house as it was.
    Object.assign(estate, 'area' in call.body && factsOf(call), 'reformPlan' in call.body && planOf(call));
  });

  api.get('estate/queryHomeInfo', () => FAMILY_OPTIONS);
  api.put('estate/updateHomeInfo', call => {
    const estate = houses.toChange(call, call.int('estateId'));
    // Only the type is taken from the request and the rest from the offered options, so a client
    // cannot store texts of its own. An unknown type fails before `homeInfoVO` is replaced.
    const chosen = (name: string, offered: { type: number }[]) =>
      listIn<{ type: number }>(call.body, name).map(({ type }) => ({
        ...(offered.find(it => it.type === type) ?? fail(400, `参数错误: ${name}`)),
        checked: true,
      }));
    estate.homeInfoVO = {
      id: 9000 + estate.id,
      estateId: estate.id,
      customerId: call.user.id,
      liveConditionsList: chosen('liveConditions', FAMILY_OPTIONS.liveConditionsList),
      livePositionList: chosen('livePosition', FAMILY_OPTIONS.livePositionList),
      memberAgeList: chosen('memberAge', FAMILY_OPTIONS.memberAgeList),
    };
  });

  openApi.get('employee/:type/:regionId', call => ({
    isServe: SERVED.some(it => call.text('regionId').startsWith(it)),
  }));
}

function factsOf(call: Call) {
  const area = call.text('area');
  // Expects province, city and district joined by hyphens. The district may be absent and becomes
  // an empty text, but without a city the request is refused below.
  const [provinceName, cityName, areaName = ''] = area.split('-');
  const houseStructure = call.int('houseStructure');
  const insideArea = Number(call.text('insideArea'));
  if (!cityName) fail(400, '请选择城市');
  // Written as a negated range so that NaN is refused as well, since all comparisons with it are
  // false. Both 1 and 10,000 are accepted.
  if (!(insideArea >= 1 && insideArea <= 10_000)) fail(400, '房屋面积不正确');
  return {
    area,
    provinceId: call.int('provinceId'),
    provinceName,
    cityId: call.int('cityId'),
    cityName,
    areaId: call.int('areaId'),
    areaName,
    housingEstate: call.text('housingEstate') || fail(400, '请输入小区名称'),
    address: call.text('address'),
    houseStructure,
    houseStructureName: STRUCTURES[houseStructure - 1] ?? fail(400, '请选择楼型'),
    insideArea,
    roomNum: call.int('roomNum'),
    hallNum: call.int('hallNum'),
    kitchenNum: call.int('kitchenNum'),
    bathroomNum: call.int('bathroomNum'),
  };
}

/**
 * An unreadable date parses to NaN, which is falsy and leads to the failure. The day is also
 * returned as it was sent, for display.
 */
function planOf(call: Call) {
  const reformPlan = call.int('reformPlan');
  // The day counts only for plan 1; with another plan, or an empty text, both time fields become
  // null.
  const day = (reformPlan === 1 && call.text('reformTime')) || null;
  // Stores noon and not midnight, so that phones in most other time zones show the same date.
  const reformTime = day === null ? null : Date.parse(`${day}T12:00:00`) || fail(400, '参数错误: reformTime');
  return { reformPlan, reformTime, reformTimeFormat: day };
}
