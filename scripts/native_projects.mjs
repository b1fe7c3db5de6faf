// Generates the Android and the iOS project in a temporary folder, and checks their settings and code.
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
/** The Android permissions that the app needs besides those in `permissions.ts`. `app.json` blocks all others. */
const OTHER_PERMISSIONS = [
  'POST_NOTIFICATIONS',
  ...['ACCESS_NETWORK_STATE', 'ACCESS_WIFI_STATE', 'INTERNET'],
  ...['BLUETOOTH', 'MODIFY_AUDIO_SETTINGS', 'VIBRATE', 'WAKE_LOCK'],
  ...['FOREGROUND_SERVICE', 'FOREGROUND_SERVICE_CAMERA', 'FOREGROUND_SERVICE_MICROPHONE'],
  // For saving images up to Android 12, and for installing updates.
  ...['READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE', 'REQUEST_INSTALL_PACKAGES'],
];
/** How the Podfile and `Info.plist` name the iOS permissions in `permissions.ts`. */
const USAGES = {
  CAMERA: 'Camera',
  LOCATION_WHEN_IN_USE: 'LocationWhenInUse',
  MICROPHONE: 'Microphone',
  PHOTO_LIBRARY: 'PhotoLibrary',
};

const { expo } = JSON.parse(fs.readFileSync(join(root, 'app.json'), 'utf8'));
/**
 * The build number has to be the digits of the version, 132 for 1.3.2: the app compares it with the server's version.
 */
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

/** The permissions that `permissions.ts` requests. */
function requestedPermissions(/** @type {'ANDROID' | 'IOS'} */ system) {
  const code = fs.readFileSync(join(root, 'src/platform/device/permissions.ts'), 'utf8');
  const names = new RegExp(`const \\{([^}]+)\\} =\\s+PERMISSIONS.${system}`).exec(code)?.[1]?.match(/\w+/g);
  assert.ok(
    names,
    `No PERMISSIONS.${system} found in permissions.ts: update requestedPermissions() in native_projects.mjs`,
  );
  return names;
}

