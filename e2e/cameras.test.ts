/*
 * Tests live cameras, their steering, voice messages and albums. Two sources are compared: what
 * the page shows, and the calls that reached the camera's SDK, which `orders` reads from a log in
 * the page. `phone.sandbox('camera', …)` changes the state of a camera from outside, such as its
 * connection or its token, while the app is in use. `hold` keeps a finger down across several
 * steps, so that a failure can happen during a touch, and `comeBack` imitates a return from the
 * background.
 */
import assert from 'node:assert/strict';

import { button, gone } from './finders';
import { restingPlace } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';

/** The methods that the app has called on the camera's SDK. Calls of `setDirection` are named "turn" or "stop". */
async function orders({ page }: Phone) {
  const calls =
    await page.evaluate<{ channel: string; method: string; args: { stop?: boolean } }[]>('channels.calls');
  // The log also holds calls of other plugins, hence the filter. A `setDirection` with `stop:
  // true` becomes "stop", and one without it "turn".
  return calls
    .filter(it => it.channel === 'ezviz_plugin')
    .map(({ method, args }) => (method === 'setDirection' ? (args.stop ? 'stop' : 'turn') : method));
}

/** Holds a finger on a button until the returned function is called. */
async function hold(phone: Phone, name: string) {
  // The position is taken once the button rests, because raw touch events go to a point of the
  // window and not to an element.
  const { x, y, width, height } = await restingPlace(button(phone, name));
  const devTools = await phone.page.context().newCDPSession(phone.page);
  await devTools.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: x + width / 2, y: y + height / 2 }],
  });
  // The list of points is empty since no finger is left on the screen after an end or a cancel.
  return (type: 'touchEnd' | 'touchCancel' = 'touchEnd') =>
    devTools.send('Input.dispatchTouchEvent', { type, touchPoints: [] });
}

/** Sends the app to the background and opens it again. */
const comeBack = ({ page }: Phone) =>
  page.evaluate(`for (const state of ['hidden', 'visible']) {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }`);

journey('a camera is bound from the list of devices', { user: 'anna' }, async phone => {
  await phone.open();
  await phone.tap('我的设备');
  await phone.tap('主卧');
  await phone.page.frameLocator('iframe').getByText('立即绑定').tap();
  await phone.see('绑定成功');
  await phone.see(/^主卧.*在线$/);
  await phone.tap('主卧');
  await phone.see(/A2005 .*声音开/);
});

journey(
  'the camera stops turning when the touch ends or is cancelled, the stream fails or the page closes',
  { user: 'anna' },
  async phone => {
    // Calls about sound are dropped, since they would interrupt the sequence of turns that is
    // compared below.
    const turns = async () => (await orders(phone)).filter(it => !it.endsWith('Sound')).join(' ');
    await phone.open('/deviceDetail');
    let lift = await hold(phone, '向右');
    // Matches once the first angle has two digits and the second is still 0, for example "方向 12°,
    // 0°". The finger therefore stays down until the camera has really moved.
    await phone.see(/方向 [1-9]\d°, 0°/);
    await lift();
    lift = await hold(phone, '向上');
    await phone.see(/方向 \d+°, [1-9]\d?°/);
    await lift('touchCancel');

    // The stream fails while the finger is down, which must stop the camera. The later `lift` must
    // not add a second "stop", or the sequence at the end would differ.
    lift = await hold(phone, '向左');
    await phone.sandbox('camera', { serialNo: 'A2001', isOnline: false });
    await phone.see('刷新重试');
    await lift();
    await phone.sandbox('camera', { serialNo: 'A2001', isOnline: true });
    await phone.tap('刷新重试');

    // This finger is never lifted, so the last "stop" can come only from closing the page.
    await hold(phone, '向下');
    await phone.until(async () => (await turns()).endsWith('startToPlay turn'));
    await phone.page.goBack();
    await phone.until(async () => (await turns()).endsWith('release'));
    // Four touches give four pairs of "turn" and "stop". "startToPlay" occurs twice because of the
    // retry, and the camera is stopped before it is released.
    assert.equal(await turns(), 'startToPlay turn stop turn stop turn stop startToPlay turn stop release');
  },
);

