// Mocks the system's permission dialogs. Nothing is granted at first; the user grants every request.

/** @type {Set<string>} */
const allowed = new Set();
const NOTIFICATIONS = 'notifications';

/** The state of permissions by their names, such as `android.permission.CAMERA` and `ios.permission.MICROPHONE`. */
const answer = (/** @type {string[]} */ names) =>
  Object.fromEntries(names.map(it => [it, allowed.has(it) ? 'granted' : 'denied']));

const request = (/** @type {string[]} */ names) => {
  for (const it of names) allowed.add(it);
  return answer(names);
};

let isAsking = false;
/**
 * Asks the user, which takes a moment. Android never settles a request that is made while a dialog is open:
 * ReactActivityDelegate.java.
 */
async function ask(/** @type {string[]} */ names) {
  if (isAsking) return new Promise(() => {});
  isAsking = true;
  await new Promise(resolve => setTimeout(resolve, 20));
  isAsking = false;
  return request(names);
}

/** Throws unless the user has granted a permission whose name matches. */
function insist(/** @type {RegExp} */ name) {
  if (![...allowed].some(it => name.test(it))) throw new Error(`Missing permission: ${name}`);
}

/** The mock of `react-native-permissions`. */
function mockPermissions() {
  const mock = require('react-native-permissions/mock');
  const notifications = () => ({ status: answer([NOTIFICATIONS])[NOTIFICATIONS], settings: {} });
  mock.checkMultiple.mockImplementation(async (/** @type {string[]} */ names) => answer(names));
  mock.requestMultiple.mockImplementation(ask);
  mock.checkNotifications.mockImplementation(async () => notifications());
  mock.requestNotifications.mockImplementation(async () => {
    await ask([NOTIFICATIONS]);
    return notifications();
  });
  return mock;
}

module.exports = { request, insist, mockPermissions };
