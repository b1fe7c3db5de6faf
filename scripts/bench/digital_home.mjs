import { fling } from '../fling.mjs';
import { LONGEST_TASK, watchTasks } from '../task_watcher.ts';

const ROOMS = 12;
const PHOTOS = 15;
/** The fading background of the title bar, and the view that it is made of. */
const MOST_REDRAWN = 2;

/** Flings through the dashboard of a house with many unfolded rooms, and back to its top. */
export async function benchDigitalHome(_page, _address, turnOn) {
  const phone = await turnOn({ user: 'anna' });
  const { page } = phone;
  await page.addInitScript(countRedraws);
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
    // By the wheel, since a finger that reaches the top pulls to refresh.
    await page.mouse.move(180, 400);
    await page.mouse.wheel(0, -20_000);
    await page.waitForTimeout(1500);
    return { below, atTop: await opacity() };
  };
  // A photo draws itself once when it has come.
  await downAndUp();
  await page.evaluate(() => window.startCounting());
  const longestTask = await watchTasks(page);
  const { below, atTop } = await downAndUp();
  const redrawn = await page.evaluate(() => window.found());
  return {
    'views redrawn by scrolling': [redrawn, MOST_REDRAWN],
    'title bar short of opaque, far down': [1 - below, 0],
    'title bar opacity back at the top': [atTop, 0],
    'longest task, ms': [await longestTask(), LONGEST_TASK],
  };
}

/** Runs in the page: hears of React's commits as its developer tools do, and counts the views of the dashboard. */
function countRedraws() {
  const DID_RENDER = 1;
  const redrawn = new Set();
  const visit = (fiber, isInside) => {
    const inside = isInside || fiber.type?.name === 'DigitalHomeDetailPage';
    // The photo under the finger notes the touch, whether the page scrolls or not.
    const isTouched = fiber.memoizedProps?.accessibilityRole === 'button';
    if (inside && !isTouched && fiber.flags & DID_RENDER && !redrawn.has(fiber.alternate)) redrawn.add(fiber);
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child, inside);
  };
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_, root) => visit(root.current, false),
  };
  window.startCounting = () => redrawn.clear();
  window.found = () => {
    if (!redrawn.size) throw new Error('Not even the title bar was seen to be drawn');
    return redrawn.size;
  };
}