journey(
  'a voice message is sent and played at the camera, but not if the touch is cancelled or the stream fails',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    // Keeps the microphone's tracks, and notes in `heard` how far an mp3 has played. Calls still
    // go to the browser's own functions, so recording and playback stay real.
    await page.addInitScript(`
    window.tracks = [];
      window.heard = 0;
      const play = Audio.prototype.play;
      Audio.prototype.play = function () {
        if (this.src.endsWith('.mp3')) this.ontimeupdate = () => (heard = this.currentTime);
        return play.call(this);
      };
    const devices = navigator.mediaDevices ?? {};
    const open = devices.getUserMedia?.bind(devices);
    devices.getUserMedia = it => open(it).then(stream => (tracks.push(...stream.getTracks()), stream));`);
    const isListening = () => page.evaluate<boolean>(`tracks.some(it => it.readyState === 'live')`);
    // Presses the button and returns the function that lifts the finger, so each caller decides
    // how the touch ends. The timer must show at least 3, which makes the recording long enough
    // for the check of its size.
    const speak = async () => {
      const lift = await hold(phone, '按住说话');
      await page
        .getByRole('timer')
        .getByText(/^([3-9]|\d\d)$/)
        .waitFor();
      assert.ok(await isListening());
      return lift;
    };
    await phone.open('/deviceDetail');
    // The second pair of parentheses calls the returned function, which lifts the finger and
    // thereby sends the message.
    await (
      await speak()
    )();
    await phone.see('语音发送成功');
    // The app sends an address with the placeholder `{storage}`. The address of the upload request
    // takes its place, so that the recording can be fetched and examined.
    const { audioUrl } = (await phone.requests('sendAudio'))[0]!.body as { audioUrl: string };
    const storage = (await phone.requests('/storage/')).find(it => it.method === 'POST')!.url;
    const voice = Buffer.from(await (await fetch(audioUrl.replace('{storage}', storage))).arrayBuffer());
    // "RIFF" is the start of a WAV file. The minimum length rules out a file that has a header but
    // hardly any sound.
    assert.ok(voice.toString('latin1', 0, 4) === 'RIFF' && voice.length > 32_000);
    await phone.see('现场正在播放语音');
    await page.waitForFunction('heard > 1');
    await gone(phone, '现场正在播放语音');

    const lift = await speak();
    await lift('touchCancel');
    await phone.until(async () => !(await isListening()));

    // The returned function is ignored: the finger stays down, and the failing stream has to
    // switch off the microphone.
    await speak();
    await phone.sandbox('camera', { serialNo: 'A2001', isOnline: false });
    await phone.see('刷新重试');
    await phone.until(async () => !(await isListening()));
    // One request in total, from the first message; neither the cancelled nor the interrupted one
    // was sent.
    assert.equal((await phone.requests('sendAudio')).length, 1);
  },
);

journey(
  'a camera keeps its stream in full screen, and is muted while the album covers it',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    await phone.open('/deviceDetail');
    await button(phone, '全屏').tap();
    await button(phone, '退出全屏').waitFor();
    // The first "back" leaves full screen only, so the page with "按住说话" must still be there.
    await page.goBack();
    await phone.see('按住说话');
    await phone.tap('相册');
    await page.getByText('共50张').tap();
    // A length of 0 counts as false, so `until` goes on asking until the first request is there.
    await phone.until(async () => (await phone.requests('/photos')).length);
    await phone.atRest(/^\d{4}-\d\d-\d\d$/);
    // A single drag may not reach far enough, so it is repeated until the list asks for its third
    // page.
    await phone.until(async () => {
      await phone.drag(700, 200);
      return (await phone.requests('page=3&rows=21')).length;
    });
    // A single "startToPlay" shows that full screen did not restart the stream, and "closeSound"
    // comes from opening the album.
    assert.deepEqual(await orders(phone), ['startToPlay', 'closeSound']);
    // A click, since a tap might only stop the list's momentum scrolling.
    await button(phone, '返回').click();
    // Both pages have a button "返回". Without this wait, the next tap could hit the page that is
    // just closing.
    await page.getByText(/^\d{4}-\d\d-\d\d$/).waitFor({ state: 'detached' });
    await button(phone, '返回').tap();
    await phone.see(/声音开/);
  },
);

