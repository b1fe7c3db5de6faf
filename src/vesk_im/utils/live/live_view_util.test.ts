/*
 * Checks which native commands `LiveViewUtil` sends, and in which order, by recording the calls on
 * the `trtc_plugin` channel. A test fires `onViewCreated` itself, lets fake time pass and reads
 * the commands. Both tests use the same instance, so the view left by the first is still
 * registered in the second.
 */
import { registerChannelHandler } from '@/platform/native/channel';

import { CreateViewType, LiveViewUtil } from './live_view_util';

const commands: string[] = [];
const views = LiveViewUtil.instance;

const show = (userId: string, type: CreateViewType, viewId: number) =>
  views.createStreamView(userId, type).props.onViewCreated(viewId);

/**
 * Takes the recorded commands out of the list, so that the next call returns only later ones.
 */
async function after(time: number) {
  await jest.advanceTimersByTimeAsync(time);
  return commands.splice(0);
}

beforeAll(() => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask'] });
  registerChannelHandler('trtc_plugin', {
    invoke: (method, args) => void commands.push([method, ...Object.values(args ?? {})].join(' ')),
  });
});

test('destroys the old view of a shared screen when a new one is created', async () => {
  show('host', CreateViewType.hostScreenViewType, 1);
  await after(0);
  show('host', CreateViewType.hostScreenViewType, 2);
  expect(await after(0)).toEqual([
    'stopRemoteView host 2',
    'muteRemoteAudio host true',
    'destroyPlatformView 1',
    'startRemoteView host 2 2',
    'muteRemoteAudio host false',
    'setRemoteSubStreamViewRotation host 0',
  ]);
});

test('starts the host’s camera after a delay, but not if the room has ended by then', async () => {
  show('host', CreateViewType.hostView, 3);
  expect(await after(499)).toEqual([]);
  expect(await after(1)).toContain('startRemoteView host 0 3');

  show('host', CreateViewType.hostView, 4);
  show('anna', CreateViewType.userView, 5);
  await after(0);
  // The start of view 4 is still pending here. Its delay of 500 ms ends within the 1000 ms below,
  // so a timer left running would be noticed.
  views.destroyAllViews();
  const last = await after(1000);
  expect(last).toEqual(
    expect.arrayContaining(['destroyPlatformView 4', 'stopLocalPreview', 'stopLocalAudio']),
  );
  expect(last.join()).not.toContain('startRemoteView');
});
