/** A fast swipe upwards (-1) or downwards (1). The browser computes its velocity from the timestamps of the moves. */
export async function fling(devTools, page, direction) {
  const { width, height } = page.viewportSize();
  const start = Date.now() / 1000;
  const send = (type, move) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      timestamp: start + move * 0.008,
      touchPoints: type === 'touchEnd' ? [] : [{ x: width / 2, y: height / 2 + direction * (move - 7) * 30 }],
    });
  await send('touchStart', 0);
  for (let move = 1; move <= 14; move++) await send('touchMove', move);
  await send('touchEnd', 14);
  await page.waitForTimeout(400);
}
