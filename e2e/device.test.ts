/*
 * Holds a direction button until the camera's angle has two digits, mutes it, visits a second
 * camera and goes back. The angle must have been kept, while the sound must be on again.
 */
import { journey } from './harness';

journey('a site camera turns and mutes, and has sound again after a visit to another camera', async phone => {
  await phone.open('/_gallery/device');
  await phone.see(/C10000001 .*方向 0°, 0°.*声音开/);

  const right = phone.page.getByText('右', { exact: true }).last();
  await right.hover();
  await phone.page.mouse.down();
  await phone.see(/方向 [1-9]\d°/);
  await phone.page.mouse.up();
  await phone.tap('静音');
  await phone.see(/声音关/);

  await phone.tap('另一台');
  await phone.see(/C20000002/);
  await phone.page.goBack();
  await phone.see(/C10000001 .*方向 [1-9]\d°, 0°.*声音开/);
});
