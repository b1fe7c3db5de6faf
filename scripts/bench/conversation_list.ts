import type { Page } from 'playwright-core';

import type { Phone } from '../../e2e/phone';
import type { Measure } from '../bench';
import { LONGEST_TASK, watchTasks } from '../task_watcher';

const MOST_ROWS = 40;
const MESSAGES = 1000;

const rows = (page: Page) => page.getByTestId('conversation');

/** Measures the chats of a customer with 5,000 service groups while a thousand messages arrive in one of them. */
export const benchCustomerList: Measure = async (_page, _address, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  await openCrowd(anna, 'anna', 5000);
  return {
    'customer: longest task in a burst, ms': [await burst(anna, 'anna', 'trv_100003_1_6'), LONGEST_TASK],
    'customer: rows mounted': [await mostRows(anna), MOST_ROWS],
  };
};

/** Measures the chats of an agent with 1,000 customers who wait for a reply. */
export const benchStaffList: Measure = async (_page, _address, turnOn) => {
  const staff = await turnOn({ user: 'staff', role: 'staff' });
  await staff.page.addInitScript(`{
    const { setInterval } = window;
    window.ticks = [];
    window.setInterval = (tick, time) => (time === 60000 && ticks.push(tick), setInterval(tick, time));
  }`);
  await openCrowd(staff, 'staff', 1000);
  return {
    'staff: longest task in a burst, ms': [await burst(staff, 'staff', 'trv_100003_2_13'), LONGEST_TASK],
    'staff: longest task in the timer of each minute, ms': [await tick(staff), LONGEST_TASK],
    'staff: rows mounted': [await mostRows(staff), MOST_ROWS],
  };
};

async function openCrowd(phone: Phone, user: string, count: number) {
  await phone.sandbox('crowd', { user, count });
  await phone.open();
  await phone.page.getByRole('tab', { name: /^消息/ }).tap();
  await rows(phone.page).first().waitFor({ timeout: 60_000 });
  await phone.page.waitForTimeout(2000);
}

const burst = (phone: Phone, user: string, groupID: string) =>
  longestTask(phone.page, async () => {
    await phone.sandbox('im', {
      user,
      send: { from: 'brask_100003', groupID, text: '在吗', times: MESSAGES },
    });
    await phone.page.getByText(`在吗 ${MESSAGES}`).waitFor({ timeout: 60_000 });
  });

/** Sets the clock forward by ten hours, fires the list's timers, and returns the longest task. */
const tick = ({ page }: Phone) =>
  longestTask(page, async () => {
    await page.evaluate(`{
      const { now } = Date;
      Date.now = () => now() + 10 * 3600000;
      ticks.forEach(tick => setTimeout(tick));
    }`);
    await page
      .getByText(/10小时\d+分钟未回复/)
      .first()
      .waitFor();
  });

async function longestTask(page: Page, action: () => Promise<void>): Promise<number> {
  const longest = await watchTasks(page);
  await action();
  // Until the work that the action has started is done.
  await page.waitForTimeout(1000);
  return longest();
}

/** The highest number of rows that are mounted at once while scrolling down the list. */
async function mostRows({ page }: Phone): Promise<number> {
  let most = 0;
  await page.mouse.move(180, 500);
  for (let step = 0; step < 30; step++) {
    await page.mouse.wheel(0, 1500);
    await page.waitForTimeout(50);
    most = Math.max(most, await rows(page).count());
  }
  return most;
}
