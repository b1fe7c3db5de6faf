/*
 * Starts the SDK with the app's id and a log level.
 */
import { sdk } from '../im_channel';

export enum LogLevelEnum {
  None = 0,
  Error = 6,
}

export class ImInitManager {
  initSDK(args: { appid: number; logPrintLevel: LogLevelEnum }) {
    return sdk.invoke<void>('initSDK', args);
  }
}
