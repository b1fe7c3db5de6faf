/*
 * Turns the raw events of the TRTC native module into typed callback calls. The listener gets each
 * payload already unwrapped; `dispatch` then looks up the event's name in a table of argument
 * readers, converts the fields and calls the callback of the same name. No state is kept here
 * between events, so the caller holds both the callbacks and the function that ends the
 * subscription.
 */
import type { Unsubscribe } from '@/platform/emitter';
import { bool, int, record, text } from '@/vesk_base/entity/record';

import { trtcEvents } from './trtc_channel';

/** An empty `userId` stands for the local user. */
export class TrtcUserVolume extends record({ userId: text, volume: int }) {}

class TrtcUserQuality extends record({ userId: text, quality: int }) {}

export enum TrtcWarningCode {
  WARNING_VIDEO_PLAY_LAG = 2105,
  WARNING_VIDEO_RENDER_FAIL = 2110,
  WARNING_ROOM_DISCONNECT = 5101,
}

export interface TrtcCallbacks {
  onWarning?(warningCode: number, warningMsg: string): void;
  /** A result above 0 means success; others are error codes. */
  onEnterRoom?(result: number): void;
  onExitRoom?(reason: number): void;
  /** Also called for members who were in the room before the user. */
  onRemoteUserEnterRoom?(userId: string): void;
  onRemoteUserLeaveRoom?(userId: string, reason: number): void;
  onUserVideoAvailable?(userId: string, available: boolean): void;
  onUserAudioAvailable?(userId: string, available: boolean): void;
  onUserSubStreamAvailable?(userId: string, available: boolean): void;
  onUserVoiceVolume?(volumes: TrtcUserVolume[]): void;
  onNetworkQuality?(local: TrtcUserQuality, remote: TrtcUserQuality[]): void;
  onConnectionLost?(): void;
  onTryToReconnect?(): void;
  onConnectionRecovery?(): void;
}

type Payload = Record<string, unknown>;

const user = ({ userId }: Payload) => text.read(userId);
const availability = (event: Payload): [string, boolean] => [user(event), bool.read(event.available)];

/**
 * The `-?` makes the compiler demand a reader for each callback in `TrtcCallbacks`, with a
 * matching argument list. The keys also serve as the list of event names that `dispatch` accepts.
 */
const ARGUMENTS: {
  [N in keyof TrtcCallbacks]-?: (event: Payload) => Parameters<Required<TrtcCallbacks>[N]>;
} = {
  onWarning: event => [int.read(event.warningCode), text.read(event.warningMsg ?? '')],
  onEnterRoom: event => [int.read(event.result)],
  onExitRoom: event => [int.read(event.reason)],
  onRemoteUserEnterRoom: event => [user(event)],
  onRemoteUserLeaveRoom: event => [user(event), int.read(event.reason)],
  onUserVideoAvailable: availability,
  onUserAudioAvailable: availability,
  onUserSubStreamAvailable: availability,
  onUserVoiceVolume: event => [TrtcUserVolume.listFrom(event.volumeInfos ?? [])],
  onNetworkQuality: event => [
    TrtcUserQuality.fromJson(event.localQuality),
    TrtcUserQuality.listFrom(event.remoteQuality ?? []),
  ],
  onConnectionLost: () => [],
  onTryToReconnect: () => [],
  onConnectionRecovery: () => [],
};

export class TrtcEvent {
  static listenEvent(listener: (event: Payload) => void): Unsubscribe {
    // The payload sits under `method`: `{ method: { name: 'onExitRoom', reason: 0 } }` reaches the
    // listener as the inner object.
    return trtcEvents.listen(event => listener((event as { method: Payload }).method));
  }

  /** Throws if a value in the event has the wrong type. */
  static dispatch(event: Payload, callbacks: TrtcCallbacks) {
    const name = event.name as keyof TrtcCallbacks;
    // The cast above checks nothing at run time. This drops unknown names, and inherited ones such
    // as "toString" that a plain lookup would find.
    if (!Object.hasOwn(ARGUMENTS, name)) return;
    const callback = callbacks[name] as ((...args: unknown[]) => void) | undefined;
    // Without a callback for the event, `?.` skips the arguments too, so the fields are not read
    // and a malformed value cannot throw.
    callback?.(...ARGUMENTS[name](event));
  }
}
