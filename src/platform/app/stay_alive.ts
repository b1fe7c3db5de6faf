import { Platform } from 'react-native';
import background from 'react-native-background-actions';

import { permissions } from '../device/permissions';
import { PermissionGroup } from '../device/permissions_types';
import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';
import { untilInFront } from './until_in_front';

/**
 * Lets a call go on while the user looks at another app, until the returned function is called. Android wants a
 * notification for that; an iPhone keeps an app alive for as long as it sounds.
 */
export function stayAlive(title: string, text: string): Unsubscribe {
  let end = () => {};
  const ended = new Promise<void>(resolve => (end = resolve));
  if (Platform.OS === 'android') start(title, text, ended).catch(LogUtil.e);
  return end;
}

async function start(taskTitle: string, taskDesc: string, ended: Promise<void>) {
  // Android ends an app that asks for the microphone's service while its user looks at another one.
  const isOver = await Promise.race([untilInFront().then(() => false), ended.then(() => true)]);
  if (isOver) return;
  // The same happens to one that names what the user has not allowed.
  if (!(await permissions.isGranted(PermissionGroup.microphone))) return;
  const hasCamera = await permissions.isGranted(PermissionGroup.camera);
  // The service ends with its task, so it cannot be told to end before it has begun.
  await background.start(() => ended, {
    taskName: 'call',
    taskTitle,
    taskDesc,
    taskIcon: { name: 'ic_launcher_monochrome', type: 'mipmap' },
    foregroundServiceType: hasCamera ? ['microphone', 'camera'] : ['microphone'],
  });
}
