// Generates the Android and the iOS project outside the work tree, and reads what they declare.
import assert from 'node:assert/strict';
import fs from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import iphonePlugin from './iphone_plugin.js';
import { must, root, run } from './setup.mjs';

const COPIED = [
  ...['app.json', 'package.json', 'public', 'art/launcher'],
  ...['scripts/android_plugin.js', 'scripts/iphone_plugin.js', 'scripts/request_client.kt'],
];
/** What the app needs without asking the user for it; the packages would declare more. */
const SILENT = [
  ...['ACCESS_NETWORK_STATE', 'ACCESS_WIFI_STATE', 'INTERNET'],
  ...['BLUETOOTH', 'MODIFY_AUDIO_SETTINGS', 'VIBRATE', 'WAKE_LOCK'],
  ...['FOREGROUND_SERVICE', 'FOREGROUND_SERVICE_CAMERA', 'FOREGROUND_SERVICE_MICROPHONE'],
  // For saving a picture up to Android 12, and for an update.
  ...['READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE', 'REQUEST_INSTALL_PACKAGES'],
];
/** The usage text that iOS wants for each permission of the package. */
const USAGES = {
  CAMERA: 'Camera',
  LOCATION_WHEN_IN_USE: 'LocationWhenInUse',
  MICROPHONE: 'Microphone',
  PHOTO_LIBRARY: 'PhotoLibrary',
};

const { expo } = JSON.parse(fs.readFileSync(join(root, 'app.json'), 'utf8'));
/** The app compares its build number with the version that the server offers, both as one row of digits. */
const BUILD = expo.version.replaceAll('.', '');

const folder = fs.mkdtempSync(join(tmpdir(), 'native-'));
const read = (/** @type {string} */ path) => fs.readFileSync(join(folder, path), 'utf8');

async function generate() {
  // Fails when a patch no longer fits its package.
  await must('patch-package', ['--error-on-fail']);
  for (const it of COPIED) fs.cpSync(join(root, it), join(folder, it), { recursive: true });
  fs.symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'));
  await must('expo', ['prebuild', folder, '--no-install'], { EXPO_OFFLINE: '1', CI: '1' });
}

/** The permissions that the code asks a system for. */
function askedOf(/** @type {'ANDROID' | 'IOS'} */ system) {
  const code = fs.readFileSync(join(root, 'src/platform/device/permissions.ts'), 'utf8');
  const names = new RegExp(`const \\{([^}]+)\\} =\\s+PERMISSIONS.${system}`).exec(code)?.[1]?.match(/\w+/g);
  assert.ok(names, `permissions.ts names no permission of ${system}`);
  return names;
}

/** The permissions of the project and of all packages, less those that the project takes away. */
function declaredPermissions() {
  const { dependencies } = JSON.parse(read('package.json'));
  const manifests = ['android/app', ...Object.keys(dependencies).map(it => `node_modules/${it}/android`)].map(
    it => `${it}/src/main/AndroidManifest.xml`,
  );
  const lines = manifests
    .filter(it => fs.existsSync(join(folder, it)))
    .flatMap(it => read(it).match(/<uses-permission\s[^>]+>/g) ?? []);
  const nameOf = (/** @type {string} */ line) => /permission\.(\w+)"/.exec(line)?.[1];
  const removed = lines.filter(it => it.includes('"remove"')).map(nameOf);
  return [...new Set(lines.map(nameOf))].filter(it => !removed.includes(it)).sort();
}