/** The permissions that the project and its packages declare, without those that the project removes. */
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
    [...new Set([...requestedPermissions('ANDROID'), ...OTHER_PERMISSIONS])].sort(),
    'Android declares an unused permission, or lacks one: see "permissions" and "blockedPermissions" in app.json',
  );
  const manifest = read(`${main}/AndroidManifest.xml`);
  assert.match(
    manifest,
    /android:scheme="terravo"/,
    'Links with terravo:// do not open the app: set "scheme" in app.json',
  );
  assert.match(
    manifest,
    /usesCleartextTraffic="true"/,
    'Images, videos and pages at http:// do not load: set "usesCleartextTraffic" in app.json',
  );
  assert.match(
    manifest,
    /RNBackgroundActionsTask" android:foregroundServiceType="microphone\|camera" android:stopWithTask="true"/,
    'Calls end in the background, or outlive the app: see SERVICE in android_plugin.js',
  );
  assert.match(
    manifest,
    /configChanges="[^"]*fontScale/,
    'Typed text is lost when the user changes the font size: see CHANGES in android_plugin.js',
  );
  assert.match(
    manifest,
    /supportsRtl="false"/,
    'In Arabic, pages are mirrored but their swipe gestures are not: set "supportsRtl" in android_plugin.js',
  );
  assert.match(
    manifest,
    /tools:replace="android:supportsRtl"/,
    'The build fails if a library sets another "supportsRtl": set "tools:replace" in android_plugin.js',
  );
  assert.match(
    manifest,
    /<property android:name="[\w.]+ALLOW_RESTRICTED_RESIZABILITY" android:value="true"/,
    'Android 16 rotates the app on tablets and unfolded phones: see STAYS_UPRIGHT in android_plugin.js',
  );
  assert.match(
    read(`${main}/res/mipmap-anydpi-v26/ic_launcher.xml`),
    /<adaptive-icon/,
    'The launcher icon does not adapt to its shape: set "adaptiveIcon" in app.json',
  );
  assert.ok(
    fs.existsSync(join(folder, main, 'res/mipmap-hdpi/ic_launcher_monochrome.webp')),
    'The launcher icon has no monochrome version: set "monochromeImage" in app.json',
  );
  assert.match(
    read(`${main}/res/values/strings.xml`),
    /user_interface_style"[^>]*>light</,
    'The app follows the dark mode of Android: set "userInterfaceStyle" to "light" in app.json',
  );
  const styles = read(`${main}/res/values/styles.xml`);
  assert.match(
    styles,
    /windowSplashScreenAnimatedIcon/,
    'The splash screen has no image: see "expo-splash-screen" in app.json',
  );
  const theme = /"AppTheme"[^]*?<\/style>/.exec(styles)?.[0] ?? '';
  assert.match(
    theme,
    /forceDarkAllowed">false</,
    "In dark mode, some phones invert the app's colours: see THEME in android_plugin.js",
  );
  assert.match(
    theme,
    /textAppearanceSmall">/,
    'Texts are cut off, because they are drawn in another font than measured: see THEME in android_plugin.js',
  );
  assert.match(
    theme,
    /useBoundsForWidth">false</,
    'Texts are cut off, because their lines break elsewhere than measured: see THEME in android_plugin.js',
  );
  const sources = `${main}/java/com/terravo/app`;
  const application = read(`${sources}/MainApplication.kt`);
  assert.match(
    application,
    /setOkHttpClientFactory\(RequestClient\)/,
    'Requests do not use the client in request_client.kt: see OWN_START in android_plugin.js',
  );
  assert.match(
    application,
    /setDefaultNightMode\([^)]*NO\)[^]*loadReactNative\(/,
    'Dark mode is not switched off before React Native starts: see OWN_START in android_plugin.js',
  );
  assert.match(
    application,
    /attachBaseContext\(.*fontScale = 1f/,
    "The system's font size misplaces emoji in texts: see OWN_START in android_plugin.js",
  );
  assert.match(
    read(`${sources}/RequestClient.kt`),
    /REFUSED_STREAM[^}]*\schain\.proceed\(once\)/,
    'Requests fail when the server closes an HTTP/2 connection: retry refused ones in request_client.kt',
  );
  const activity = read(`${sources}/MainActivity.kt`);
  assert.match(
    activity,
    /invokeDefaultOnBackPressed\(\) \{\s*(\/\/.*\s*)*if \(!moveTaskToBack/,
    'The photo picker fails after "back" and a quick return to the app: see OWN_METHODS in android_plugin.js',
  );
  assert.match(
    activity,
    /onDestroy\(\) \{\s*super\.onDestroy\(\)\s*(\/\/.*\s*)*reactDelegate\?\.onHostDestroy\(\)/,
    'The photo picker fails after Android has recreated the activity: see OWN_METHODS in android_plugin.js',
  );
  assert.match(
    activity,
    /startActivityForResult\([^)]*\) \{[^]*FLAG_GRANT_WRITE_URI_PERMISSION[^]*super\.startActivityForResult\(/,
    'The camera app cannot save its photo on Android 17: see OWN_METHODS in android_plugin.js',
  );
  const properties = read('android/gradle.properties');
  assert.match(
    properties,
    /^expo\.camera\.barcode-scanner-enabled=false$/m,
    'The APK contains an unused barcode scanner (5 MB): set "barcodeScannerEnabled" to false in app.json',
  );
  assert.ok(
    buildFromSource('android').includes('expo-camera'),
    'The precompiled expo-camera contains a barcode scanner: add it to "buildFromSource" in package.json',
  );
  assert.match(
    properties,
    /^reactNativeArchitectures=armeabi-v7a,arm64-v8a$/m,
    'The APK contains code for other processors than those of phones: see "buildArchs" in app.json',
  );
  const gradle = read('android/app/build.gradle');
  assert.match(
    gradle,
    new RegExp(`versionCode ${BUILD}\\s`),
    `"versionCode" does not match "version": set it to ${BUILD} in app.json`,
  );
  assert.equal(
    gradle.match(/signingConfig signingConfigs.debug/g)?.length,
    1,
    'Only debug builds may be signed with the public debug key: see sign() in android_plugin.js',
  );
  assert.match(
    gradle,
    /signingConfig signingConfigs.release/,
    "Releases are not signed with the owner's key: see sign() in android_plugin.js",
  );
  assert.match(
    gradle,
    /createBundle.*upToDateWhen/,
    'A release may contain an outdated server address: see BUNDLE_ANEW in android_plugin.js',
  );
}

function checkIos() {
  const info = read('ios/Terravo/Info.plist');
  const texts = new Map(
    [...info.matchAll(/<key>NS(\w+)UsageDescription<\/key>\s*<string>(.*)</g)].map(it => [it[1], it[2]]),
  );
  const wanted = requestedPermissions('IOS').map(it => USAGES[/** @type {keyof typeof USAGES} */ (it)] ?? it);
  // `permissions.ts` does not request these. iOS asks for the local network during calls, and for the photo library
  // when an image is saved. The App Store requires the text for motion, because expo-location could ask for it.
  const others = ['LocalNetwork', 'Motion', 'PhotoLibraryAdd'];
  assert.deepEqual(
    [...texts.keys()].sort(),
    [...wanted, ...others].sort(),
    'iOS lacks the usage text of a permission, or has an unused one: see "infoPlist" and "plugins" in app.json',
  );
  for (const [name, text = ''] of texts)
    assert.match(text, /\p{Script=Han}/u, `NS${name}UsageDescription is not in Chinese: see app.json`);
  for (const it of wanted)
    assert.ok(
      read('ios/Podfile').includes(`'${it}'`),
      `The Podfile lacks the permission ${it}: add it to "iosPermissions" in app.json`,
    );
  assert.match(
    info,
    new RegExp(`<key>CFBundleVersion</key>\\s*<string>${BUILD}<`),
    `"buildNumber" does not match "version": set it to "${BUILD}" in app.json`,
  );
  // iOS ignores `NSAllowsArbitraryLoads` when a narrower exception stands beside it.
  assert.match(
    info,
    /<key>NSAppTransportSecurity<\/key>\s*<dict>\s*<key>NSAllowsArbitraryLoads<\/key>\s*<true\/>\s*<\/dict>/,
    'Images, videos and pages at http:// do not load: allow only "NSAllowsArbitraryLoads" in app.json',
  );
  assert.match(
    info,
    /<key>UIViewControllerBasedStatusBarAppearance<\/key>\s*<true\/>/,
    'The status bar stays black on dark pages: set "UIViewControllerBasedStatusBarAppearance" in app.json',
  );
  assert.match(
    info,
    /<key>UIApplicationSceneManifest</,
    'New iPhones do not start apps without scenes: set "enableSceneSupport" in app.json',
  );
  assert.match(
    info,
    /<key>UIRequiresFullScreen<\/key>\s*<true\/>/,
    'An unfolded iPhone rotates the app, which has no landscape layout: set "requireFullScreen" in app.json',
  );
  assert.match(
    read('ios/Terravo/AppDelegate.swift'),
    /createRootViewController\(\)[^}]*\sRootViewController\(\)[^]*preferredVerticalBarBehavior: \w+ \{\s*return \.disabled/,
    'On a foldable iPhone the status bar covers the right edge of the pages: see ROOT in iphone_plugin.js',
  );
  assert.match(
    info,
    /<key>UIBackgroundModes<\/key>\s*<array>\s*<string>audio</,
    'Calls end in the background: add "audio" to "UIBackgroundModes" in app.json',
  );
  assert.doesNotMatch(
    read('ios/Terravo/Terravo.entitlements'),
    /aps-environment/,
    'Without a paid Apple account, Xcode cannot build for a device: see claimNoPush in iphone_plugin.js',
  );
  const claim = { entitlements: { 'aps-environment': 'production' } };
  assert.ok(
    !iphonePlugin({ ...expo, ios: { ...expo.ios, ...claim } }).mods.ios.entitlements,
    'A push SDK would get no notifications: claimNoPush in iphone_plugin.js removes the entitlement of app.json',
  );
  assert.match(
    info,
    /<key>CFBundleDevelopmentRegion<\/key>\s*<string>zh-Hans</,
    'The language of the app is not Chinese: set "CFBundleDevelopmentRegion" in app.json',
  );
  assert.ok(
    fs.existsSync(join(folder, 'ios/Terravo/Images.xcassets/SplashScreenLogo.imageset/image.png')),
    'The splash screen has no image: see "expo-splash-screen" in app.json',
  );
}

const buildFromSource = (/** @type {'android' | 'ios'} */ system) =>
  JSON.parse(read('package.json')).expo.autolinking[system].buildFromSource;

/** @type {['android' | 'ios', RegExp, string][]} */
const PRECOMPILED = [
  ['android', /^\+\+\+ .*\/android\//m, 'local-maven-repo'],
  ['ios', /^\+\+\+ .*\/(ios|apple)\//m, 'prebuilds'],
];

/** Packages whose native code is patched have to be built from source: their precompiled libraries lack the patch. */
function checkPatches() {
  for (const file of fs.readdirSync(join(root, 'patches')).filter(it => it.endsWith('.patch'))) {
    const name = file.replace(/\+[^+]+$/, '').replace('+', '/');
    const patch = fs.readFileSync(join(root, 'patches', file), 'utf8');
    for (const [system, changedFiles, library] of PRECOMPILED) {
      if (!changedFiles.test(patch) || !fs.existsSync(join(root, 'node_modules', name, library))) continue;
      assert.ok(
        buildFromSource(system).includes(name),
        `The ${system} app uses a precompiled ${name} without our patch: add it to "buildFromSource" in package.json`,
      );
    }
  }
}

/** react-native-compressor needs these GPL and LGPL libraries only to compress audio, which the app never does. */
function checkLicenses() {
  const { dependencies } = JSON.parse(read('package.json'));
  const own = fs.readdirSync(join(root, 'modules')).map(it => join('modules', it));
  for (const folder of [...own, ...Object.keys(dependencies).map(it => join('node_modules', it))]) {
    const file = join(root, folder, 'android/build.gradle');
    if (!fs.existsSync(file)) continue;
    assert.doesNotMatch(
      fs.readFileSync(file, 'utf8'),
      /^\s*(implementation|api|runtimeOnly)\b.*(TAndroidLame|jlayer)/m,
      `${folder} adds GPL or LGPL code to the APK: patch its build.gradle to declare the library as compileOnly`,
    );
  }
}

/**
 * Checks that animated views keep their last position. By default Reanimated drops the final styles of an animation
 * after 2 s. A timer copies them to React before that, but Android pauses timers in the background: pages and sheets
 * would jump back to where they started.
 */
function checkAnimations() {
  const name = 'FORCE_REACT_RENDER_FOR_SETTLED_ANIMATIONS';
  const known = JSON.parse(read('node_modules/react-native-reanimated/src/featureFlags/staticFlags.json'));
  assert.ok(
    name in known,
    `Reanimated has removed ${name}: check whether animated views keep their positions in the background`,
  );
  const { expo, reanimated } = JSON.parse(read('package.json'));
  assert.equal(
    { ...known, ...reanimated?.staticFeatureFlags }[name],
    false,
    `Animated views jump back after the app was in the background: set ${name} to false in package.json`,
  );
  assert.ok(
    expo.autolinking?.ios?.buildFromSource?.includes('react-native-reanimated'),
    `A precompiled Reanimated ignores ${name}: add it to "buildFromSource" for iOS in package.json`,
  );
}

/** Expo has to find the native modules in `modules/`, or the apps are built without them. */
async function checkOwnModules() {
  for (const platform of ['android', 'apple']) {
    const { output } = await run('expo-modules-autolinking', ['resolve', '--platform', platform, '--json']);
    assert.match(
      output,
      /\bTalkModule\b/,
      `Calls fail on ${platform} without TalkModule: see modules/talk/expo-module.config.json`,
    );
    if (platform === 'apple') continue;
    assert.match(
      output,
      /\bHeadphonesModule\b/,
      'Videos and voice messages fail without HeadphonesModule: see modules/talk/expo-module.config.json',
    );
    assert.match(
      output,
      /\bSystemButtonsModule\b/,
      'Dark pages fail without SystemButtonsModule: see modules/system_buttons/expo-module.config.json',
    );
    assert.match(
      output,
      /\bPicturesModule\b/,
      'Large images cannot be sent without PicturesModule: see modules/pictures/expo-module.config.json',
    );
  }
  for (const name of fs.readdirSync(join(root, 'modules'))) {
    const gradle = fs.readFileSync(join(root, 'modules', name, 'android/build.gradle'), 'utf8');
    assert.match(
      gradle,
      /canBePublished false|versionName "/,
      `Gradle tries to publish modules/${name} and fails: set "canBePublished false" in its build.gradle`,
    );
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
