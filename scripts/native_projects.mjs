// Generates the Android and the iOS project outside the work tree, and reads what they declare.
import assert from 'node:assert/strict';
import fs from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { must, root } from './setup.mjs';

const COPIED = ['app.json', 'package.json', 'public', 'art/launcher', 'scripts/web_view_plugin.js'];
/** Our plugin edits this package, so it gets a copy; all others are linked. */
const EDITED = 'react-native-webview';
const UNWANTED = [
  'SYSTEM_ALERT_WINDOW',
  'READ_MEDIA_AUDIO',
  'ACCESS_BACKGROUND_LOCATION',
  'ACTIVITY_RECOGNITION',
];
/** The usage text that iOS wants for each permission of the package. */
const USAGES = {
  CAMERA: 'Camera',
  LOCATION_WHEN_IN_USE: 'LocationWhenInUse',
  MICROPHONE: 'Microphone',
  PHOTO_LIBRARY: 'PhotoLibrary',
};

const folder = fs.mkdtempSync(join(tmpdir(), 'native-'));
const read = (/** @type {string} */ path) => fs.readFileSync(join(folder, path), 'utf8');

async function generate() {
  for (const it of [...COPIED, `node_modules/${EDITED}`])
    fs.cpSync(join(root, it), join(folder, it), { recursive: true });
  for (const it of fs.readdirSync(join(root, 'node_modules'))) {
    if (it !== EDITED) fs.symlinkSync(join(root, 'node_modules', it), join(folder, 'node_modules', it));
  }
  await must('expo', ['prebuild', folder, '--no-install'], { EXPO_OFFLINE: '1', CI: '1' });
}

/** The permissions that the code asks a system for. */
function askedOf(/** @type {'ANDROID' | 'IOS'} */ system) {
  const code = fs.readFileSync(join(root, 'src/platform/device/permissions.ts'), 'utf8');
  const names = new RegExp(`const \\{([^}]+)\\} =\\s+PERMISSIONS.${system}`).exec(code)?.[1]?.match(/\w+/g);
  assert.ok(names, `permissions.ts names no permission of ${system}`);
  return names;
}

function checkAndroid() {
  const main = 'android/app/src/main';
  const lines = read(`${main}/AndroidManifest.xml`).match(/<uses-permission [^>]+>/g) ?? [];
  const named = (/** @type {string} */ name) => lines.find(it => it.includes(`permission.${name}"`));
  const isDeclared = (/** @type {string} */ name) => named(name)?.includes('"remove"') === false;
  for (const it of [...askedOf('ANDROID'), 'POST_NOTIFICATIONS'])
    assert.ok(isDeclared(it), `Android lacks ${it}`);
  for (const it of UNWANTED) assert.ok(!isDeclared(it), `Android declares ${it}, which nothing asks for`);
  assert.match(read(`${main}/res/mipmap-anydpi-v26/ic_launcher.xml`), /<adaptive-icon/);
  assert.match(read(`${main}/res/values/strings.xml`), /user_interface_style"[^>]*>light</);
  assert.match(read(`${main}/res/values/styles.xml`), /windowSplashScreenAnimatedIcon/);
  assert.match(read(`${main}/AndroidManifest.xml`), /android:scheme="terravo"/);
}

function checkIos() {
  const info = read('ios/Terravo/Info.plist');
  const texts = new Map(
    [...info.matchAll(/<key>NS(\w+)UsageDescription<\/key>\s*<string>(.*)</g)].map(it => [it[1], it[2]]),
  );
  const wanted = askedOf('IOS').map(it => USAGES[/** @type {keyof typeof USAGES} */ (it)] ?? it);
  // Saving a picture asks by itself.
  assert.deepEqual([...texts.keys()].sort(), [...wanted, 'PhotoLibraryAdd'].sort());
  for (const [name, text = ''] of texts)
    assert.match(text, /\p{Script=Han}/u, `${name} is explained in Chinese`);
  for (const it of wanted) assert.ok(read('ios/Podfile').includes(`'${it}'`), `The Podfile lacks ${it}`);
  assert.match(info, /<key>CFBundleDevelopmentRegion<\/key>\s*<string>zh-Hans</);
  assert.ok(fs.existsSync(join(folder, 'ios/Terravo/Images.xcassets/SplashScreenLogo.imageset/image.png')));
}

try {
  await generate();
  checkAndroid();
  checkIos();
} finally {
  fs.rmSync(folder, { recursive: true });
}
