/*
 * Checks the building sites: their order by distance, the live cameras and the recordings. What
 * plays is not judged by the picture: camera journeys read the log of native calls and the texts
 * on the player, recording journeys a summary of the page's videos. Covering pages, back presses
 * and late replies are mixed in, because a stream has to start, stop and fall silent along with
 * the page that shows it. Position, fake wake lock and video watcher are set up before the page
 * opens.
 */
import assert from 'node:assert/strict';

import { journey } from './harness';
import type { Phone } from './phone';
import { watchVideos } from './videos';

/**
 * The part of a logged native call that these journeys read. Both arguments are optional, as they
 * depend on the method.
 */
interface Call {
  method: string;
  args: { deviceSerial?: string; eventId?: string };
}

const press = (phone: Phone, label: string) => phone.page.getByLabel(label, { exact: true }).last().tap();
const calls = (phone: Phone) => phone.page.evaluate<Call[]>('channels.calls');
/**
 * Reduces the log to the order of starts and stops: a start gives the camera's serial number, a
 * release without one gives "release". One switch of cameras reads S1001, release, S1003.
 */
const streams = async (phone: Phone) =>
  (await calls(phone))
    .filter(it => ['startToPlay', 'release'].includes(it.method))
    .map(it => it.args.deviceSerial ?? 'release');

/**
 * Grants the permission along with the position, so that the browser hands it out without a
 * prompt.
 */
async function placeIn(phone: Phone, latitude: number, longitude: number) {
  await phone.page.context().grantPermissions(['geolocation']);
  await phone.page.context().setGeolocation({ latitude, longitude });
}

const standsFirst = (phone: Phone, name: string) =>
  phone.until(async () => {
    // boundingBox() gives null for an element that is not visible, which counts as "not yet" and
    // keeps the wait going. The limits describe the upper left corner of the screen.
    const box = await phone.page.getByText(name).boundingBox();
    return box && box.x < 100 && box.y < 300;
  }, `${name} at the top`);

journey(
  'the nearest site is the first one after the user has switched on the location service',
  { user: 'anna' },
  async phone => {
    // The inner quotes belong to the value: it is pasted into source text, once as an object key
    // and once as an index.
    const SERVICE = `'location_service_check/checkLocationIsOpen'`;
    const resume = () =>
      phone.page.evaluate(`for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      Object.defineProperty(document, 'hidden', { value: state === 'hidden', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }`);
    await placeIn(phone, 29.87, 121.55);
    // Runs before the page's own scripts, so the first check of the app already finds the location
    // service switched off.
    await phone.page.addInitScript(`window.channels = { rules: { ${SERVICE}: { answer: false } } }`);
    await phone.open('/buildingSiteListPage');
    await phone.see('前往开启');
    // Without the service the list keeps another order, although the browser would give a position
    // near the other site.
    await standsFirst(phone, '翠苑新村');

    // A return with the service still off must keep the prompt, which the next line taps.
    await resume();
    await phone.tap('前往开启');
    await phone.page.getByText('前往开启').waitFor({ state: 'detached' });
    // Without the rule the check no longer answers false, as if the user had switched the service
    // on in the settings.
    await phone.page.evaluate(`delete channels.rules[${SERVICE}]`);
    await resume();
    await standsFirst(phone, '月湖琴桥');
  },
);