function checkAndroid() {
  const main = 'android/app/src/main';
  assert.deepEqual(
    declaredPermissions(),
    [...new Set([...askedOf('ANDROID'), 'POST_NOTIFICATIONS', ...SILENT])].sort(),
    'Android declares a permission that nothing uses, or lacks one',
  );
  const manifest = read(`${main}/AndroidManifest.xml`);
  assert.match(manifest, /android:scheme="terravo"/);
  assert.match(manifest, /usesCleartextTraffic="true"/, 'Pictures, films and pages at http:// do not open');
  assert.match(
    manifest,
    /RNBackgroundActionsTask" android:foregroundServiceType="microphone\|camera" android:stopWithTask="true"/,
  );
  assert.match(manifest, /configChanges="[^"]*fontScale/);
  assert.match(manifest, /supportsRtl="false"/, 'Arabic phones mirror the pages, but not the swipes');
  assert.match(
    manifest,
    /tools:replace="android:supportsRtl"/,
    'Gradle stops where a library names another direction',
  );
  assert.match(manifest, /<property android:name="[\w.]+ALLOW_RESTRICTED_RESIZABILITY" android:value="true"/);
  assert.match(read(`${main}/res/mipmap-anydpi-v26/ic_launcher.xml`), /<adaptive-icon/);
  assert.ok(fs.existsSync(join(folder, main, 'res/mipmap-hdpi/ic_launcher_monochrome.webp')));
  assert.match(read(`${main}/res/values/strings.xml`), /user_interface_style"[^>]*>light</);
  assert.match(read(`${main}/res/values/styles.xml`), /windowSplashScreenAnimatedIcon/);
  const theme = /"AppTheme"[^]*?<\/style>/.exec(read(`${main}/res/values/styles.xml`))?.[0] ?? '';
  assert.match(theme, /forceDarkAllowed">false</);
  assert.match(theme, /textAppearanceSmall">/, 'Texts are drawn in other letters than they are measured in');
  assert.match(
    theme,
    /useBoundsForWidth">false</,
    'Texts break their lines elsewhere than they were measured to',
  );
  const sources = `${main}/java/com/terravo/app`;
  const start = read(`${sources}/MainApplication.kt`);
  assert.match(start, /setOkHttpClientFactory\(RequestClient\)/);
  assert.match(start, /setDefaultNightMode\([^)]*NO\)[^]*loadReactNative\(/);
  assert.match(
    start,
    /attachBaseContext\(.*fontScale = 1f/,
    'Large letters push the emoji out of their lines',
  );
  assert.match(
    read(`${sources}/RequestClient.kt`),
    /REFUSED_STREAM[^}]*\schain\.proceed\(once\)/,
    'Pages lack a part, and orders fail, each time a server has ended a connection',
  );
  const activity = read(`${sources}/MainActivity.kt`);
  assert.match(
    activity,
    /invokeDefaultOnBackPressed\(\) \{\s*(\/\/.*\s*)*if \(!moveTaskToBack/,
    'Who leaves the app and is back at once can choose no photo any more',
  );
  assert.match(
    activity,
    /onDestroy\(\) \{\s*super\.onDestroy\(\)\s*(\/\/.*\s*)*reactDelegate\?\.onHostDestroy\(\)/,
    'Nobody can choose a photo once the system has drawn the app anew',
  );
  assert.match(
    activity,
    /startActivityForResult\([^)]*\) \{[^]*FLAG_GRANT_WRITE_URI_PERMISSION[^]*super\.startActivityForResult\(/,
    'From Android 17 on the camera cannot hand its photo over',
  );
  assert.match(
    read('android/gradle.properties'),
    /^expo\.camera\.barcode-scanner-enabled=false$/m,
    'The APK contains a barcode scanner (5 MB) that the app never uses',
  );
  assert.ok(
    buildFromSource('android').includes('expo-camera'),
    'The precompiled expo-camera brings its barcode scanner: add it to "buildFromSource" in package.json',
  );
  assert.match(
    read('android/gradle.properties'),
    /^reactNativeArchitectures=armeabi-v7a,arm64-v8a$/m,
    'Every update brings code for processors that no phone has',
  );
  const gradle = read('android/app/build.gradle');
  assert.match(gradle, new RegExp(`versionCode ${BUILD}\\s`));
  assert.equal(
    gradle.match(/signingConfig signingConfigs.debug/g)?.length,
    1,
    'Everybody has the key of a release',
  );
  assert.match(gradle, /signingConfig signingConfigs.release/);
  assert.match(gradle, /createBundle.*upToDateWhen/, 'A release keeps the address of an earlier one');
}

function checkIos() {
  const info = read('ios/Terravo/Info.plist');
  const texts = new Map(
    [...info.matchAll(/<key>NS(\w+)UsageDescription<\/key>\s*<string>(.*)</g)].map(it => [it[1], it[2]]),
  );
  const wanted = askedOf('IOS').map(it => USAGES[/** @type {keyof typeof USAGES} */ (it)] ?? it);
  // Saving a picture and a call ask by themselves. The store wants the text for motion because a package could ask.
  const others = ['LocalNetwork', 'Motion', 'PhotoLibraryAdd'];
  assert.deepEqual([...texts.keys()].sort(), [...wanted, ...others].sort());
  for (const [name, text = ''] of texts)
    assert.match(text, /\p{Script=Han}/u, `${name} is explained in Chinese`);
  for (const it of wanted) assert.ok(read('ios/Podfile').includes(`'${it}'`), `The Podfile lacks ${it}`);
  assert.match(info, new RegExp(`<key>CFBundleVersion</key>\\s*<string>${BUILD}<`));
  // Any narrower leave beside it would take its place.
  assert.match(
    info,
    /<key>NSAppTransportSecurity<\/key>\s*<dict>\s*<key>NSAllowsArbitraryLoads<\/key>\s*<true\/>\s*<\/dict>/,
    'Pictures, films and pages at http:// do not open',
  );
  assert.match(
    info,
    /<key>UIViewControllerBasedStatusBarAppearance<\/key>\s*<true\/>/,
    'The clock stays black on dark pages',
  );
  assert.match(info, /<key>UIApplicationSceneManifest</, 'Apps without scenes do not start on new iPhones');
  assert.match(
    info,
    /<key>UIRequiresFullScreen<\/key>\s*<true\/>/,
    'An iPhone that is unfolded lays the app on its side, where it is all icons and no page',
  );
  assert.match(
    read('ios/Terravo/AppDelegate.swift'),
    /createRootViewController\(\)[^}]*\sRootViewController\(\)[^]*preferredVerticalBarBehavior: \w+ \{\s*return \.disabled/,
    'On an iPhone that folds the clock lies on the right edge of every page',
  );
  assert.match(
    info,
    /<key>UIBackgroundModes<\/key>\s*<array>\s*<string>audio</,
    'Calls end in the background',
  );
  assert.doesNotMatch(
    read('ios/Terravo/Terravo.entitlements'),
    /aps-environment/,
    'Who has no paid Apple account cannot build for an iPhone',
  );
  const claim = { entitlements: { 'aps-environment': 'production' } };
  assert.ok(
    !iphonePlugin({ ...expo, ios: { ...expo.ios, ...claim } }).mods.ios.entitlements,
    'No iPhone gets notifications once an SDK for push is built in',
  );
  assert.match(info, /<key>CFBundleDevelopmentRegion<\/key>\s*<string>zh-Hans</);
  assert.ok(fs.existsSync(join(folder, 'ios/Terravo/Images.xcassets/SplashScreenLogo.imageset/image.png')));
}

const buildFromSource = (/** @type {'android' | 'ios'} */ system) =>
  JSON.parse(read('package.json')).expo.autolinking[system].buildFromSource;

/** @type {['android' | 'ios', RegExp, string][]} */
const PRECOMPILED = [
  ['android', /^\+\+\+ .*\/android\//m, 'local-maven-repo'],
  ['ios', /^\+\+\+ .*\/(ios|apple)\//m, 'prebuilds'],
];

/** A precompiled package was built without the changes in `patches/`. */
function checkPatches() {
  for (const file of fs.readdirSync(join(root, 'patches')).filter(it => it.endsWith('.patch'))) {
    const name = file.replace(/\+[^+]+$/, '').replace('+', '/');
    const patch = fs.readFileSync(join(root, 'patches', file), 'utf8');
    for (const [system, changedFiles, library] of PRECOMPILED) {
      if (!changedFiles.test(patch) || !fs.existsSync(join(root, 'node_modules', name, library))) continue;
      assert.ok(
        buildFromSource(system).includes(name),
        `The ${system} app takes a precompiled ${name} without our patch: add it to "buildFromSource" in package.json`,
      );
    }
  }
}

/** Both are used for compressing audio only, which the app never does. */
function checkLicenses() {
  const { dependencies } = JSON.parse(read('package.json'));
  const own = fs.readdirSync(join(root, 'modules')).map(it => join('modules', it));
  for (const folder of [...own, ...Object.keys(dependencies).map(it => join('node_modules', it))]) {
    const file = join(root, folder, 'android/build.gradle');
    if (!fs.existsSync(file)) continue;
    assert.doesNotMatch(
      fs.readFileSync(file, 'utf8'),
      /^\s*(implementation|api|runtimeOnly)\b.*(TAndroidLame|jlayer)/m,
      `${folder} puts GPL or LGPL code into the APK: declare it as compileOnly, with a patch`,
    );
  }
}

/**
 * Otherwise the animation library keeps what it has moved for two seconds only, and hands it to React by a timer. Android
 * stops timers while another app shows, so afterwards a page or a sheet stood where it had come from.
 */
function checkAnimations() {
  const name = 'FORCE_REACT_RENDER_FOR_SETTLED_ANIMATIONS';
  const known = JSON.parse(read('node_modules/react-native-reanimated/src/featureFlags/staticFlags.json'));
  assert.ok(
    name in known,
    `The animation library no longer knows ${name}: does it still forget what it has moved?`,
  );
  const { expo, reanimated } = JSON.parse(read('package.json'));
  assert.equal(
    { ...known, ...reanimated?.staticFeatureFlags }[name],
    false,
    'What has moved falls back after a look at another app',
  );
  assert.ok(
    expo.autolinking?.ios?.buildFromSource?.includes('react-native-reanimated'),
    "Expo's build service takes a ready-made library, which does not know this choice",
  );
}

/** The native code in `modules/` becomes a part of both apps. */
async function checkOwnModules() {
  for (const platform of ['android', 'apple']) {
    const { output } = await run('expo-modules-autolinking', ['resolve', '--platform', platform, '--json']);
    assert.match(
      output,
      /\bTalkModule\b/,
      `Calls fail at once: ${platform} lacks the module that leads them`,
    );
    if (platform === 'apple') continue;
    assert.match(output, /\bHeadphonesModule\b/, 'No film and no voice plays');
    assert.match(output, /\bSystemButtonsModule\b/, 'No dark page opens');
    assert.match(output, /\bPicturesModule\b/, 'No large picture can be sent');
  }
  for (const name of fs.readdirSync(join(root, 'modules'))) {
    const gradle = fs.readFileSync(join(root, 'modules', name, 'android/build.gradle'), 'utf8');
    assert.match(gradle, /canBePublished false|versionName "/, `Gradle fails: it would publish ${name}`);
  }
}

try {
  await checkOwnModules();
  await generate();
  checkAndroid();
  checkIos();
  checkPatches();
  checkLicenses();
  checkAnimations();
} finally {
  fs.rmSync(folder, { recursive: true });
}
