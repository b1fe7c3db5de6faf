import type { FarEnd } from '@/platform/native/channel';
import { Emitter } from '@/platform/emitter';

import { askServer } from './ask_server';
import { CameraPlayer } from './camera_player';
import { CameraView } from './camera_view';

enum Code {
  playing = 102,
  failed = 103,
  loading = 1000,
}

const CONNECTING_TIME = 600;

/** The camera SDK where none is built in. Like the real one it has a single player, whatever views show it. */
export function camera(cameraUrl: string): FarEnd {
  const events = new Emitter<unknown>();
  const player = new CameraPlayer();
  let releases = 0;
  // A test may report the failure of a camera that plays.
  events.listen(code => code === Code.failed && player.stop());

  /** A camera that is offline has no picture. */
  async function connect(deviceSerial: string, accessToken: unknown) {
    const before = releases;
    const [reply] = await Promise.all([
      askServer(cameraUrl)<{ picture: string | null }>('play', { deviceSerial, accessToken }).catch(
        () => null,
      ),
      new Promise(resolve => setTimeout(resolve, CONNECTING_TIME)),
    ]);
    if (releases !== before) return;
    if (reply?.picture) player.start({ serial: deviceSerial, picture: reply.picture });
    events.emit(reply?.picture ? Code.playing : Code.failed);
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

  return {
    events,
    invoke: (method, args) => methods[method]!(args),
    View: () => <CameraView player={player} />,
  };
}
