import background from 'react-native-background-actions';

import { permissions } from '../device/permissions';
import { PermissionGroup } from '../device/permissions_types';
import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';
import { appLife } from './app_life';
import { untilInFront } from './until_in_front';

/** Android lets a call go on behind another app while it has a notification. */
export function stayAlive(title: string, text: string): Unsubscribe {
  let end = () => {};
  const ended = new Promise<void>(resolve => (end = resolve));
  start(title, text, ended).catch(LogUtil.e);
  return end;
}

async function start(taskTitle: string, taskDesc: string, ended: Promise<void>) {
  let hasCamera = false;
  do {
    // Android ends an app that asks for the microphone's service while its user looks at another one.
    const isOver = await Promise.race([untilInFront().then(() => false), ended.then(() => true)]);
    if (isOver) return;
    // The same happens to one that names what the user has not allowed.
    if (!(await permissions.isGranted(PermissionGroup.microphone))) return;
    hasCamera = await permissions.isGranted(PermissionGroup.camera);
    // On a phone that is busy with the new call these answers take a while. Who calls may have left the app meanwhile.
  } while (appLife.state !== 'resumed');
  // The service ends with its task, so it cannot be told to end before it has begun.
  await background.start(() => ended, {
    taskName: 'call',
    taskTitle,
    taskDesc,
    taskIcon: { name: 'ic_launcher_monochrome', type: 'mipmap' },
    foregroundServiceType: hasCamera ? ['microphone', 'camera'] : ['microphone'],
  });
}
