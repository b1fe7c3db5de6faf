// Bundles the app as Xcode and Gradle do, and loads every JavaScript module of the bundles with only the native modules
// that the app is built with. Most are loaded lazily by a page: if a native module is missing, the app still starts.
import assert from 'node:assert/strict';
import { mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import vm from 'node:vm';

import { must, root, run } from './setup.mjs';

/** The native source files of each system in a package, and the folders that contain only the other system's. */
const NATIVE = {
  android: { files: /\.(kt|java|cpp|h)$/, others: ['ios', 'apple', 'React', 'ReactApple', 'Libraries'] },
  ios: { files: /\.(swift|mm?|cpp|h)$/, others: ['android', 'ReactAndroid', 'FBReactNativeSpec'] },
};
const NEVER_BUILT = ['node_modules', 'build', 'dist', 'lib', 'prebuilds', 'local-maven-repo'];
const HERMES = { darwin: 'osx-bin', linux: 'linux64-bin', win32: 'win64-bin' };
/** React Native needs this native module only for bundles that are split into segments. */
const EXPECTED_ERROR = /'SegmentFetcher' could not be found/;
const FAKE_SDKS = 'src/channels/fake_sdks.ts';

/** @typedef {keyof typeof NATIVE} System */
/** @typedef {(name: string) => boolean} Lookup */

/** @returns {string[]} */
function filesIn(
  /** @type {string} */ folder,
  /** @type {RegExp} */ wanted,
  /** @type {string[]} */ skipped,
) {
  return readdirSync(folder, { withFileTypes: true }).flatMap(it => {
    const path = join(folder, it.name);
    if (it.isDirectory()) return skipped.includes(it.name) ? [] : filesIn(path, wanted, skipped);
    return wanted.test(it.name) ? [path] : [];
  });
}

async function linked(/** @type {string} */ kind, /** @type {string} */ platform) {
  const { output } = await run('expo-modules-autolinking', [kind, '--platform', platform, '--json']);
  return JSON.parse(output.slice(output.indexOf('{')));
}

/**
 * Returns a function that tells whether the app is built with the native module of a given name.
 * @returns {Promise<Lookup>}
 */
async function nativeModulesOf(/** @type {System} */ system) {
  const { dependencies } = await linked('react-native-config', system);
  const { modules } = await linked('resolve', system === 'ios' ? 'apple' : system);
  const folders = [
    ...['react-native', ...Object.keys(dependencies)].map(it => join(root, 'node_modules', it)),
    ...modules.flatMap(
      (/** @type {Record<string, Record<string, string>[]>} */ { pods = [], projects = [] }) =>
        [...pods, ...projects].map(it => it.podspecDir ?? it.sourceDir),
    ),
  ];
  const { files, others } = NATIVE[system];
  const code = folders
    .flatMap(it => filesIn(it, files, [...others, ...NEVER_BUILT]))
    .map(it => readFileSync(it, 'utf8'))
    .join('\n');
  /** @type {Map<string, boolean>} */
  const known = new Map();
  return name => {
    const declaration = `"${name}"|\\b(Native)?${name}(Android|IOS|Cxx)?Spec\\b|MODULE\\(${name}\\b|@implementation (RCT)?${name}\\b`;
    if (!known.has(name)) known.set(name, new RegExp(declaration).test(code));
    return known.get(name) ?? false;
  };
}

/** @type {Record<string | symbol, unknown>} */
const PLAIN = {
  then: undefined,
  length: 0,
  [Symbol.toPrimitive]: () => 1,
  [Symbol.iterator]: () => [].values(),
};
/**
 * A mock for any value of a native module: it can be read, called, constructed and iterated.
 * @returns {object}
 */
const anything = () =>
  new Proxy(class {}, {
    get: (target, key) => (key === 'prototype' ? target.prototype : key in PLAIN ? PLAIN[key] : anything()),
    apply: anything,
    construct: anything,
  });

/** A JavaScript context with the globals of Hermes and React Native, and mocks of the native modules in this app. */
function phoneWith(/** @type {Lookup} */ has) {
  const nothing = () => {};
  const install = () => void (phone.NitroModulesProxy = anything());
  const modules = new Proxy(/** @type {Record<string, object>} */ ({ NitroModules: { install } }), {
    get: (own, /** @type {string} */ name) => own[name] ?? (has(name) ? anything() : undefined),
  });
  const phone = vm.createContext({
    ...{ atob, btoa, TextEncoder, HermesInternal: {}, queueMicrotask: nothing },
    ...{ setTimeout: nothing, clearTimeout: nothing, setInterval: nothing, setImmediate: nothing },
    ...{ RN$Bridgeless: true, RN$registerCallableModule: nothing, nativeModuleProxy: modules },
    ...{ nativeFabricUIManager: anything(), __nativeComponentRegistry__hasComponent: () => true },
    ...{ __workletsModuleProxy: anything(), __reanimatedModuleProxy: anything() },
    expo: {
      modules,
      EventEmitter: class {},
      NativeModule: class {},
      SharedObject: class {},
      SharedRef: class {},
    },
  });
  return phone;
}

/** Loads all modules of a bundle, one after the other, and returns the errors. */
function faultsOf(/** @type {string} */ bundle, /** @type {Lookup} */ has) {
  const phone = phoneWith(has);
  /** @type {Map<string, string>} */
  const faults = new Map();
  const note = (/** @type {Error} */ { message, stack = message }) => {
    if (!EXPECTED_ERROR.test(message)) faults.set(message, stack.split('\n').slice(0, 12).join('\n'));
  };
  const attempt = (/** @type {string} */ script) => {
    try {
      vm.runInContext(script, phone, { filename: 'bundle.js' });
    } catch (error) {
      note(/** @type {Error} */ (error));
    }
  };
  attempt(bundle);
  // Metro reports the errors of modules here; React Native's own handler would swallow them. A module that has failed
  // before throws its error again.
  Object.assign(phone.ErrorUtils ?? {}, { reportFatalError: note });
  // React Native and Expo define some globals with lazy getters, which load further modules.
  for (const name of Object.getOwnPropertyNames(phone)) attempt(`globalThis.${name}`);
  const ids = [...bundle.matchAll(/^},(\d+),\[/gm)].map(it => it[1]);
  assert.ok(
    ids.length,
    'No module found in the bundle: Metro has changed its format, update the expression for `ids`',
  );
  for (const id of ids) attempt(`__r(${id})`);
  return [...faults.values()];
}

async function bundleOf(/** @type {string} */ entry, /** @type {System} */ system, name = system) {
  const path = join(root, '.cache/phones', name);
  mkdirSync(path, { recursive: true });
  const options = ['--platform', system, '--dev', 'false', '--minify', 'false', '--entry-file', entry];
  await must('expo', ['export:embed', ...options, '--bundle-output', `${path}.js`, '--assets-dest', path], {
    EXPO_PUBLIC_SANDBOX: undefined,
  });
  const hermes = HERMES[/** @type {keyof typeof HERMES} */ (process.platform)];
  const compiler = join(root, 'node_modules/hermes-compiler/hermesc', hermes, 'hermesc');
  await must(compiler, ['-w', '-O0', '-emit-binary', '-out', `${path}.hbc`, `${path}.js`]);
  return readFileSync(`${path}.js`, 'utf8');
}

/** The names of the fake SDKs in a bundle. */
function fakeSdksIn(/** @type {string} */ bundle) {
  const imports = readFileSync(join(root, FAKE_SDKS), 'utf8').matchAll(/^import \{ (\w+) \}/gm);
  return [...imports].map(it => it[1]).filter(it => bundle.includes(`exports.${it} = ${it};`));
}

async function check(/** @type {System} */ system) {
  const [release, has] = await Promise.all([bundleOf('index.ts', system), nativeModulesOf(system)]);
  // Only builds for the sandbox contain the fake SDKs. Bundled separately, they share Metro's cache with the release.
  const fakes = await bundleOf(FAKE_SDKS, system, `${system}_fake_sdks`);
  assert.ok(fakeSdksIn(fakes).length, 'No fake SDK found in their own bundle: update fakeSdksIn()');
  assert.deepEqual(
    fakeSdksIn(release),
    [],
    `The release for ${system} contains fake SDKs: only builds with EXPO_PUBLIC_SANDBOX may import them`,
  );
  const faults = [release, fakes].flatMap(it => faultsOf(it, has));
  if (!faults.length) return;
  console.log(
    `Modules of the ${system} app fail to load, maybe because a native module is missing:\n${faults.join('\n\n')}\n`,
  );
  process.exitCode = 1;
}

await Promise.all([check('android'), check('ios')]);
