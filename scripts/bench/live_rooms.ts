import { button } from '../../e2e/finders';
import { anchor, enterRoom, swipeOn } from '../../e2e/live_room';
import type { Phone } from '../../e2e/phone';
import type { Measure } from '../bench';
import { LONGEST_TASK, watchTasks } from '../task_watcher';

const MOST_ROWS = 40;
const ROOMS = Array.from({ length: 27 }, (_, index) => 88001 + index);
const SWIPES = 50;
/** In milliseconds: longer than the interval of the heartbeats, so that each running one is seen. */
const BEAT = 3500;

/** Receives 200 messages a second for half a minute, while the user taps "like". */
export const benchBusyChat: Measure = async (_page, _address, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  const { page } = anna;
  await enterRoom(anna);
  await page.waitForTimeout(2000);
  await page.evaluate(`{
    window.mostRows = 0;
    setInterval(() => {
      mostRows = Math.max(mostRows, document.querySelectorAll('[data-testid="live row"]').length);
    }, 100);
  }`);
  const longestTask = await watchTasks(page);
  const like = (await button(anna, '点赞').boundingBox())!;
  let isOver = false;
  const flood = anchor(anna, { flood: { perSecond: 200, seconds: 30 } }).finally(() => (isOver = true));
  while (!isOver) {
    await page.touchscreen.tap(like.x + like.width / 2, like.y + like.height / 2);
    await page.waitForTimeout(150);
  }
  await flood;
  await anna.see(/ 6000$/);
  return {
    'longest task in a flood, ms': [await longestTask(), LONGEST_TASK],
    'rows mounted': [await page.evaluate<number>('mostRows'), MOST_ROWS],
  };
};

/** Checks what still runs after 50 rooms, and after the last one was closed. */
export const benchManyRooms: Measure = async (_page, _address, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  const { page } = anna;
  for (const roomId of ROOMS) await anna.sandbox('live', { roomId, living: true });
  await enterRoom(anna);
  const entries = () =>
    page.evaluate<number>(`channels.calls.filter(it => it.args.eventId === 'enterLive').length`);
  for (let count = 1; count <= SWIPES; count++) {
    await swipeOn(anna);
    await anna.until(async () => (await entries()) > count);
  }
  await page.getByText('加载中...').waitFor({ state: 'detached' });
  const open = await whatRuns(anna);
  await button(anna, '退出直播间').tap();
  await button(anna, '关闭直播小窗').tap();
  const closed = await whatRuns(anna);

  // Both a smaller and a larger number is an error.
  const figures = (when: string, found: Record<string, number>, wanted: number) =>
    Object.entries(found).map(([name, count]) => [
      `${when}: ${name}, difference from ${wanted}`,
      [Math.abs(count - wanted), 0],
    ]);
  return Object.fromEntries([...figures('50 rooms on', open, 1), ...figures('all closed', closed, 0)]);
};

async function whatRuns(phone: Phone) {
  const look = () => Promise.all(ROOMS.map(roomId => anchor(phone, { roomId })));
  await phone.page.waitForTimeout(1000);
  const before = await look();
  await phone.page.waitForTimeout(BEAT);
  const rooms = await look();
  const beats = (index: number, of = rooms) => JSON.stringify(of[index]!.heartbeats);
  return {
    // Muted players do not count: the home page below has a muted preview.
    players: await phone.page.evaluate<number>(
      `[...document.querySelectorAll('video')].filter(it => !it.muted).length`,
    ),
    heartbeats: rooms.filter((_, index) => beats(index) !== beats(index, before)).length,
    groups: rooms.filter(it => it.viewers.length).length,
  };
}
