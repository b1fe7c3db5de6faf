/*
 * Drives one list page by vertical drags, given as start and end heights: a larger second number
 * pulls the list down, a smaller one pushes it up.
 */
import { journey } from './harness';

journey('a list refreshes when it is pulled down, and loads more rows at its end', async phone => {
  await phone.open('/_gallery/refresh');
  await phone.tap('short');
  await phone.see('Row 3');

  await phone.drag(250, 480);
  await phone.see('0 pressed, 1 refreshed');
  // Either label counts, so this waits through both stages of the refresh header before checking
  // the resting place.
  await phone.page.getByLabel(/正在刷新|刷新完成/).waitFor({ state: 'detached' });
  await phone.atRest('Row 1');

  await phone.drag(600, 400);
  await phone.see('Row 13');
});

journey('a drag that starts on the "load failed" footer does not block the list', async phone => {
  await phone.open('/_gallery/refresh');
  await phone.tap('short');
  await phone.tap('failure');
  await phone.drag(600, 400);
  const footer = phone.page.getByText('加载失败').last();
  await phone.atRest(footer);
  const { y } = (await footer.boundingBox())!;
  // Starts 6 pixels below the footer's top edge, so the touch lands on the footer itself.
  await phone.drag(y + 6, y - 160);
  await phone.atRest(footer);

  await phone.tap('more');
  await phone.drag(250, 480);
  await phone.see('1 refreshed');
});
