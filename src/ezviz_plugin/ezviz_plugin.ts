import type { ComponentType } from 'react';
import type { ViewProps } from 'react-native';

import { EventBus } from '@/platform/event_bus';
import { LogUtil } from '@/platform/log_util';
import { EventChannel, MethodChannel } from '@/platform/native/channel';

export enum EzvizStatus {
  playSuccess = 'EzvizStatus.playSuccess',
  playFail = 'EzvizStatus.playFail',
}

/** The result of an attempt to play a camera. */
export class EzvizEvent {
  constructor(readonly status: EzvizStatus) {}
}

export interface EzvizCamera {
  accessToken: string;
  appKey: string;
  deviceSerial: string;
}

const channel = new MethodChannel('ezviz_plugin');

/** The SDK of the cloud cameras. It has a single player. */
export class EzvizPlugin {
  static readonly eventBus = new EventBus();
  static readonly events = new EventChannel('ezviz_plugin');

  /**
   * The native view with the player's picture. Call `startToPlay` after its `onViewCreated`. On Android it must be a
   * `TextureView`: full screen rotates it by 90°, which other video views do not support.
   */
  static get PlayerView() {
    return channel.View as ComponentType<ViewProps & { onViewCreated(): void }> | undefined;
  }

  static async startToPlay({
    accessToken,
    appKey,
    cameraNo = 1,
    deviceSerial,
  }: EzvizCamera & { cameraNo?: number }): Promise<void> {
    await channel.invoke('startToPlay', { accessToken, deviceSerial, cameraNo: String(cameraNo), appKey });
  }

  /** Turns the camera up (0), down (1), left (2) or right (3) until a call with `stop`. */
  static setDirection = (direction: number, { stop = false } = {}) =>
    channel.invoke<boolean>('setDirection', { direction: String(direction), stop });

  static openSound = () => channel.invoke<void>('openSound');
  static closeSound = () => channel.invoke<void>('closeSound');
  /** Does not wait for the SDK; a failure is only logged. */
  static setSound = (isOn: boolean) =>
    void (isOn ? EzvizPlugin.openSound() : EzvizPlugin.closeSound()).catch(error => LogUtil.e(error));
  /** Stops the player. */
  static release = () => channel.invoke<void>('release');
}
