/*
 * Tests calls between browser windows by checking that sound and pictures really arrive, not just
 * that the pages look right. `WATCHER` wraps the browser's classes for connections, sounds and
 * microphones and stores what they create in globals of the window, which the helpers read with
 * `read`. It must be added before the app is opened, which `start` does; journeys that open a page
 * themselves add it by hand. Most journeys then dial, answer, check the media and finish with
 * `isQuiet`, which proves that nothing was left running.
 */
import assert from 'node:assert/strict';

import { button } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const STAFF = { user: 'designer', role: 'staff' } as const;
/**
 * The ids as they appear in the test ids of the pictures, such as "video brask_1001".
 */
const [ANNA, DESIGNER] = ['brask_1001', 'brask_3001'];

/** Records the connections, devices and sounds of a browser window. */
const WATCHER = `
  Object.assign(window, { connections: [], negotiations: 0, tracks: [], sounds: [] });
  window.RTCPeerConnection = class extends RTCPeerConnection {
    constructor(options) { super(options); connections.push(this); }
    setLocalDescription(...args) { negotiations++; return super.setLocalDescription(...args); }
  };
  window.Audio = class extends Audio {
    constructor(...source) { super(...source); sounds.push(this); }
  };
  const capture = navigator.mediaDevices?.getUserMedia;
  if (capture) navigator.mediaDevices.getUserMedia = async function (wish) {
    const stream = await capture.call(this, wish);
    tracks.push(...stream.getTracks());
    return stream;
  };
  window.received = async (kind, name) =>
    [...((await connections.at(-1)?.getStats()) ?? new Map()).values()]
      .find(it => it.type === 'inbound-rtp' && it.kind === kind)?.[name] ?? 0;`;

/**
 * Takes the script as a string, so that it can name globals such as `sounds`, which TypeScript
 * does not know.
 */
const read = <T>(phone: Phone, script: string) => phone.page.evaluate<T>(script);
/**
 * The ringtone is recognised by its loop; the other side's voice and short tones do not count.
 */
const isRinging = (phone: Phone) => read(phone, 'sounds.some(it => it.loop && !it.paused)');
const commands = (phone: Phone, method: string) =>
  read(
    phone,
    `channels.calls.filter(it => it.channel === 'trtc_plugin' && it.method === '${method}').length`,
  );

/** Starts the app, waits until it can receive calls, and opens a chat by tapping `rows` one after the other. */
async function start(phone: Phone, ...rows: string[]) {
  // An init script takes effect with the next page load, so this must come before `open`.
  await phone.page.addInitScript(WATCHER);
  await phone.open();
  await phone.tap('消息');
  await phone.see('私聊');
  for (const row of rows) {
    // The pattern is anchored, so a row that merely contains the name does not match. The wait
    // avoids a tap on a row that is still moving.
    await phone.atRest(new RegExp(`^${row}$`));
    await phone.tap(row);
  }
}

async function dial(phone: Phone, kind: string) {
  await button(phone, '通话').tap();
  await phone.atRest(kind);
  await phone.tap(kind);
}

/**
 * These counters grow as long as media arrives, so a rise after the first reading proves that it
 * flows now: 40 decoded frames must become at least 41. The wrapper returns 0 if there is no
 * connection or no such stream yet.
 */
async function receives(phone: Phone, kind: string, counter: string) {
  const count = () => read<number>(phone, `received('${kind}', '${counter}')`);
  const before = await count();
  await phone.until(async () => (await count()) > before, `more ${counter}`);
}

/**
 * The width tells which place the picture has: 375 fills the window, 112 is the small picture on
 * the call page, 81 the floating window. A difference below 3 is accepted. The width is passed as
 * an argument because `isPlaying` runs in the page and cannot see the variables of this function.
 */
async function shows(phone: Phone, userId: string, width: number) {
  const video = phone.page.getByTestId(`video ${userId}`).last().locator('video');
  const isPlaying = (it: HTMLVideoElement, wanted: number) =>
    it.videoWidth > 0 && it.currentTime > 0 && Math.abs(it.clientWidth - wanted) < 3;
  await phone.until(() => video.evaluate(isPlaying, width), `the picture of ${userId}`);
}

/** Waits until the call has left no page, floating window, sound, device or connection. */
async function isQuiet(phone: Phone) {
  // "收起" belongs to the page of the call and "返回通话" to its floating window. Afterwards, a sound
  // may still play if it neither loops nor carries a stream, as a short tone does. Empty lists
  // pass too, for example when a window never opened a microphone.
  for (const name of ['收起', '返回通话']) await button(phone, name).waitFor({ state: 'detached' });
  await phone.until(() =>
    read(
      phone,
      `sounds.every(it => it.paused || !(it.loop || it.srcObject)) && tracks.every(it => it.readyState === 'ended')
        && connections.every(it => it.connectionState === 'closed')`,
    ),
  );
}

