// An Expo config plugin for what `app.json` cannot set in the Android project. Runs with `expo prebuild`.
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

/** The foreground service of `react-native-background-actions`, which keeps a call running in the background. */
const SERVICE = {
  'android:name': 'com.asterinet.react.bgactions.RNBackgroundActionsTask',
  'android:foregroundServiceType': 'microphone|camera',
  // Ends the call when the user swipes the app away, as on iOS. Otherwise the microphone would stay on, with no page to
  // hang up.
  'android:stopWithTask': 'true',
};

/**
 * Android must not recreate the activity for these changes: they do not affect the app, and typed text would be lost.
 */
const CHANGES = [
  ...['colorMode', 'fontScale', 'fontWeightAdjustment', 'layoutDirection', 'locale', 'navigation'],
  // Mobile network codes: they change with the SIM card.
  ...['mcc', 'mnc'],
];

/**
 * Without this property, Android 16 ignores the portrait orientation on tablets and unfolded phones. The pages have no
 * landscape layout.
 */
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
    // On a phone in Arabic or Uyghur, Android would mirror the pages, but not their swipe gestures.
    application.$['android:supportsRtl'] = 'false';
    // Otherwise the build fails when a library's manifest sets another value.
    application.$['tools:replace'] = 'android:supportsRtl';
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(it.modResults);
    const known = activity.$['android:configChanges'].split('|');
    activity.$['android:configChanges'] = [...new Set([...known, ...CHANGES])].join('|');
    activity.property = [{ $: STAYS_UPRIGHT }];
    return it;
  });
}

const THEME = {
  // In dark mode, some makers' phones invert the colours of every app that does not opt out.
  'android:forceDarkAllowed': 'false',
  // React Native measures texts in the system's default font. The theme's text appearance names a font family, and some
  // makers' phones draw that in another font or bolder: the ends of texts would be cut off.
  'android:textAppearanceSmall': '@android:style/TextAppearance.Small',
  // React Native measures lines by their glyphs' advance widths. Android 15 breaks them by the glyphs' bounds, which
  // are wider for some letters ("j") and in many custom fonts: the end of a text would wrap to a hidden line.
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
 * Signs releases with the owner's key; without it a release build fails. The debug key in Expo's template is public:
 * anyone could sign an update with it that reads the app's data.
 */
function sign(config) {
  return withAppBuildGradle(config, it => {
    const { contents } = it.modResults;
    if (contents.includes(OWN_KEY)) return it;
    if (!DEBUG_KEY.test(contents))
      throw new Error('Expo’s build.gradle has changed: update DEBUG_KEY in scripts/android_plugin.js');
    it.modResults.contents = contents
      .replace(DEBUG_KEY, '$1signingConfig signingConfigs.release')
      .replace('\n    signingConfigs {', match => match + OWN_KEY);
    return it;
  });
}

const BUNDLE_ANEW = `
// Always bundles again. Gradle only notices changed code, so a build could contain outdated images or server addresses.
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
const OWN_START = `  // The app's texts ignore the system's font size. React Native still scales the space for the emoji images in them
  // (TextLayoutManager.kt): they would be misplaced or overlap the next character.
  override fun attachBaseContext(base: Context) {
    super.attachBaseContext(base.createConfigurationContext(Configuration().apply { fontScale = 1f }))
  }

${START}    // Before the first window opens, or in dark mode a dark strip appears behind the navigation buttons.
    AppCompatDelegate.setDefaultNightMode(AppCompatDelegate.MODE_NIGHT_NO)
    OkHttpClientProvider.setOkHttpClientFactory(RequestClient)
`;
const IMPORTS = `import android.content.Context
import androidx.appcompat.app.AppCompatDelegate
import com.facebook.react.modules.network.OkHttpClientProvider
`;

/** Switches off dark mode and the system's font size, and replaces React Native's HTTP client. */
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
      throw new Error('Expo’s MainApplication.kt has changed: update START in scripts/android_plugin.js');
    it.modResults.contents = contents.replace(START, OWN_START).replace(/^import /m, `${IMPORTS}import `);
    return it;
  });
}

const BACK_METHOD = /override fun invokeDefaultOnBackPressed\(\) \{[^]*?\n {2}\}\n/;
const OWN_METHODS = `override fun invokeDefaultOnBackPressed() {
    // Android 12 finishes the activity, unless the launcher has started it. If the user reopens the app before the old
    // activity is destroyed, that unregisters the new one's photo picker (AppContextActivityResultRegistry.kt).
    if (!moveTaskToBack(false)) super.invokeDefaultOnBackPressed()
  }

  override fun onDestroy() {
    super.onDestroy()
    // Expo calls this later (ReactActivityDelegateWrapper.kt). When Android recreates the activity, for example after a
    // change of the display size, the new one has started by then: its photo picker would not be registered
    // (AppContext.kt), and the old pages would unmount last and stop what the new ones have started.
    reactDelegate?.onHostDestroy()
  }

  override fun startActivityForResult(intent: Intent, requestCode: Int, options: Bundle?) {
    // Lets the camera app write its photo into this app's folder, which Android 17 no longer grants implicitly. For the
    // file input of a web page, the camera is one of several apps in EXTRA_INITIAL_INTENTS.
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

/** Keeps the photo picker and the camera working after Android has recreated the activity, and on Android 17. */
const keepPickers = config =>
  withMainActivity(config, it => {
    const { contents } = it.modResults;
    if (contents.includes(OWN_METHODS)) return it;
    if (!BACK_METHOD.test(contents))
      throw new Error('Expo’s MainActivity.kt has changed: update BACK_METHOD in scripts/android_plugin.js');
    it.modResults.contents = contents
      .replace(BACK_METHOD, OWN_METHODS)
      .replace(/^import /m, `${PHOTO_IMPORTS}import `);
    return it;
  });

module.exports = config => keepPickers(changeStart(bundleAnew(sign(setTheme(declare(config))))));
