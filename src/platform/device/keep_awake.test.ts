/*
 * Runs `keepAwake` against a fake native module that holds its tags and the screen's flag in
 * variables, which the tests compare once the queued work has settled. While `mockArrival` is
 * pending there is no activity: the wait for the foreground blocks, and a native call made anyway
 * throws.
 */
import { keepAwake } from './keep_awake';

const mockTags = new Set<string>();
let mockIsOn = false;
let mockArrival: Promise<void> | undefined;
jest.mock('../app/until_foreground', () => ({ untilForeground: async () => mockArrival }));
// Behaves like ExpoKeepAwakeManager.kt on Android: it sets the window's flag only for the first tag, and the window of
// a recreated activity has no flag.
jest.mock('expo-keep-awake', () => {
  const insistOnWindow = () => {
    if (mockArrival) throw new Error('The current activity is no longer available');
  };
  return {
    async activateKeepAwakeAsync(tag: string) {
      insistOnWindow();
      mockIsOn ||= !mockTags.size;
      mockTags.add(tag);
    },
    async deactivateKeepAwake(tag: string) {
      insistOnWindow();
      mockTags.delete(tag);
      mockIsOn &&= mockTags.size > 0;
    },
  };
});

const settled = () => new Promise(resolve => setTimeout(resolve));

it('lets the screen turn off after the last release, even if a release comes before its activation', async () => {
  const first = keepAwake();
  // Released before its queued activation runs, so the activation finds `isWanted` false and adds
  // no tag.
  keepAwake()();
  await settled();
  expect([mockIsOn, mockTags.size]).toEqual([true, 1]);
  first();
  first();
  await settled();
  expect([mockIsOn, mockTags.size]).toEqual([false, 0]);
});

it('keeps the screen on after Android has recreated the activity', async () => {
  const before = keepAwake();
  await settled();

  let arrive = () => {};
  mockArrival = new Promise(resolve => (arrive = resolve));
  mockIsOn = false;
  // The queue keeps this order: the old tag goes first, so the new one finds no tags and sets the
  // flag again.
  before();
  const after = keepAwake();
  await settled();
  mockArrival = undefined;
  arrive();
  await settled();
  expect([mockIsOn, mockTags.size]).toEqual([true, 1]);
  after();
  await settled();
  expect([mockIsOn, mockTags.size]).toEqual([false, 0]);
});
