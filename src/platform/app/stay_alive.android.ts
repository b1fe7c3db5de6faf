import background from 'react-native-background-actions';

import { permissions } from '../device/permissions';
import { PermissionGroup } from '../device/permissions_types';
import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';
import { appLife } from './app_life';
import { untilForeground } from './until_foreground';

/** Runs a foreground service with a notification. Without one Android would suspend the call in the background. */
export function stayAlive(title: string, text: string): Unsubscribe {
  let end = () => {};
  const ended = new Promise<void>(resolve => (end = resolve));
  start(title, text, ended).catch(LogUtil.e);
  return end;
}

async function start(taskTitle: string, taskDesc: string, ended: Promise<void>) {
  let hasCamera = false;
  do {
    // Wait for the foreground: Android crashes an app that starts a service for the microphone in the background.
    const isOver = await Promise.race([untilForeground().then(() => false), ended.then(() => true)]);
    if (isOver) return;
    // Android also crashes the app if the service uses the microphone or the camera without their permission.
    if (!(await permissions.isGranted(PermissionGroup.microphone))) return;
    hasCamera = await permissions.isGranted(PermissionGroup.camera);
    // The user may have left the app again during these checks. Then wait for the foreground once more.
  } while (appLife.state !== 'resumed');
  // The service stops when its task ends. A separate call to stop it might come before it has started.
  await background.start(() => ended, {
    taskName: 'call',
    taskTitle,
    taskDesc,
    taskIcon: { name: 'ic_launcher_monochrome', type: 'mipmap' },
    foregroundServiceType: hasCamera ? ['microphone', 'camera'] : ['microphone'],
  });
}
