import { COUNTER, viewsDrawnDuring } from '../draw_counter.ts';
import { fling } from '../fling.mjs';
import { LONGEST_TASK, watchTasks } from '../task_watcher.ts';

const ROOMS = 12;
const PHOTOS = 15;
/** Scrolling may render two components: the title bar's background, which fades in, and the view that contains it. */
const MOST_REDRAWN = 2;

/** Flings through a house's dashboard with many expanded rooms, and back to its top. */
export async function benchDigitalHome(_page, _address, turnOn) {
  const phone = await turnOn({ user: 'anna' });
  const { page } = phone;
  await page.addInitScript(COUNTER);
  await page.route('**/queryRoomInfoByEstateId/*', async route => {
    const response = await route.fetch();
    const json = await response.json();
    const [room] = json.data;
    const attachFiles = room.attachFiles.slice(0, PHOTOS);
    json.data = Array.from({ length: ROOMS }, (_, id) => ({ ...room, id, attachFiles }));
    await route.fulfill({ response, json });
  });
  await phone.open('/digitalHomeDetailPage');
  for (let room = 0; room < ROOMS; room++) await page.getByText('下拉展开').first().tap();
  await page.getByText('改造计划').scrollIntoViewIfNeeded();

  const devTools = await page.context().newCDPSession(page);
  const opacity = () =>
    page.getByTestId('title-background').evaluate(it => Number(getComputedStyle(it).opacity));
  const downAndUp = async () => {
    for (let i = 0; i < 8; i++) await fling(devTools, page, -1);
    const below = await opacity();
    await page.waitForTimeout(2500);
    // By the mouse wheel, since a finger at the top would pull to refresh.
    await page.mouse.move(180, 400);
    await page.mouse.wheel(0, -20_000);
    await page.waitForTimeout(1500);
    return { below, atTop: await opacity() };
  };
  // A first round, which is not measured: each photo renders once more when it has loaded.
  await downAndUp();
  const longestTask = await watchTasks(page);
  let below, atTop;
  const redrawn = await viewsDrawnDuring(page, 'DigitalHomeDetailPage', async () => {
    ({ below, atTop } = await downAndUp());
  });
  return {
    'components rendered by scrolling': [redrawn, MOST_REDRAWN],
    'title bar transparency, far down': [1 - below, 0],
    'title bar opacity back at the top': [atTop, 0],
    'longest task, ms': [await longestTask(), LONGEST_TASK],
  };
}
