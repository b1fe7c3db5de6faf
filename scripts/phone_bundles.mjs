// Makes the bundles as Xcode and Gradle do, and loads every module of them with only the native modules that the app is
// built with. Most modules wait for the page that needs them, so an app that starts well may still lack something.
import assert from 'node:assert/strict';
import { mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import vm from 'node:vm';

import { must, root, run } from './setup.mjs';

/** What each system builds of a package, and the folders that it leaves to the other. */
const NATIVE = {
  android: { files: /\.(kt|java|cpp|h)$/, others: ['ios', 'apple', 'React', 'ReactApple', 'Libraries'] },
  ios: { files: /\.(swift|mm?|cpp|h)$/, others: ['android', 'ReactAndroid', 'FBReactNativeSpec'] },
};
const NEVER_BUILT = ['node_modules', 'build', 'dist', 'lib', 'prebuilds', 'local-maven-repo'];
const HERMES = { darwin: 'osx-bin', linux: 'linux64-bin', win32: 'win64-bin' };
/** Only apps that come in several pieces load what asks for it. */
const NEVER_ASKED = /'SegmentFetcher' could not be found/;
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
 * Tells by its name whether the app is built with a native module.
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
 * Stands for whatever a native module hands over: it can be read, called, made and gone through.
 * @returns {object}
 */
const anything = () =>
  new Proxy(class {}, {
    get: (target, key) => (key === 'prototype' ? target.prototype : key in PLAIN ? PLAIN[key] : anything()),
    apply: anything,
    construct: anything,
  });

/** An engine that knows the language, what Hermes and React Native add to it, and the native modules of this app. */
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

/** What goes wrong while the modules of a bundle are loaded, one after the other. */
function faultsOf(/** @type {string} */ bundle, /** @type {Lookup} */ has) {
  const phone = phoneWith(has);
  /** @type {Map<string, string>} */
  const faults = new Map();
  const note = (/** @type {Error} */ { message, stack = message }) => {
    if (!NEVER_ASKED.test(message)) faults.set(message, stack.split('\n').slice(0, 12).join('\n'));
  };
  const attempt = (/** @type {string} */ script) => {
    try {
      vm.runInContext(script, phone, { filename: 'bundle.js' });
    } catch (error) {
      note(/** @type {Error} */ (error));
    }
  };
  attempt(bundle);
  // The app survives what fails from here on, and reports it; what has failed before fails again.
  Object.assign(phone.ErrorUtils ?? {}, { reportFatalError: note });
  // React Native and Expo add to the language what is made at its first use.
  for (const name of Object.getOwnPropertyNames(phone)) attempt(`globalThis.${name}`);
  const ids = [...bundle.matchAll(/^},(\d+),\[/gm)].map(it => it[1]);
  assert.ok(ids.length, 'No module is found in the bundle');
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

/** The fake SDKs that a bundle holds, by the names that `fake_sdks.ts` imports. */
function fakeSdksIn(/** @type {string} */ bundle) {
  const imports = readFileSync(join(root, FAKE_SDKS), 'utf8').matchAll(/^import \{ (\w+) \}/gm);
  return [...imports].map(it => it[1]).filter(it => bundle.includes(`exports.${it} = ${it};`));
}

async function check(/** @type {System} */ system) {
  const [release, has] = await Promise.all([bundleOf('index.ts', system), nativeModulesOf(system)]);
  // Only builds with a sandbox have the fake SDKs. Bundled alone, they can share Metro's cache with the release.
  const fakes = await bundleOf(FAKE_SDKS, system, `${system}_fake_sdks`);
  assert.ok(fakeSdksIn(fakes).length, 'No fake SDK is found in their own bundle');
  assert.deepEqual(fakeSdksIn(release), [], `Fake SDKs in the release for ${system}`);
  const faults = [release, fakes].flatMap(it => faultsOf(it, has));
  if (!faults.length) return;
  console.log(`What the app on ${system} loads fails:\n${faults.join('\n\n')}\n`);
  process.exitCode = 1;
}

await Promise.all([check('android'), check('ios')]);