for (const [name, route, serialNo] of [
  ["the user's own camera", '/deviceDetail', 'A2001'],
  ['the camera of a building site', '/buildingSiteDetailPage', 'S1001'],
] as const)
  journey(`${name} plays again after its access token has expired`, { user: 'anna' }, async phone => {
    const isPlaying = new RegExp(`${serialNo} .*声音`);
    await phone.open(route);
    await phone.see(isPlaying);
    // Must be announced before the token changes, since the refused request follows from that
    // change.
    phone.expectError(/status of 403/);
    await phone.sandbox('camera', { serialNo, token: 'of today' });
    await phone.tap('刷新重试');
    await phone.see(isPlaying);
  });

journey(
  "the user's camera stays off after a login on another phone, even after a return to the app",
  { user: 'anna' },
  async phone => {
    await phone.open('/deviceDetail');
    await phone.see(/A2001 .*声音开/);
    await phone.sandbox('im', { user: 'anna', notice: { name: 'onKickedOffline' } });
    await phone.see('您的账号已在其他设备登录');
    await comeBack(phone);
    // No second "startToPlay" may follow the release, although `comeBack` has just told the page
    // that it is visible again.
    assert.deepEqual(
      (await orders(phone)).filter(it => !it.endsWith('Sound')),
      ['startToPlay', 'release'],
    );
  },
);

journey(
  'a camera that is online again is listed as online after a return to the app, and plays even from a stale list',
  { user: 'anna' },
  async phone => {
    const plug = (isOnline: boolean) => phone.sandbox('camera', { serialNo: 'A2001', isOnline });
    await plug(false);
    await phone.open('/myDevice');
    await phone.see(/^客厅.*离线$/);
    await plug(true);
    await comeBack(phone);
    await phone.see(/^客厅.*在线$/);

    await plug(false);
    await comeBack(phone);
    await phone.see(/^客厅.*离线$/);
    // There is no `comeBack` after this change, so the list still says offline when the camera is
    // tapped.
    await plug(true);
    await phone.tap('客厅');
    await phone.see('按住说话');
    await gone(phone, '设备离线');
  },
);

journey('an album that is open for days adds new photos after a return', { user: 'anna' }, async phone => {
  const after = (days: number) => Date.now() + days * 86_400_000;
  // The Swedish locale writes a date as year-month-day. The fixed time zone keeps the result
  // independent of the computer that runs the test.
  const tomorrow = new Date(after(1)).toLocaleDateString('sv-SE', { timeZone: 'Asia/Shanghai' });
  await phone.open('/decoration/photoAlbumPage');
  await phone.see('昨天');
  // Two days ahead, tomorrow has become yesterday: if today is the 10th, the clock moves to the
  // 12th and the photos of the 11th must appear.
  await phone.sandbox('clock', { time: after(2) });
  await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await phone.see(new RegExp(`^${tomorrow}`));
});

journey('a double tap on "保存" saves once and closes one page', { user: 'anna' }, async phone => {
  const { page } = phone;
  await phone.open('/myDevice');
  await phone.tap('厨房');
  await phone.see('摄像头暂不支持调整方向');
  await button(phone, '更多').tap();
  await phone.tap('设备名称');
  await phone.atRest('限1-40个');
  // The text is added to the existing name, and the line break must not become part of it: "厨房"
  // turns into "厨房-2".
  await page.keyboard.type('-2\n');
  // The delay keeps the first request pending while the second tap arrives; with a fast answer,
  // the page might be closed by then.
  await phone.spoil({ path: '/app/*/renameDevice', delay: 400 });
  await button(phone, '保存').dblclick();
  await phone.see('修改成功');
  await page.getByText('编辑设备名称').waitFor({ state: 'detached' });
  await phone.see(/^设备名称厨房-2$/);
  await phone.see(/^厨房-2.*在线$/);
  assert.equal((await phone.requests('renameDevice')).length, 1);
});
