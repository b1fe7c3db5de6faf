import { keepAwake } from './keep_awake';

const mockTags = new Set<string>();
jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: (tag: string) => Promise.resolve().then(() => void mockTags.add(tag)),
  deactivateKeepAwake: async (tag: string) => void mockTags.delete(tag),
}));

const settled = () => new Promise(resolve => setTimeout(resolve));

it('lets the screen sleep when the last holder has let go, also one that was not granted yet', async () => {
  const first = keepAwake();
  keepAwake()();
  await settled();
  expect(mockTags.size).toBe(1);
  first();
  await settled();
  expect(mockTags.size).toBe(0);
});
