// Runs with `expo prebuild`: what no setting of Expo's says about the Android app.
const { readFile, writeFile } = require('node:fs/promises');
const { join } = require('node:path');

const {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withAppBuildGradle,
  withDangerousMod,
  withMainActivity,
  withMainApplication,
} = require('expo/config-plugins');

/** The service of `react-native-background-actions`, which keeps a call alive behind other apps. */
const SERVICE = {
  'android:name': 'com.asterinet.react.bgactions.RNBackgroundActionsTask',
  'android:foregroundServiceType': 'microphone|camera',
  // Who swipes the app away hangs up, as on an iPhone. Without a page nobody could, and the microphone would stay on.
  'android:stopWithTask': 'true',
};

/** None of these changes anything in the app, but the system would draw it anew and typed text would be lost. */
const CHANGES = [
  ...['colorMode', 'fontScale', 'fontWeightAdjustment', 'layoutDirection', 'locale', 'navigation'],
  // Another SIM card leads.
  ...['mcc', 'mnc'],
];

/** Without it Android 16 turns the app on tablets and unfolded phones, where it would be all icons and no page. */
const STAYS_UPRIGHT = {
  'android:name': 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY',
  'android:value': 'true',
};

function declare(config) {
  return withAndroidManifest(config, it => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(it.modResults);
    const others =
      application.service?.filter(({ $ }) => $['android:name'] !== SERVICE['android:name']) ?? [];
    application.service = [...others, { $: SERVICE }];
    // The app speaks Chinese on a phone in Arabic or Uyghur too, and its swipes know no other direction.
    application.$['android:supportsRtl'] = 'false';
    // A library may say the opposite, at which Gradle would stop.
    application.$['tools:replace'] = 'android:supportsRtl';
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(it.modResults);
    const known = activity.$['android:configChanges'].split('|');
    activity.$['android:configChanges'] = [...new Set([...known, ...CHANGES])].join('|');
    activity.property = [{ $: STAYS_UPRIGHT }];
    return it;
  });
}

const THEME = {
  // At night some makers' phones turn the colours of every app around that does not refuse.
  'android:forceDarkAllowed': 'false',
  // React Native measures texts in the phone's standard letters. A view whose theme names a font draws it in others on
  // some makers' phones, and bolder where the user likes it so: the end of a text would find no room.
  'android:textAppearanceSmall': '@android:style/TextAppearance.Small',
  // It also measures by the places that letters take. From Android 15 on a view breaks its lines by their ink, which
  // leans out in some letters ("j") and in many fonts that people choose: the end of a text would go to a hidden line.
  'android:useBoundsForWidth': 'false',
};

const setTheme = config =>
  withAndroidStyles(config, it => {
    const parent = AndroidConfig.Styles.getAppThemeGroup();
    for (const [name, value] of Object.entries(THEME))
      it.modResults = AndroidConfig.Styles.assignStylesValue(it.modResults, {
        add: true,
        parent,
        name,
        value,
      });
    return it;
  });