journey(
  'a camera keeps its stream in full screen, keeps the screen awake, and is muted while a page covers it',
  { user: 'anna' },
  async phone => {
    // Headless browsers have no wake lock: this fakes one, and counts its holders.
    await phone.page.addInitScript(`
      window.holders = 0;
      const request = async () => (holders++, { release: async () => holders-- });
      Object.defineProperty(navigator, 'wakeLock', { value: { request } });`);
    await phone.open('/buildingSiteDetailPage');
    await phone.see(/S1001 .*声音关/);
    await phone.page.waitForFunction('holders === 1');
    await press(phone, '摄像头 3');
    await phone.see(/S1003 .*声音关/);
    await press(phone, '打开声音');
    await press(phone, '全屏');
    await phone.page.getByLabel('退出全屏').waitFor();
    // The first back press leaves full screen only; the page and its stream stay.
    await phone.page.goBack();
    await phone.page.getByLabel('全屏', { exact: true }).waitFor();
    await phone.see(/S1003 .*声音开/);
    // The exact list shows that entering and leaving full screen neither released the stream nor
    // started it again.
    assert.deepEqual(await streams(phone), ['S1001', 'release', 'S1003']);

    await phone.tap('预定施工服务');
    const booking = phone.page.frameLocator('iframe');
    await booking.getByText('立即预定').waitFor();
    // %7C is an encoded "|", so originType reads "6|1024||".
    assert.match((await phone.requests('buy.html'))[0]!.url, /skuId=71&originType=6%7C1024%7C%7C/);
    // Waits for attached and not for visible, as the booking page lies over the player.
    await phone.page.getByText(/S1003 .*声音关/).waitFor({ state: 'attached' });
    await booking.getByLabel('返回').tap();
    await phone.see(/S1003 .*声音开/);

    await press(phone, '返回');
    // Closing the page adds a fourth entry to the three above, and the wake lock has to be given
    // back too.
    await phone.until(async () => (await streams(phone)).length === 4);
    await phone.page.waitForFunction('holders === 0');
  },
);

journey(
  'an offline camera can be retried, and a site that is closed while it loads starts no camera',
  { user: 'anna' },
  async phone => {
    await phone.open('/buildingSiteListPage');
    await phone.spoil({ path: '/app/constructLive/1', delay: 1500 });
    await phone.tap('翠苑新村');
    // The logged event shows that the page has opened, while the delayed reply still keeps it from
    // knowing its cameras.
    await phone.until(async () =>
      (await calls(phone)).some(it => it.args.eventId === 'constructionSiteDetails'),
    );
    await phone.page.goBack();

    await phone.tap('桂花城');
    await phone.see(/S6001/);
    await press(phone, '摄像头 2');
    await phone.see('刷新重试');
    // Puts the camera online on the server first, so that the retry finds a changed state.
    await phone.sandbox('camera', { serialNo: 'S6002', isOnline: true });
    await phone.tap('刷新重试');
    await phone.see(/S6002 .*声音关/);
    // Checked at the end, to give the late reply for the closed site time to arrive and do harm.
    assert.ok(!(await streams(phone)).includes('S1001'));
  },
);

journey(
  'a recording that fails to load can be retried, and pauses while the progress page covers it',
  { user: 'anna' },
  async phone => {
    const films = await watchVideos(phone.page);
    phone.expectError(/status of 404/);
    await phone.spoil({ path: '/storage/sites/walls.mp4', status: 404 });
    await phone.open('/buildingSiteListPage');
    await phone.tap('春江郦城');
    await phone.page.getByLabel('视频无法播放，重试').waitFor();
    // Replaces the 404 rule for this path by one without a fault, so the retry gets the film.
    await phone.spoil({ path: '/storage/sites/walls.mp4' });
    await press(phone, '视频无法播放，重试');
    await phone.until(async () => (await films()) === 'walls plays');

    // Wheel events go to the element under the mouse, so the pointer has to be over the recordings
    // first.
    await phone.page.mouse.move(200, 80);
    await phone.page.mouse.wheel(120, 0);
    await phone.see('2/3');
    await phone.until(async () => (await films()) === 'pipes plays');

    await phone.tap('拆改工程');
    // The recording below has to stand still while the progress page plays a film of its own.
    await phone.until(async () => (await films()) === 'pipes still, walls plays');
    assert.equal(await phone.page.getByLabel('服务群').count(), 0);
    await press(phone, '返回');
    // Closing the progress page removes its film and leaves the recording paused; it does not
    // start again by itself.
    await phone.until(async () => (await films()) === 'pipes still');
    await press(phone, '返回');
    await phone.until(async () => (await films()) === '');
  },
);
