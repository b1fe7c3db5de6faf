import type { FarEnd } from '@/platform/native/channel';
import { Emitter } from '@/platform/emitter';

import { CameraPlayer } from './camera_player';
import { CameraView } from './camera_view';

enum Code {
  playing = 102,
  failed = 103,
  loading = 1000,
}

const CONNECTING_TIME = 600;

/** The camera SDK where none is built in. Like the real one it has a single player, whatever views show it. */
export function camera(): FarEnd {
  const events = new Emitter<unknown>();
  const player = new CameraPlayer();
  let connecting: ReturnType<typeof setTimeout>;
  // A test may report the failure of a camera that plays.
  events.listen(code => code === Code.failed && player.stop());

  const methods: Record<string, (args: Record<string, unknown>) => unknown> = {
    startToPlay({ accessToken, appKey, deviceSerial }) {
      methods.release!({});
      events.emit(Code.loading);
      connecting = setTimeout(() => {
        const isKnown = Boolean(accessToken && appKey && deviceSerial);
        if (isKnown) player.start(String(deviceSerial));
        events.emit(isKnown ? Code.playing : Code.failed);
      }, CONNECTING_TIME);
      return null;
    },
    setDirection: ({ direction, stop }) => player.turn(stop ? null : Number(direction)),
    openSound: () => player.setSound(true),
    closeSound: () => player.setSound(false),
    release() {
      clearTimeout(connecting);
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
