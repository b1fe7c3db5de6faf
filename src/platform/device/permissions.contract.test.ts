/*
 * Checks one contract with fakes of both the phone library and the browser APIs, so that the same
 * expectations fit either implementation. Both fakes share one simulated user: `mockAllows` is
 * what the user will answer, `mockAnswer` remembers the answer, and `mockQuestions` counts only
 * the requests that the user really sees.
 */
import { permissions } from './permissions';
import { PermissionGroup } from './permissions_types';

/** The user's answer; null before the first request. */
let mockAnswer: boolean | null;
let mockAllows: boolean;
let mockQuestions: number;

const mockAsk = () => {
  if (mockAnswer === null) mockQuestions++;
  // `??=` keeps a refusal too, because false is not null. Later changes of `mockAllows` have no
  // effect until the answer is reset.
  return (mockAnswer ??= mockAllows);
};

// Fakes the permissions of phones.
jest.mock('react-native-permissions', () => {
  const all = (names: string[], status: string) => Object.fromEntries(names.map(it => [it, status]));
  return {
    ...jest.requireActual('react-native-permissions/mock'),
    checkMultiple: async (names: string[]) => all(names, mockAnswer ? 'granted' : 'denied'),
    // An allowed request gives `limited` rather than `granted`, so the tests also prove that
    // limited access counts as granted.
    requestMultiple: async (names: string[]) => all(names, mockAsk() ? 'limited' : 'blocked'),
  };
});

// Fakes the permissions of browsers.
const refuse = () => Promise.reject(new DOMException('', 'NotAllowedError'));
const browser = {
  permissions: { query: async () => ({ state: mockAnswer ? 'granted' : 'prompt' }) },
  mediaDevices: { getUserMedia: () => (mockAsk() ? Promise.resolve({ getTracks: () => [] }) : refuse()) },
  geolocation: {
    // Code 3 is a timeout: the user agreed but no position was found, which still has to count as
    // granted. Code 1 is a refusal.
    getCurrentPosition: (_: unknown, onError: (error: object) => void) =>
      onError({ code: mockAsk() ? 3 : 1, PERMISSION_DENIED: 1 }),
  },
};

beforeEach(() => {
  mockAnswer = null;
  mockQuestions = 0;
  for (const [name, value] of Object.entries(browser))
    Object.defineProperty(globalThis.navigator ?? {}, name, { value, configurable: true });
});

const { camera, location, microphone, storage } = PermissionGroup;

test.each([
  { permission: camera, allows: true },
  { permission: camera, allows: false },
  { permission: location, allows: true },
  { permission: location, allows: false },
  { permission: microphone, allows: true },
])('asks the user for $permission once, and returns $allows', async ({ permission, allows }) => {
  mockAllows = allows;
  expect(await permissions.isGranted(permission)).toBe(false);
  expect(mockQuestions).toBe(0);

  expect(await permissions.request(permission)).toBe(allows);
  // After a refusal this request reaches the fake again, but the remembered answer comes back
  // without another question, so the count stays at 1.
  expect(await permissions.request(permission)).toBe(allows);
  expect(await permissions.isGranted(permission)).toBe(allows);
  expect(mockQuestions).toBe(1);
});

test("grants access to the app's own files without asking the user", async () => {
  mockAllows = false;
  expect(await permissions.request(storage)).toBe(true);
  expect(await permissions.isGranted(storage)).toBe(true);
  expect(mockQuestions).toBe(0);
});