journey(
  'two users see and hear each other in a video call, also in its floating window',
  STAFF,
  async (lin, turnOn) => {
    const anna = await turnOn({ user: 'anna' });
    await Promise.all([start(lin, '私聊', '安娜'), start(anna)]);
    await dial(lin, '视频通话');
    await shows(lin, DESIGNER, 375);
    await anna.see('邀请您进行视频通话');
    await anna.until(() => isRinging(anna));
    await button(anna, '接听').tap();

    for (const phone of [anna, lin]) {
      await receives(phone, 'video', 'framesDecoded');
      await receives(phone, 'audio', 'totalAudioEnergy');
      // Checked after media has arrived, when the ringtone must have given way to the call.
      assert.equal(await isRinging(phone), false);
    }
    await shows(anna, DESIGNER, 375);
    // Swaps the two pictures: Anna's own grows to the full 375, and the other one shrinks to 112.
    await button(anna, '切换画面').tap();
    await shows(anna, ANNA, 375);
    await shows(anna, DESIGNER, 112);
    await button(anna, '静音').tap();
    // Muting must remove the sound at the other side, so no sound in Lin's window may have a
    // stream attached.
    await lin.until(() => read(lin, 'sounds.every(it => !it.srcObject)'));

    await button(anna, '收起').tap();
    await anna.tap('我的');
    await shows(anna, DESIGNER, 81);
    await receives(lin, 'video', 'framesDecoded');
    await button(anna, '返回通话').tap();
    await shows(anna, ANNA, 375);
    await button(anna, '静音').tap();
    await anna.see('静音已关闭');
    await receives(lin, 'audio', 'totalAudioEnergy');
    // Swapping pictures, minimising and muting must all work within the running call: one room
    // entry, one connection and one negotiation.
    assert.equal(await commands(anna, 'enterRoom'), 1);
    assert.deepEqual(await read(anna, '[connections.length, negotiations]'), [1, 1]);

    // The sound returns after a reconnect.
    await anna.sandbox('room', { user: 'anna', cut: 0 });
    await anna.see('连接已恢复...');
    // `received` reads the newest connection. Without this wait, the first reading could come from
    // the old one, and the new counter, which starts at 0, would first have to overtake it.
    await lin.until(() => read(lin, 'connections.length === 2'));
    await receives(lin, 'audio', 'totalAudioEnergy');

    await button(anna, '取消').tap();
    await Promise.all([isQuiet(anna), isQuiet(lin)]);

    // The next call works at once. Anna refuses it.
    await dial(lin, '语音通话');
    await anna.see('邀请您进行语音通话');
    await button(anna, '挂断').tap();
    await lin.see('对方已拒绝,请稍后再试');
    await Promise.all([isQuiet(anna), isQuiet(lin)]);
  },
);

journey(
  'a second caller is told that the user is busy, and a log-out ends the call',
  { user: 'anna' },
  async (anna, turnOn) => {
    const lin = await turnOn(STAFF);
    // This call is already ringing when Anna starts the app.
    await anna.sandbox('call', { user: 'anna', from: 'staff', video: true });
    // Anna does not go through `start`, since the ringing call comes up before she could open the
    // list of chats.
    await anna.page.addInitScript(WATCHER);
    await Promise.all([anna.open(), start(lin, '私聊', '安娜')]);
    // If entering the room fails, the call can be answered again.
    await anna.sandbox('room', { user: 'anna', refuse: -3301 });
    await button(anna, '接听').tap();
    await anna.see('进入房间失败，错误码-3301');
    await button(anna, '接听').tap();
    await shows(anna, 'brask_2001', 375);

    await dial(lin, '语音通话');
    await lin.see('当前通话已被占用，请稍后再试〜');
    await anna.page.goBack();
    // This button can be tapped only if "back" has not closed the call.
    await button(anna, '收起').tap();
    await anna.tap('我的');
    // The end of the call reloads the list of chats, which gets a 401 if the log-out ends the session first.
    anna.expectError(/401.*chatgroup/);
    await anna.logOut();
    await isQuiet(anna);
    // Lin now keeps waiting for an answer instead of hearing that Anna is busy, so the log-out has
    // freed her.
    await dial(lin, '语音通话');
    await lin.see('正在等待对方接受邀请');
    await button(lin, '取消').tap();
    await lin.see('通话已取消');
    await isQuiet(lin);
  },
);

journey(
  'the user calls a member of a group, and the call ends when that member’s app is closed',
  STAFF,
  async (lin, turnOn) => {
    const anna = await turnOn({ user: 'anna' });
    await lin.page.addInitScript(WATCHER);
    await Promise.all([lin.open('/im_rtc/imRtcSelectMemberPage'), start(anna)]);
    await lin.see('已选成员(1人)');
    // The caller counts as the first member, and a call with nobody else cannot be confirmed.
    assert.equal(await button(lin, '确定').isDisabled(), true);
    await lin.page.getByRole('radio', { checked: false }).first().tap();
    await lin.see('已选成员(2人)');
    await lin.tap('确定');
    await button(anna, '接听').tap();
    await lin.see('通话中');
    await button(lin, '收起').tap();
    await button(lin, '返回通话').getByText('通话中').waitFor();
    // Leaves the app without hanging up, so Lin's side has to notice the loss by itself.
    await anna.page.goto('about:blank');
    await lin.see('已挂断');
    await isQuiet(lin);
  },
);

// A tablet in portrait: wider windows show the app in the frame of a phone.
const TABLET = { user: 'anna', width: 600, height: 800 };

journey(
  'on a tablet, a voice call is minimised, and ended by the word below its button',
  TABLET,
  async anna => {
    await anna.page.addInitScript(WATCHER);
    await anna.open('/im_rtc/otoAudioLaunchPage');
    await button(anna, '收起').tap();
    await button(anna, '返回通话').tap();
    // Taps the text, whereas `button` would look for the control by its accessible name.
    await anna.tap('取消');
    await anna.see('通话已取消');
    await isQuiet(anna);
  },
);

journey('a call that ended during an outage stops ringing afterwards', { user: 'anna' }, async anna => {
  await start(anna);
  await anna.sandbox('call', { user: 'anna', from: 'designer' });
  await anna.until(() => isRinging(anna));
  // The connection is cut before the call ends, so the app cannot learn of the end at that moment
  // and must find out after the outage.
  await anna.sandbox('im', { user: 'anna', cut: 1000 });
  await anna.sandbox('call', { user: 'anna', end: true });
  await isQuiet(anna);
});
