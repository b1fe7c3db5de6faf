/*
 * Steps through the gallery picture by picture, waiting for the counter to show each number before
 * the next step, while an observer in the page records how many pictures are mounted at once.
 */
import { swipe } from '../../e2e/fingers';
import type { Measure } from '../bench';
import { LONGEST_TASK, watchTasks } from '../task_watcher';

const PICTURES = 200;
const BY_FINGER = 30;

/** Swipes through a whole gallery, first by finger and then by the mouse wheel. */
export const benchPhotoGallery: Measure = async (page, address) => {
  await page.goto(new URL('/#/_gallery/viewers', address).href);
  await page.getByText('两百张').tap();
  await page.getByText(`1/${PICTURES}`).waitFor();
  await page.waitForTimeout(1000);
  await page.evaluate(`
    window.pictures = 0;
    new MutationObserver(() => {
      pictures = Math.max(pictures, document.querySelectorAll('img[alt="图片"]').length);
    }).observe(document.body, { childList: true, subtree: true });
  `);
  const longestTask = await watchTasks(page);
  await page.mouse.move(180, 400);
  for (let number = 2; number <= PICTURES; number++) {
    // Numbers 2 to 30 are reached by 29 swipes to the left, and 31 to 200 by 170 turns of the
    // wheel.
    if (number <= BY_FINGER) await swipe(page, [340, 400], [40, 400]);
    else await page.mouse.wheel(120, 0);
    await page.getByText(`${number}/${PICTURES}`).waitFor();
    await page.waitForTimeout(160); // otherwise two wheel events count as one
  }
  const pictures = await page.evaluate<number>('pictures');
  // Zero would pass the limit of 3, although it means that the selector has matched nothing.
  if (!pictures) throw new Error('No picture was seen');
  return {
    'pictures mounted at once': [pictures, 3],
    'longest task, ms': [await longestTask(), LONGEST_TASK],
  };
};