const DEBUG_KEY = /(\n {8}release \{(?:\s*\/\/.*)*\s*)signingConfig signingConfigs\.debug/;
const OWN_KEY = `
        release {
            storeFile file(System.getenv('ANDROID_KEYSTORE') ?: 'missing.keystore')
            storePassword System.getenv('ANDROID_KEYSTORE_PASSWORD')
            keyAlias System.getenv('ANDROID_KEY_ALIAS')
            keyPassword System.getenv('ANDROID_KEY_PASSWORD')
        }`;

/**
 * Everybody has the key that new projects bring along, and could sign an update with it that reads the app's data.
 * Without the owner's key a release build fails.
 */
function sign(config) {
  return withAppBuildGradle(config, it => {
    const { contents } = it.modResults;
    if (contents.includes(OWN_KEY)) return it;
    if (!DEBUG_KEY.test(contents)) throw new Error('build.gradle has changed; see scripts/android_plugin.js');
    it.modResults.contents = contents
      .replace(DEBUG_KEY, '$1signingConfig signingConfigs.release')
      .replace('\n    signingConfigs {', match => match + OWN_KEY);
    return it;
  });
}

const BUNDLE_ANEW = `
// Gradle would look for changed code only, and keep older pictures or another server's address in the app.
tasks.matching { it.name.startsWith('createBundle') }.configureEach { it.outputs.upToDateWhen { false } }
`;

const bundleAnew = config =>
  withAppBuildGradle(config, it => {
    if (!it.modResults.contents.includes(BUNDLE_ANEW)) it.modResults.contents += BUNDLE_ANEW;
    return it;
  });

const START = `  override fun onCreate() {
    super.onCreate()
`;
const OWN_START = `  // The app's texts do not grow with the system's letters. React Native would make room for the emoji in them as if they
  // did, so that they stand too high with a gap behind them, or lie over the next letter.
  override fun attachBaseContext(base: Context) {
    super.attachBaseContext(base.createConfigurationContext(Configuration().apply { fontScale = 1f }))
  }

${START}    // Before the first window, which would put a dark strip behind the system's buttons at night.
    AppCompatDelegate.setDefaultNightMode(AppCompatDelegate.MODE_NIGHT_NO)
    OkHttpClientProvider.setOkHttpClientFactory(RequestClient)
`;
const IMPORTS = `import android.content.Context
import androidx.appcompat.app.AppCompatDelegate
import com.facebook.react.modules.network.OkHttpClientProvider
`;

/** Says that the app is light and its letters of one size, and puts a client of its own in React Native's place. */
function changeStart(config) {
  const withFile = withDangerousMod(config, [
    'android',
    async it => {
      const name = it.android.package;
      const sources = join(it.modRequest.platformProjectRoot, 'app/src/main/java', ...name.split('.'));
      const code = await readFile(join(__dirname, 'request_client.kt'), 'utf8');
      await writeFile(join(sources, 'RequestClient.kt'), code.replace(/^package .*/, `package ${name}`));
      return it;
    },
  ]);
  return withMainApplication(withFile, it => {
    const { contents } = it.modResults;
    if (contents.includes(OWN_START)) return it;
    if (!contents.includes(START))
      throw new Error('MainApplication.kt has changed; see scripts/android_plugin.js');
    it.modResults.contents = contents.replace(START, OWN_START).replace(/^import /m, `${IMPORTS}import `);
    return it;
  });
}

const EXIT = /override fun invokeDefaultOnBackPressed\(\) \{[^]*?\n {2}\}\n/;
const OWN_EXIT = `override fun invokeDefaultOnBackPressed() {
    // By itself Android 12 ends the activity, unless the home screen has started it. The system's pickers are bound to it
    // (AppContextActivityResultRegistry.kt): whoever is back before it has gone could choose no photo any more.
    if (!moveTaskToBack(false)) super.invokeDefaultOnBackPressed()
  }

  override fun onDestroy() {
    super.onDestroy()
    // Expo does this a moment later. Where the system only draws the app anew, as for another size of things, the next
    // activity stands by then: the pickers would stay bound to this one, and its pages end what the new ones have begun.
    reactDelegate?.onHostDestroy()
  }

  override fun startActivityForResult(intent: Intent, requestCode: Int, options: Bundle?) {
    // The system's camera keeps its photo in the app's folder, alone or among a page's other choices. Android has always
    // allowed that by itself, and gives it up from version 17 on: there would be no photo.
    val choices = intent.getParcelableArrayExtra(Intent.EXTRA_INITIAL_INTENTS).orEmpty()
    for (choice in listOf(intent, *choices).filterIsInstance<Intent>()) {
      val photo = choice.getParcelableExtra<Uri>(MediaStore.EXTRA_OUTPUT) ?: continue
      choice.clipData = ClipData.newRawUri("", photo)
      choice.addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION or Intent.FLAG_GRANT_WRITE_URI_PERMISSION)
    }
    super.startActivityForResult(intent, requestCode, options)
  }
`;
const PHOTO_IMPORTS = `import android.content.ClipData
import android.content.Intent
import android.net.Uri
import android.provider.MediaStore
`;

const keepPickers = config =>
  withMainActivity(config, it => {
    const { contents } = it.modResults;
    if (contents.includes(OWN_EXIT)) return it;
    if (!EXIT.test(contents)) throw new Error('MainActivity.kt has changed; see scripts/android_plugin.js');
    it.modResults.contents = contents.replace(EXIT, OWN_EXIT).replace(/^import /m, `${PHOTO_IMPORTS}import `);
    return it;
  });

module.exports = config => keepPickers(changeStart(bundleAnew(sign(setTheme(declare(config))))));
