/*
 * Answers method calls for one shared engine and draws its pictures. `sharedInstance` creates the
 * engine, later commands go to it by name, and what it reports leaves through `events`. Views are
 * tied to the engine only by their ids: a view announces its id, and redraws with `pictureIn`
 * whenever the engine signals a change.
 */
import { useEffect, useReducer, useRef, useState } from 'react';

import { Emitter } from '@/platform/emitter';
import { ChannelError, type ChannelHandler } from '@/platform/native/channel';

import { Engine } from './engine';
import { StreamView } from './stream_view';

/**
 * The only names passed on to the engine; other names are refused, even if the engine has such a
 * method.
 */
const COMMANDS = [
  'enterRoom',
  'exitRoom',
  'sendCustomCmdMsg',
  'startLocalPreview',
  'stopLocalPreview',
  'switchCamera',
  'startRemoteView',
  'stopRemoteView',
  'stopAllRemoteView',
  'setRemoteSubStreamViewRotation',
  'setNetworkQosParam',
  'destroyPlatformView',
  'startLocalAudio',
  'stopLocalAudio',
  'muteLocalAudio',
  'muteRemoteAudio',
  'muteAllRemoteAudio',
  'setAudioRoute',
  'enableAudioVolumeEvaluation',
] as const;

interface ViewProps {
  onViewCreated?(event: { nativeEvent: { viewId: number } }): void;
}

/** Fake of the real-time SDK. The apps in a room connect directly through WebRTC; the server only introduces them. */
export function trtc(address: string): ChannelHandler {
  const events = new Emitter<unknown>();
  const changes = new Emitter();
  let engine: Engine | null = null;
  // Keeps counting when the engine is replaced, so an id is never given to two views.
  let lastViewId = 0;

  function createEngine() {
    const made: Engine = new Engine(
      address.replace(/^http/, 'ws'),
      // Delayed, so that no event arrives during a command. Events of a destroyed engine are dropped.
      (name, values) => queueMicrotask(() => engine === made && events.emit({ method: { name, ...values } })),
      () => changes.emit(),
    );
    return made;
  }

  function invoke(method: string, args: Record<string, unknown>) {
    if (method === 'sharedInstance') return void (engine ??= createEngine());
    if (method === 'destroySharedInstance') {
      engine?.exitRoom();
      return (engine = null);
    }
    const command = COMMANDS.find(it => it === method);
    if (!command) throw new ChannelError('notImplemented', method);
    // Without an engine a command does nothing and answers null, or false for
    // `destroyPlatformView`.
    return engine?.[command](args as never) ?? (command === 'destroyPlatformView' ? false : null);
  }

  function View({ onViewCreated }: ViewProps) {
    const [viewId] = useState(() => ++lastViewId);
    const [, redraw] = useReducer((count: number) => count + 1, 0);
    const announce = useRef(onViewCreated);
    useEffect(() => {
      // Listening comes first, so a change caused by the announcement already redraws this view.
      const stop = changes.listen(redraw);
      announce.current?.({ nativeEvent: { viewId } });
      return stop;
    }, [viewId]);
    return <StreamView picture={engine?.pictureIn(viewId) ?? null} />;
  }

  return { events, invoke, View };
}
