import { useEffect, useRef } from 'react';

import { Emitter } from '@/platform/emitter';
import type { ChannelHandler } from '@/platform/native/channel';
import { pause } from '@/platform/pause';

import { askServer, Refusal } from '../ask_server';
import { CameraPlayer } from './camera_player';
import { CameraView } from './camera_view';

enum Code {
  playing = 102,
  failed = 103,
  loading = 1000,
}

/** A camera's state on the sandbox's server. */
interface News {
  picture: string | null;
  /** The address of the last voice message that was sent to the camera's loudspeaker. */
  voice: string | null;
}

const NO_NEWS: News = { picture: null, voice: null };

const CONNECTING_TIME = 600;
const WATCH_INTERVAL = 2000;
/** The stream ends after this many failed requests in a row. iOS may cancel a single one while in the background. */
const LOST_LOOKS = 2;

/** Fake of the camera SDK. Like the real one it has a single player for all views. */
export function camera(cameraUrl: string): ChannelHandler {
  const events = new Emitter<unknown>();
  const player = new CameraPlayer();
  let releases = 0;
  // Stopped here and not in `connect`, since tests send this event too.
  events.listen(code => code === Code.failed && player.stop());

  /** Resolves with `NO_NEWS` if the camera is offline, and with null if the server is unreachable. */
  const newsOf = (deviceSerial: string, accessToken: unknown) =>
    askServer(cameraUrl)<News>('play', { deviceSerial, accessToken }).catch(error =>
      error instanceof Refusal ? NO_NEWS : null,
    );

  /** Plays until the player is released or the camera goes offline. */
  async function connect(deviceSerial: string, accessToken: unknown) {
    const before = releases;
    const isReleased = () => releases !== before;
    const [first] = await Promise.all([newsOf(deviceSerial, accessToken), pause(CONNECTING_TIME)]);
    let news = first ?? NO_NEWS;
    let lostLooks = 0;
    if (news.picture && !isReleased()) {
      player.start({ serial: deviceSerial, picture: news.picture });
      events.emit(Code.playing);
    }
    while (news.picture && !isReleased()) {
      await pause(WATCH_INTERVAL);
      if (isReleased()) return;
      const spoken = news.voice;
      const latest = await newsOf(deviceSerial, accessToken);
      lostLooks = latest ? 0 : lostLooks + 1;
      if (latest || lostLooks === LOST_LOOKS) news = latest ?? NO_NEWS;
      if (news.voice && news.voice !== spoken && !isReleased()) player.speak(news.voice);
    }
    if (!isReleased()) events.emit(Code.failed);
  }

  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    startToPlay({ accessToken, appKey, deviceSerial }) {
      methods.release!({});
      events.emit(Code.loading);
      if (appKey) void connect(String(deviceSerial), accessToken);
      else events.emit(Code.failed);
      return null;
    },
    setDirection: ({ direction, stop }) => player.turn(stop ? null : Number(direction)),
    openSound: () => player.setSound(true),
    closeSound: () => player.setSound(false),
    release() {
      releases++;
      player.stop();
      return null;
    },
  };

  function View({ onViewCreated }: { onViewCreated?(): void }) {
    const announce = useRef(onViewCreated);
    useEffect(() => announce.current?.(), []);
    return <CameraView player={player} />;
  }

  return { events, invoke: (method, args) => methods[method]!(args), View };
}
